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
import { AppStatusService } from '@app/core/common/app-status.service';
import { PaymentResultStatus } from '@app/core/constants/orders';
import { LoadingService } from '@app/core/feedback/loading.service';
import { StorageService } from '@app/core/session/storage.service';
import { isSettled } from '../pay-result';
import { paymentResultQuery } from '../pre-pay';
import type { PayingOrder } from '../records';
import { paymentOutcome } from './outcome';
import { PaymentOutcomeService } from './payment-outcome.service';

/** A payment whose result a page waits for. */
export interface AwaitedPayment extends Pick<PayingOrder, 'bizType' | 'orderId'> {
  /** Id of the payment. By default that of the last payment on this device. */
  transactionId?: string;
  /** The status that the pay sheet returned. */
  status?: string;
  pollIntervalMs: number;
  /**
   * Milliseconds after which polling ends. If WeChat returned no result to the pay sheet, `unreportedLimitMs`
   * applies instead.
   */
  limitMs: number;
  /** Text of the overlay while polling. By default "已支付，确认结果中". */
  message?: string;
  /**
   * Loads the order. A payment may be reported as failed although the order is paid. So the app looks at the
   * order before it shows a failure.
   */
  order$: Observable<{ paymentStatus?: string }>;
  /**
   * Called if the payment succeeds or fails after `wait` has given up, for example because the user returned
   * to WeChat and paid there.
   */
  endsLater: (result: AwaitedResult) => void;
}

export interface AwaitedResult {
  status: PaymentResultStatus;
  transactionId?: string;
}

/** If WeChat returned no result, poll for a minute: the user may still be typing the password. */
const unreportedLimitMs = 60_000;
/** How long the payment is polled each time the user returns to the app, in milliseconds. */
const returnLimitMs = 6000;

/** Shows an overlay on the result page until the payment has succeeded or failed. */
@Injectable() // provided by the page
export class PaymentWaitService {
  private readonly payments = inject(PaymentOutcomeService);
  private readonly storage = inject(StorageService);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(Router);
  private readonly app = inject(AppStatusService);
  private readonly page = inject(DestroyRef);
  private readonly left = new Subject<void>();

  constructor() {
    this.page.onDestroy(() => this.left.next());
  }

  /** Loads the order up to five times, until it is paid: it may show a payment a few seconds late. */
  isPaid(order$: AwaitedPayment['order$']): Promise<boolean> {
    const isSettled$ = order$.pipe(
      first(),
      map(isSettled),
      catchError(() => of(false)),
    );
    const answers$ = timer(0, 3000).pipe(
      exhaustMap(() => isSettled$),
      take(5),
      takeUntil(this.left),
    );
    return firstValueFrom(answers$.pipe(filter(Boolean)), { defaultValue: false });
  }

  /** Polls under an overlay and returns the payment's result, or undefined if the user left the page. */
  async wait(payment: AwaitedPayment): Promise<AwaitedResult | undefined> {
    const transactionId =
      payment.transactionId || (await firstValueFrom(this.storage.getPaymentTransactionId()));
    // The end of a navigation closes all open overlays, so this one opens afterwards.
    if (this.router.currentNavigation()) {
      await firstValueFrom(this.router.events.pipe(filter(event => event instanceof NavigationEnd)));
    }
    const overlay = await this.loading.show({
      message: payment.message ?? paymentOutcome(PaymentResultStatus.POLLING).message,
      duration: 60_000,
      // The user may close the overlay to look at the page.
      backdropDismiss: true,
    });
    try {
      if (this.page.destroyed) return undefined;
      const limitMs = payment.status === PaymentResultStatus.PAYING ? unreportedLimitMs : payment.limitMs;
      const status$ = this.pollResult(payment, limitMs, transactionId);
      const status = await firstValueFrom(status$.pipe(takeUntil(this.left)), { defaultValue: undefined });
      if (status === PaymentResultStatus.BUSY) this.pollAtReturns(payment, transactionId);
      return status && { status, transactionId };
    } finally {
      void overlay.dismiss();
    }
  }

  private pollResult(
    payment: AwaitedPayment,
    limitMs: number,
    transactionId?: string,
  ): Observable<PaymentResultStatus> {
    const { pollIntervalMs, order$ } = payment;
    return transactionId
      ? this.payments.follow(paymentResultQuery(payment, transactionId), pollIntervalMs, limitMs, order$)
      : // The payment was made on another device, so only the order can show the result.
        this.payments.confirm(PaymentResultStatus.BUSY, order$);
  }

  /**
   * Called after `wait` has given up. Polls the payment each time the user returns to the app, until it has
   * succeeded or failed. Opens no overlay, because the page already shows a result.
   */
  private pollAtReturns(payment: AwaitedPayment, transactionId?: string): void {
    this.app
      .onReturn()
      .pipe(
        exhaustMap(() => this.pollResult(payment, returnLimitMs, transactionId)),
        filter(status => status !== PaymentResultStatus.BUSY),
        take(1),
        takeUntil(this.left),
      )
      .subscribe(status => payment.endsLater({ status, transactionId }));
  }
}
