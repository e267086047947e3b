import { DestroyRef, Injectable, inject } from '@angular/core';
import { Router, type UrlTree } from '@angular/router';
import { withoutQuery } from '@app/core/navigation/paths';
import { SwipeGestureService } from '@app/core/navigation/swipe-gesture.service';

/**
 * Decides whether the user may leave a result page, and where to. The page behind it is a form that has been
 * sent, and must not open again.
 */
@Injectable() // provided by the page
export class OutcomeLeaveService {
  private readonly router = inject(Router);
  private readonly opening = this.router.currentNavigation();
  private readonly openedFrom = this.opening?.previousNavigation?.finalUrl?.toString();
  /**
   * The status in the address is reliable only if the app itself opened the page: a link may contain any
   * status, and the browser's "forward" button an old one.
   */
  readonly isOpenedByApp = !!this.openedFrom && this.opening?.trigger === 'imperative';
  private isLeadingOn = false;

  constructor() {
    const gesture = inject(SwipeGestureService);
    gesture.setSwipeGestureEnabled(false);
    inject(DestroyRef).onDestroy(() => gesture.setSwipeGestureEnabled(true));
  }

  /** Called before the page itself navigates. */
  allowLeave(): void {
    this.isLeadingOn = true;
  }

  /** Called by `LeaveConfirmGuard`. Goes to `home` instead of back to the payment or refund form. */
  leaveConfirm(home: string): boolean | UrlTree {
    const target = this.router.currentNavigation()?.extractedUrl.toString();
    if (this.isLeadingOn || target !== this.openedFrom) return true;
    // After the browser's "forward" button, the page behind this one can be the home page itself.
    return withoutQuery(target ?? '') === home || this.router.parseUrl(home);
  }
}
