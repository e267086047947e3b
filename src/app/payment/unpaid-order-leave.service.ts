import { DestroyRef, Injectable, inject } from '@angular/core';
import { NavigationCancel, Router } from '@angular/router';
import { type Observable, delay, filter, first, takeUntil, Subject } from 'rxjs';
import { AppStatusService } from '@app/core/common/app-status.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { secondTry } from '@app/core/navigation/second-try';
import { SwipeGestureService } from '@app/core/navigation/swipe-gesture.service';
import { injectIsPageActive } from '@app/core/navigation/page-watch';

/** One visit of a page that shows an unpaid order: nobody leaves it by accident. */
@Injectable() // provided by the page
export class UnpaidOrderLeaveService {
  private readonly router = inject(Router);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);
  private readonly gesture = inject(SwipeGestureService);
  private readonly ended = new Subject<void>();
  private isFree = false;
  private isOver = false;
  private isAsking = false;

  readonly isPageActive = injectIsPageActive();

  /** Somebody may have paid in another app: tells 3 s after each return, while the page is in front. */
  readonly returned$: Observable<void> = inject(AppStatusService)
    .onResume()
    .pipe(
      delay(3000),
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
   * The page itself leads on: a step back meanwhile leaves nothing. Where the next page doesn't come, or the user is back
   * from it, the order is guarded as before. With `skipReloadOffer` the caller tells of a page that hasn't come.
   */
  leaveWithoutConfirm(way: () => Promise<boolean>, skipReloadOffer = false): Promise<boolean> {
    return this.loading.coverNavigation(async () => {
      this.isFree = true;
      try {
        return await way();
      } finally {
        this.isFree = false;
      }
    }, skipReloadOffer);
  }

  /** The page that tells how a payment has ended may not come: then `message` does, or the order would look unpaid. */
  async showOutcome(way: () => Promise<boolean>, message: string, showOrder: () => void): Promise<void> {
    // The order on the page still looks unpaid. Whoever follows a link meanwhile has nothing to be asked.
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

  /**
   * For the leave guard: refuses the way out and asks; `quit` follows the answer "退出". A payment under way is
   * not left at all. With an order that can't be paid (any more) there is nothing to ask, but what lies behind the
   * page may be the form that has placed it: `quit` follows at once.
   */
  leaveConfirm(quit: () => void, order: 'unpaid' | 'paying' | 'closed' = 'unpaid'): boolean {
    const navigation = this.router.currentNavigation();
    const target = navigation?.extractedUrl.toString() ?? '';
    if (this.isFree || this.isOver || navigation?.extras.info === secondTry) return true;
    // An expired login has to reach the sign-in.
    if (target.startsWith('/auth')) return true;
    if (!this.isAsking && order !== 'paying') {
      this.isAsking = true;
      // Each navigation closes the alerts it finds: ours comes after the refused one.
      this.router.events
        .pipe(first(event => event instanceof NavigationCancel))
        .subscribe(() => void this.lead(quit, order === 'closed'));
    }
    return false;
  }

  private async lead(quit: () => void, isClosed: boolean): Promise<void> {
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
