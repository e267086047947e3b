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

/** A payment whose end a page waits for. */
export interface AwaitedPayment extends Pick<PayingOrder, 'bizType' | 'orderId'> {
  /** The one made last on this device, unless given. */
  transactionId?: string;
  /** What the pay sheet has said of it. */
  status?: string;
  pollIntervalMs: number;
  /** For a payment that was reported. */
  limitMs: number;
  /** Says that the end is not known yet, in the words of a product that has its own. */
  message?: string;
  /** Has the last word before a failure is told. */
  order$: Observable<{ paymentStatus?: string }>;
  /** Hears how a payment has ended after all that was given up: its user may be paying in another app. */
  endsLater: (result: AwaitedResult) => void;
}

export interface AwaitedResult {
  status: PaymentResultStatus;
  transactionId?: string;
}

/** Nobody has reported the payment: its user may still be typing a password. */
const unreportedLimitMs = 60_000;
/** Whoever comes back has paid by then, or will not. */
const returnLimitMs = 6000;

/** Covers a page until a payment is settled. */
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
  async wait(payment: AwaitedPayment): Promise<AwaitedResult | undefined> {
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
      const limitMs = payment.status === PaymentResultStatus.PAYING ? unreportedLimitMs : payment.limitMs;
      const status$ = this.ask(payment, limitMs, transactionId);
      const status = await firstValueFrom(status$.pipe(takeUntil(this.left)), { defaultValue: undefined });
      if (status === PaymentResultStatus.BUSY) this.askAtReturns(payment, transactionId);
      return status && { status, transactionId };
    } finally {
      void overlay.dismiss();
    }
  }

  private ask(
    payment: AwaitedPayment,
    limitMs: number,
    transactionId?: string,
  ): Observable<PaymentResultStatus> {
    const { pollIntervalMs, order$ } = payment;
    return transactionId
      ? this.payments.follow(paymentResultQuery(payment, transactionId), pollIntervalMs, limitMs, order$)
      : // Paid elsewhere: there is nobody to ask but the order.
        this.payments.confirm(PaymentResultStatus.BUSY, order$);
  }

  /** Without a cover: the user has been told already, and may want to leave. */
  private askAtReturns(payment: AwaitedPayment, transactionId?: string): void {
    this.app
      .onReturn()
      .pipe(
        exhaustMap(() => this.ask(payment, returnLimitMs, transactionId)),
        filter(status => status !== PaymentResultStatus.BUSY),
        take(1),
        takeUntil(this.left),
      )
      .subscribe(status => payment.endsLater({ status, transactionId }));
  }
}
