import { DestroyRef, Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import {
  type Observable,
  Subject,
  catchError,
  exhaustMap,
  filter,
  first,
  firstValueFrom,
  map,
  of,
  take,
  takeUntil,
  timer,
} from 'rxjs';
import { PaymentResultStatus } from '@app/core/constants/orders';
import { LoadingService } from '@app/core/feedback/loading.service';
import { StorageService } from '@app/core/session/storage.service';
import { isSettled } from '../pay-ending';
import { paymentResultQuery } from '../pre-pay';
import type { PayingOrder } from '../records';
import { paymentOutcome } from './outcome';
import { PaymentOutcomeService } from './payment-outcome.service';

/** A payment whose end a page waits for. */
export interface AwaitedPayment extends Pick<PayingOrder, 'bizType' | 'orderId'> {
  /** The one made last on this device, unless given. */
  transactionId?: string;
  askEveryMs: number;
  limitMs: number;
  /** Says that the end is not known yet, in the words of a product that has its own. */
  message?: string;
  /** Has the last word before a failure is told. */
  order$: Observable<{ paymentStatus?: string }>;
}

/** Covers a page until a payment is settled. */
@Injectable() // provided by the page
export class PaymentWaitService {
  private readonly payments = inject(PaymentOutcomeService);
  private readonly storage = inject(StorageService);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(Router);
  private readonly page = inject(DestroyRef);
  private readonly left = new Subject<void>();

  constructor() {
    this.page.onDestroy(() => this.left.next());
  }

  /** Whether an order is paid, as it says itself. It may know a little later than whoever has paid. */
  isPaid(order$: AwaitedPayment['order$']): Promise<boolean> {
    const asked$ = order$.pipe(
      first(),
      map(isSettled),
      catchError(() => of(false)),
    );
    const answers$ = timer(0, 3000).pipe(
      exhaustMap(() => asked$),
      take(5),
      takeUntil(this.left),
    );
    return firstValueFrom(answers$.pipe(filter(Boolean)), { defaultValue: false });
  }

  /** How the payment has ended; nothing once the page has gone. */
  async wait(
    payment: AwaitedPayment,
  ): Promise<{ status: PaymentResultStatus; transactionId?: string } | undefined> {
    const { askEveryMs, limitMs, order$ } = payment;
    const transactionId =
      payment.transactionId || (await firstValueFrom(this.storage.getPaymentTransactionId()));
    // The end of a navigation closes whatever covers the page.
    if (this.router.currentNavigation()) {
      await firstValueFrom(this.router.events.pipe(filter(event => event instanceof NavigationEnd)));
    }
    const overlay = await this.loading.show({
      message: payment.message ?? paymentOutcome(PaymentResultStatus.POLLING).message,
      duration: 60_000,
      // Nobody has to watch until the end.
      backdropDismiss: true,
    });
    try {
      if (this.page.destroyed) return undefined;
      const status$ = transactionId
        ? this.payments.follow(paymentResultQuery(payment, transactionId), askEveryMs, limitMs, order$)
        : // Paid elsewhere: there is nobody to ask but the order.
          this.payments.confirm(PaymentResultStatus.BUSY, order$);
      const status = await firstValueFrom(status$.pipe(takeUntil(this.left)), { defaultValue: undefined });
      return status && { status, transactionId };
    } finally {
      void overlay.dismiss();
    }
  }
}
