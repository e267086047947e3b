import { DestroyRef, Injectable, inject } from '@angular/core';
import { NavigationCancel, Router } from '@angular/router';
import { type Observable, debounceTime, filter, first, takeUntil, Subject } from 'rxjs';
import { AppStatusService } from '@app/core/common/app-status.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { secondTry } from '@app/core/navigation/second-try';
import { SwipeGestureService } from '@app/core/navigation/swipe-gesture.service';
import { injectIsPageActive } from '@app/core/navigation/page-watch';

/** Asks for a confirmation when the user leaves the page of an unpaid order. */
@Injectable() // provided by the page
export class UnpaidOrderLeaveService {
  private readonly router = inject(Router);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);
  private readonly gesture = inject(SwipeGestureService);
  private readonly ended = new Subject<void>();
  private skipsQuestion = false;
  private isOver = false;
  private isAsking = false;

  readonly isPageActive = injectIsPageActive();

  /** Emits 3 s after the user returns to this page from another app, in which they may have paid. */
  readonly returned$: Observable<void> = inject(AppStatusService)
    .onResume()
    .pipe(
      debounceTime(3000),
      filter(() => this.isPageActive()),
      takeUntil(this.ended),
    );

  constructor() {
    this.gesture.setSwipeGestureEnabled(false);
    inject(DestroyRef).onDestroy(() => {
      this.ended.next();
      this.gesture.setSwipeGestureEnabled(true);
    });
  }

  /**
   * Opens another page by calling `way`, without asking the user whether to leave this one. An overlay blocks
   * "back" meanwhile. If the page doesn't open, or the user comes back from it, leaving needs a confirmation
   * again. With `skipReloadOffer` the caller shows its own message if the page doesn't open.
   */
  leaveWithoutConfirm(way: () => Promise<boolean>, skipReloadOffer = false): Promise<boolean> {
    return this.loading.coverNavigation(async () => {
      this.skipsQuestion = true;
      try {
        return await way();
      } finally {
        this.skipsQuestion = false;
      }
    }, skipReloadOffer);
  }

  /**
   * Opens the payment result by calling `way`. If the result page doesn't open, the user stays on this page,
   * which still shows the order as unpaid. An alert then shows `message` and a button that calls `showOrder`.
   */
  async showOutcome(way: () => Promise<boolean>, message: string, showOrder: () => void): Promise<void> {
    // The payment has ended, so the user may leave this page without a confirmation. If the payment result
    // then fails to open, this page still shows an unpaid order, and leaving it needs a confirmation again.
    this.isOver = true;
    if ((await this.leaveWithoutConfirm(way, true)) || !this.isPageActive()) return;
    this.isOver = false;
    await this.alert.showAlertWithSingleButton({
      message,
      okText: '查看订单',
      backdropDismiss: false,
      okCallback: showOrder,
    });
  }

  /** Called after a payment without a response. `showOrder` opens the order's detail page. */
  async showUnknownPayment(showOrder: () => void): Promise<void> {
    await this.alert.showAlertWithCustomOptions({
      message: '未收到支付结果，请先查看订单，避免重复支付',
      backdropDismiss: false,
      noText: '知道了',
      okText: '查看订单',
      okCallback: showOrder,
    });
  }

  /**
   * Called by the leave guard when the user leaves the pay page, for example with "back". That could reopen
   * the booking form, whose order has already been placed. So this method stops the navigation, and the
   * caller's `quit` must open the page of the order instead.
   * - "unpaid": asks the user first, and calls `quit` after "退出".
   * - "paying": the user can't leave while a payment is running.
   * - "closed": the order can't be paid, or is perhaps paid already, so `quit` is called without a question. The
   *   question would say that the order is unpaid.
   */
  leaveConfirm(quit: () => void, order: 'unpaid' | 'paying' | 'closed' = 'unpaid'): boolean {
    const navigation = this.router.currentNavigation();
    const target = navigation?.extractedUrl.toString() ?? '';
    if (this.skipsQuestion || this.isOver || navigation?.extras.info === secondTry) return true;
    // After an expired session, the sign-in page must open.
    if (target.startsWith('/auth')) return true;
    if (!this.isAsking && order !== 'paying') {
      this.isAsking = true;
      // The navigation is cancelled now, which closes open alerts. So the question whether to leave opens
      // afterwards.
      this.router.events
        .pipe(first(event => event instanceof NavigationCancel))
        .subscribe(() => void this.askThenQuit(quit, order === 'closed'));
    }
    return false;
  }

  private async askThenQuit(quit: () => void, isClosed: boolean): Promise<void> {
    this.isAsking = false;
    if (isClosed) return quit();
    await this.alert.showAlertWithCustomOptions({
      message: '订单还未支付，是否确认退出',
      backdropDismiss: false,
      okText: '退出',
      okCallback: quit,
    });
  }
}
