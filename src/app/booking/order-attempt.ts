import { Injectable, inject } from '@angular/core';
import {
  type Observable,
  Subscription,
  defer,
  filter,
  finalize,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { allPass } from './all-pass';

interface FirstQuestion {
  ask(): Observable<boolean>;
  readonly outlivesVisit: boolean;
}

/**
 * Sees to it that an order is placed once: one attempt at a time, from the tap to the end of all that follows, and no
 * second order while the first may exist.
 */
@Injectable() // provided with the services of the fill order
export class OrderAttempt {
  private readonly logger = getLogger('OrderAttempt');
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  /** The attempt under way, as long as the user stays. */
  private running?: object;
  private isPlacing = false;
  private visit = Subscription.EMPTY;
  private first?: FirstQuestion;

  /**
   * Asks, and places the order after a "yes"; does nothing while another attempt runs. `place` ends when all that
   * follows from the tap has ended. `left$` tells that the user has left the fill order: from then on no answer places
   * the order any more. One on its way is still followed to its end, and `isHere` says whether the user is still where
   * the attempt began.
   */
  run(
    questions$: Observable<boolean>,
    left$: Observable<unknown>,
    place: (isHere: () => boolean) => Promise<void>,
  ): void {
    if (this.running) {
      // Whoever has gone back meanwhile has lost the overlay, and sees nothing of the order on its way.
      if (this.isPlacing) void this.loading.show({ message: '提交订单...' });
      return;
    }
    const mine = (this.running = {});
    const release = () => {
      if (this.running !== mine) return;
      this.running = undefined;
      this.isPlacing = false;
      void this.loading.dismiss();
    };
    const address = this.router.getCurrentUrl();
    const isHere = () => this.running === mine && this.router.getCurrentUrl() === address;
    this.visit.unsubscribe();
    this.visit = left$.pipe(take(1)).subscribe(() => {
      release();
      if (!this.first?.outlivesVisit) this.first = undefined;
    });
    allPass(
      () => this.askWhetherPlaced(),
      () => questions$,
    )
      .pipe(
        takeUntil(left$),
        filter(Boolean),
        tap(() => (this.isPlacing = true)),
        switchMap(() => place(isHere)),
        finalize(release),
      )
      .subscribe({ error: (error: unknown) => this.logger.warn('run', error) });
  }

  /**
   * For an order that exists, or may exist: each further tap asks this before all else, until it says "yes". It is
   * forgotten when the user leaves the fill order, since the next one may be for another trip. A question that always
   * looks for the trip of that moment may outlive the visit.
   */
  askFirst(question: () => Observable<boolean>, outlivesVisit = false): void {
    // A late answer has nothing to ask in a visit that is over.
    if (outlivesVisit || !this.visit.closed) this.first = { ask: question, outlivesVisit };
  }

  /** The order exists, but the user has left before it could be paid. */
  tellPlaced(orderAddress: string): Promise<void> {
    return this.alert.showAlertWithCustomOptions({
      message: '订单已提交，请尽快支付',
      okText: '查看订单',
      okCallback: () => void this.router.backToOrder(orderAddress),
    });
  }

  /** No answer came: only the order centre can tell. */
  tellUnsure(orderCentre: string): Promise<void> {
    return this.alert.showAlertWithCustomOptions({
      title: '订单可能已提交',
      message: '未收到预订结果。请先查看订单，避免重复预订',
      okText: '查看订单',
      okCallback: () => void this.router.navigateRoot(orderCentre),
    });
  }

  private askWhetherPlaced(): Observable<boolean> {
    return defer(() => {
      const question = this.first;
      if (!question) return [true];
      return question.ask().pipe(
        tap(isFree => {
          if (isFree && this.first === question) this.first = undefined;
        }),
      );
    });
  }
}
