import { Injectable, inject } from '@angular/core';
import {
  type Observable,
  Subscription,
  defer,
  filter,
  finalize,
  map,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { injectPageWatch } from '@app/core/navigation/page-watch';
import { onUserChange } from '@app/core/session/user-state';
import { confirmAll } from './confirm-all';

/** One attempt, from the tap to the end of all that follows. */
export interface SubmitContext {
  /** Whether the user still is where it began: only there may it open windows or lead on. */
  readonly isPageActive: () => boolean;
  /** Whether its user is still signed in: nobody else hears of the order, and nothing is kept of it. */
  readonly isSameUser: () => boolean;
}

/**
 * Sees to it that an order is placed once: one attempt at a time, from the tap to the end of all that follows, and no
 * second order while the first may exist.
 */
@Injectable() // provided by the route of the fill order: whoever comes back may still have an order on its way
export class OrderSubmitLock {
  private readonly logger = getLogger('OrderSubmitLock');
  private readonly router = inject(RouterService);
  private readonly watchPage = injectPageWatch();
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private running?: object;
  private isPlacing = false;
  /** Covers the page for whoever taps while an order is on its way. */
  private patience?: Promise<HTMLIonLoadingElement>;
  private pageSubscription = Subscription.EMPTY;
  private first?: () => Observable<boolean>;

  constructor() {
    onUserChange(() => {
      this.running = undefined;
      this.isPlacing = false;
      this.first = undefined;
    });
  }

  /**
   * Asks, and places the order after a "yes"; does nothing while another attempt runs. `place` ends when all that
   * follows from the tap has ended. `destroyed$` tells that the user has left the fill order: from then on no answer places
   * the order any more. One on its way is still followed to its end, which is told before the next attempt.
   */
  run(
    preOrderChecks$: Observable<boolean>,
    destroyed$: Observable<unknown>,
    place: (context: SubmitContext) => Promise<void>,
  ): void {
    if (this.running) {
      // Whoever has gone back meanwhile has lost the overlay, and sees nothing of the order on its way.
      if (this.isPlacing) this.patience = this.loading.show({ message: '提交订单...', duration: 60_000 });
      return;
    }
    const mine = (this.running = {});
    let hasLeft = false;
    const isSameUser = () => this.running === mine;
    const isInPlace = this.watchPage();
    const isPageActive = () => !hasLeft && isSameUser() && isInPlace();
    this.pageSubscription.unsubscribe();
    this.pageSubscription = destroyed$.pipe(take(1)).subscribe(() => {
      hasLeft = true;
      void this.loading.dismiss();
      this.first = undefined;
    });
    const release = () => {
      if (!isSameUser()) return;
      this.running = undefined;
      this.isPlacing = false;
      // Elsewhere, as where the order has led on, another request may have covered the page.
      if (hasLeft || !isInPlace()) void this.patience?.then(overlay => overlay.dismiss());
      else void this.loading.dismiss();
    };
    confirmAll(
      () => this.askWhetherPlaced(),
      () => preOrderChecks$,
    )
      .pipe(
        takeUntil(destroyed$),
        filter(isFree => isFree && isPageActive()),
        tap(() => (this.isPlacing = true)),
        switchMap(() => place({ isPageActive, isSameUser })),
        finalize(release),
      )
      .subscribe({ error: (error: unknown) => this.logger.warn('run', error) });
  }

  /**
   * For an order that exists: each further tap asks this before all else, until it says "yes". It is forgotten when the
   * user leaves the fill order, since the next one may be for another trip.
   */
  askFirst(question: () => Observable<boolean>): void {
    // A late answer has nothing to ask in a visit that is over.
    if (!this.pageSubscription.closed) this.first = question;
  }

  /** An order that exists is never placed again: the form leads to it. */
  leadTo(openOrder: () => Promise<boolean>): void {
    this.askFirst(() => defer(() => this.loading.coverNavigation(openOrder)).pipe(map(() => false)));
  }

  /** The order exists, but the user has left before its end, or the next page hasn't come. */
  tellPlaced(orderUrl: string, message = '订单已提交，请尽快支付'): Promise<void> {
    return this.alert.showAlertWithCustomOptions({
      message,
      okText: '查看订单',
      okCallback: () => void this.router.backToOrder(orderUrl),
    });
  }

  private askWhetherPlaced(): Observable<boolean> {
    return defer(() => {
      const question = this.first;
      if (!question) return [true];
      return question().pipe(
        tap(isFree => {
          if (isFree && this.first === question) this.first = undefined;
        }),
      );
    });
  }
}
