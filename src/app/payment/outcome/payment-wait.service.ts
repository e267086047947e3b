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
  switchMap,
  take,
  takeUntil,
  timer,
} from 'rxjs';
import { AppStatusService } from '@app/core/common/app-status.service';
import { PaymentResultStatus } from '@app/core/constants/orders';
import { LoadingService } from '@app/core/feedback/loading.service';
import { isExpiredLogin } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { StorageService } from '@app/core/session/storage.service';
import { type PaymentState, isSettled } from '../pay-result';
import { PaymentHttpService } from '../payment-http.service';
import { paymentResultQuery } from '../pre-pay';
import type { PayingOrder } from '../records';
import { isRunning, paymentOutcome } from './outcome';

const { BUSY, PAYING, POLLING, SUCCESS } = PaymentResultStatus;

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
  order$: Observable<PaymentState>;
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
  private readonly logger = getLogger('PaymentWaitService');
  private readonly http = inject(PaymentHttpService);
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
      message: payment.message ?? paymentOutcome(POLLING).message,
      duration: 60_000,
      // The user may close the overlay to look at the page.
      backdropDismiss: true,
    });
    try {
      if (this.page.destroyed) return undefined;
      const limitMs = payment.status === PAYING ? unreportedLimitMs : payment.limitMs;
      const status$ = this.pollResult(payment, limitMs, transactionId);
      const status = await firstValueFrom(status$.pipe(takeUntil(this.left)), { defaultValue: undefined });
      if (status === BUSY) this.pollAtReturns(payment, transactionId);
      return status && { status, transactionId };
    } finally {
      void overlay.dismiss();
    }
  }

  /** Emits success if the order turns out to be paid, otherwise `status`. */
  successIfPaid(
    status: PaymentResultStatus,
    order$: AwaitedPayment['order$'],
  ): Observable<PaymentResultStatus> {
    return order$.pipe(
      first(),
      map(order => (isSettled(order) ? SUCCESS : status)),
      catchError(() => of(status)),
    );
  }

  /**
   * Polls a payment until it has succeeded or failed, and emits the result. Emits "BUSY" if the payment is
   * still running after `limitMs`, or if the login has expired. Emits a result other than success only after a
   * look at the order, which may be paid all the same.
   */
  private pollResult(
    payment: AwaitedPayment,
    limitMs: number,
    transactionId?: string,
  ): Observable<PaymentResultStatus> {
    const { pollIntervalMs, order$ } = payment;
    // The payment was made on another device, so only the order can show the result.
    if (!transactionId) return this.successIfPaid(BUSY, order$);
    const query = paymentResultQuery(payment, transactionId);
    return timer(0, pollIntervalMs).pipe(
      // Requests don't overlap: the next one waits for a slow response.
      exhaustMap(tick =>
        this.http.getPaymentResult(query, undefined, skipErrorPopup('all')).pipe(
          // A response without a status doesn't say that the payment has failed.
          map(answer => answer?.status || PAYING),
          // An error says nothing about the payment, also if the gateway has refused the request.
          catchError((error: unknown) => {
            this.logger.warn('getPaymentResult', error);
            return of(isExpiredLogin(error) ? BUSY : PAYING);
          }),
          map(status => (isRunning(status) && tick * pollIntervalMs >= limitMs ? BUSY : status)),
        ),
      ),
      first(status => !isRunning(status)),
      switchMap(status => (status === SUCCESS ? of(status) : this.successIfPaid(status, order$))),
    );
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
        filter(status => status !== BUSY),
        take(1),
        takeUntil(this.left),
      )
      .subscribe(status => payment.endsLater({ status, transactionId }));
  }
}
