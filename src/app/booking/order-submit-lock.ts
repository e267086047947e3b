import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  type Observable,
  Subscription,
  filter,
  finalize,
  merge,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { injectNavigationStarts, injectPageLeft, injectPageWatch } from '@app/core/navigation/page-watch';
import { onUserChange } from '@app/core/session/user-state';

/** An order submission, from the tap on the submit button until its result has been handled. */
export interface SubmitContext {
  /** False once the user has left the page: the submission must open no alerts and no pages any more. */
  readonly isPageActive: () => boolean;
  /**
   * False after a sign-out or a change of identity: the next user must see no message about this order, and
   * nothing about it is stored.
   */
  readonly isSameUser: () => boolean;
}

/** Allows one order submission at a time, from the tap on the submit button until its result has been handled. */
@Injectable() // provided by the booking form's route: an order may still be running when the user returns
export class OrderSubmitLock {
  private readonly logger = getLogger('OrderSubmitLock');
  private readonly router = inject(RouterService);
  private readonly watchPage = injectPageWatch();
  private readonly pageLeft$ = injectPageLeft();
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private running?: object;
  private isPlacing = false;
  /** Whether the user has left the booking form since the order was sent. */
  private hasDeparted = false;
  /**
   * The loading overlay for a user who has left the booking form, returned and tapped the submit button again
   * while the first order is still being sent.
   */
  private waitingOverlay?: Promise<HTMLIonLoadingElement>;
  private pageSubscription = Subscription.EMPTY;

  constructor() {
    injectNavigationStarts()
      .pipe(takeUntilDestroyed())
      .subscribe(() => (this.hasDeparted = true));
    onUserChange(() => {
      this.running = undefined;
      this.isPlacing = false;
    });
  }

  /**
   * Runs the checks and then `place`, which sends the order and resolves when its result has been handled.
   * Ignores the tap if another submission is running.
   *
   * `destroyed$` emits when the booking form closes. If the user closes the form or opens another page while the
   * checks are still running, they end, and no order is sent. An order that was already sent runs to its end, and
   * blocks the next submission until then.
   */
  run(
    preOrderChecks$: Observable<boolean>,
    destroyed$: Observable<unknown>,
    place: (context: SubmitContext) => Promise<void>,
  ): void {
    if (this.running) {
      // The user left the form and returned while the order was being sent: the overlay has to open again. If
      // the user has stayed, the submission shows its own overlays, and a second one would cover the pay sheet.
      if (this.isPlacing && this.hasDeparted)
        this.waitingOverlay = this.loading.show({ message: '提交订单...' });
      return;
    }
    const mine = (this.running = {});
    let hasLeft = false;
    const isSameUser = () => this.running === mine;
    const isInPlace = this.watchPage();
    const isPageActive = () => !hasLeft && isSameUser() && isInPlace();
    const left$ = merge(destroyed$, this.pageLeft$);
    this.pageSubscription.unsubscribe();
    this.pageSubscription = destroyed$.pipe(take(1)).subscribe(() => {
      hasLeft = true;
      void this.loading.dismiss();
    });
    const release = () => {
      if (!isSameUser()) return;
      const wasPlacing = this.isPlacing;
      this.running = undefined;
      this.isPlacing = false;
      // From now on, overlays belong to the page that is open.
      this.pageSubscription.unsubscribe();
      // If the user has left the form while the order was being sent, close only `waitingOverlay`: any other
      // overlay belongs to the page that is open now. The checks end before the next page has opened.
      if (wasPlacing && (hasLeft || !isInPlace()))
        void this.waitingOverlay?.then(overlay => overlay.dismiss());
      else void this.loading.dismiss();
    };
    preOrderChecks$
      .pipe(
        take(1),
        takeUntil(left$),
        filter(mayBeSent => mayBeSent && isPageActive()),
        tap(() => {
          this.isPlacing = true;
          this.hasDeparted = false;
        }),
        switchMap(() => place({ isPageActive, isSameUser })),
        finalize(release),
      )
      .subscribe({ error: (error: unknown) => this.logger.warn('run', error) });
  }

  /**
   * Shows a message with a button to the new order. For a user who has left the form, or if the next page
   * didn't open.
   */
  showOrderPlaced(orderUrl: string, message = '订单已提交，尚未支付或确认，请尽快查看'): Promise<void> {
    return this.alert.showAlertWithCustomOptions({
      message,
      noText: '知道了',
      okText: '查看订单',
      okCallback: () => void this.loading.coverNavigation(() => this.router.backToOrder(orderUrl)),
    });
  }
}
