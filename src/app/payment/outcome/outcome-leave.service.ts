import { DestroyRef, Injectable, inject } from '@angular/core';
import { Router, type UrlTree } from '@angular/router';
import { RefreshService } from '@app/core/common/refresh.service';
import { withoutQuery } from '@app/core/navigation/paths';
import { SwipeGestureService } from '@app/core/navigation/swipe-gesture.service';

/**
 * State that all result pages share. Decides which page "back" opens: the previous page is a payment or refund
 * form that has already been sent, so it must not open again.
 */
@Injectable() // provided by the page
export class OutcomeLeaveService {
  private readonly router = inject(Router);
  private readonly opening = this.router.currentNavigation();
  private readonly openedFrom = this.opening?.previousNavigation?.finalUrl?.toString();
  /**
   * True if the app itself opened the result page. Otherwise the status in its address proves nothing: a link
   * may contain any status, and the browser's "forward" button restores an old one.
   */
  readonly isOpenedByApp = !!this.openedFrom && this.opening?.trigger === 'imperative';
  private isLeaveAllowed = false;

  constructor() {
    // The order lists below the result page still show the order as it was.
    inject(RefreshService).refresh();
    const gesture = inject(SwipeGestureService);
    gesture.setSwipeGestureEnabled(false);
    inject(DestroyRef).onDestroy(() => gesture.setSwipeGestureEnabled(true));
  }

  /** Called before the result page itself opens another page: `leaveConfirm` then allows it. */
  allowLeave(): void {
    this.isLeaveAllowed = true;
  }

  /**
   * Called by `LeaveConfirmGuard` when the user leaves the result page. "Back" would open the payment or
   * refund form again. So it opens `destination` instead, for example the order.
   */
  leaveConfirm(destination: string): boolean | UrlTree {
    const target = this.router.currentNavigation()?.extractedUrl.toString();
    if (this.isLeaveAllowed || target !== this.openedFrom) return true;
    // If "back" already opens `destination`, allow it: redirecting to the same page would never end.
    return withoutQuery(target ?? '') === destination || this.router.parseUrl(destination);
  }
}
