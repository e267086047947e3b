import { DestroyRef, Injectable, inject } from '@angular/core';
import { Router, type UrlTree } from '@angular/router';
import { withoutQuery } from '@app/core/navigation/paths';
import { SwipeGestureService } from '@app/core/navigation/swipe-gesture.service';

/** One visit of a page that tells an outcome. The page behind it has done its work and is not shown again. */
@Injectable() // provided by the page
export class OutcomeLeaveService {
  private readonly router = inject(Router);
  private readonly opening = this.router.currentNavigation();
  private readonly openedFrom = this.opening?.previousNavigation?.finalUrl?.toString();
  /** Only then is what the address tells known to be true: a link may claim anything, and "forward" what was. */
  readonly isOpenedByApp = !!this.openedFrom && this.opening?.trigger === 'imperative';
  private isLeadingOn = false;

  constructor() {
    const gesture = inject(SwipeGestureService);
    gesture.setSwipeGestureEnabled(false);
    inject(DestroyRef).onDestroy(() => gesture.setSwipeGestureEnabled(true));
  }

  /** The page itself leads on. */
  allowLeave(): void {
    this.isLeadingOn = true;
  }

  /** For the leave guard: whoever went back would apply, or pay, once more, and comes to `home` instead. */
  leaveConfirm(home: string): boolean | UrlTree {
    const target = this.router.currentNavigation()?.extractedUrl.toString();
    if (this.isLeadingOn || target !== this.openedFrom) return true;
    // Opened once more by the browser's "forward", the page has the home itself behind it.
    return withoutQuery(target ?? '') === home || this.router.parseUrl(home);
  }
}
