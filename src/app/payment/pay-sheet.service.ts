import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { catchError, defer, first, firstValueFrom, map, of, repeat, takeUntil, timer } from 'rxjs';
import { PaymentResultStatus } from '@app/core/constants/orders';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { isBusinessError, isUnsent } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { isRunning } from './outcome/outcome';
import { PaymentHttpService } from './payment-http.service';
import { PerhapsPaidOrders } from './perhaps-paid-orders';
import { paymentResultQuery } from './pre-pay';
import type { PayingOrder } from './records';
import type { PayModalProps, PayModalResult } from './sheet-records';

interface Check extends Pick<PayModalProps, 'beforePrePayFn' | 'showLoading'> {
  /**
   * Says what happens if `beforePrePayFn` fails with an error. True: the pay sheet stays open, and the user
   * may try again. False: the pay sheet closes.
   */
  staysOnFailure?: boolean;
  /** The order of a personal payment: the user may have paid it already. */
  order?: PayingOrder;
}

/** How long a new payment waits for the result of the last one. */
const resultLimitMs = 5000;

/** State of an open pay sheet: runs one payment at a time, and keeps the sheet open during a payment. */
@Injectable() // provided by the sheet
export class PaySheetService {
  private readonly logger = getLogger('PaySheetService');
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);
  private readonly sheet = inject(IonModalToken, { optional: true });
  private readonly closeWindow = injectCloseWindow();
  private readonly http = inject(PaymentHttpService);
  private readonly perhapsPaid = inject(PerhapsPaidOrders);
  private readonly destroyRef = inject(DestroyRef);
  /** False once the pay sheet has closed: a late error must not pop up on the next page. */
  isOpen = true;

  /** Runs all requests of the pay sheet, one at a time. */
  readonly steps = new OneAtATime();
  readonly isBusy = this.steps.isBusy;

  constructor() {
    this.destroyRef.onDestroy(() => (this.isOpen = false));
  }

  /**
   * Runs the caller's check, then the payment. Closes the sheet after the payment, or if the check fails. Doesn't pay
   * if an earlier payment of the order has succeeded.
   */
  checkThenPay(check: Check, payment: () => Promise<PayModalResult | undefined>): Promise<void> {
    return this.steps.run(async () => {
      // The fare check of flights refuses paid orders, so look for an earlier payment first.
      const earlierPayment = check.order && (await this.findEarlierPayment(check.order));
      if (!this.isOpen) return;
      if (earlierPayment) return this.close(earlierPayment);
      const isPassed = await this.passes(check);
      // The user may have closed the sheet while the order was being checked.
      if (isPassed === undefined || !this.isOpen) return;
      if (!isPassed) return this.close();
      this.hold(true);
      try {
        const result = await payment();
        this.hold(false);
        if (result) await this.close(result);
      } finally {
        this.hold(false);
      }
    });
  }

  async close(result?: PayModalResult): Promise<void> {
    await this.closeWindow(result);
  }

  /** Asks the user for a confirmation, and then closes the pay sheet without a payment. */
  leave(question: { title?: string; message?: string }): void {
    if (this.isBusy()) return;
    void this.alert.showAlertWithCustomOptions({
      ...question,
      backdropDismiss: false,
      noText: '放弃支付',
      noCallback: () => void this.close(),
      okText: '继续支付',
    });
  }

  /** Shows a business error of a payment. The HTTP interceptors have shown all other errors. */
  showBusinessError(error: unknown): void {
    this.logger.warn('payment failed', error);
    if (isBusinessError(error)) void this.showReason(error);
  }

  /** Shows an error that the user hasn't seen yet, and resolves when the user has closed it. */
  showReason({ message }: Error): Promise<void> {
    if (!this.isOpen) return Promise.resolve();
    return new Promise(closed => {
      const shown = this.alert.showAlertWithSingleButton({ message: escapeHtml(message), closed });
      shown.catch(() => closed());
    });
  }

  /**
   * Returns the order's last payment if it has succeeded, although WeChat had reported it as cancelled, or its result
   * was unknown. The gateway may know that only after a few seconds, so this method requests the result up to three
   * times. The result of a payment that was really cancelled stays "PAYING": the user can then pay.
   */
  private async findEarlierPayment(order: PayingOrder): Promise<PayModalResult | undefined> {
    const transactionId = this.perhapsPaid.transactionIdOf(order.orderId);
    if (!transactionId) return undefined;
    const query = paymentResultQuery(order, transactionId);
    const status$ = defer(() => this.http.getPaymentResult(query, undefined, skipErrorPopup('all'))).pipe(
      map(answer => answer?.status || PaymentResultStatus.PAYING),
      catchError((error: unknown) => {
        this.logger.warn('getPaymentResult', error);
        return of(PaymentResultStatus.PAYING);
      }),
      repeat({ count: 3, delay: 1000 }),
      takeUntil(timer(resultLimitMs)),
      takeUntilDestroyed(this.destroyRef),
      first(status => !isRunning(status), undefined),
    );
    const status = await firstValueFrom(this.loading.cover('正在查询支付结果...', status$));
    if (status !== PaymentResultStatus.SUCCESS) return undefined;
    return { status, success: true, transactionId, isEarlierPayment: true };
  }

  private async passes({ beforePrePayFn, showLoading, staysOnFailure }: Check): Promise<boolean | undefined> {
    if (!beforePrePayFn) return true;
    if (showLoading) await this.loading.show({ message: '正在校验订单' });
    try {
      return await firstValueFrom(beforePrePayFn(), { defaultValue: false });
    } catch (error) {
      this.logger.warn('beforePrepay', error);
      if (isUnsent(error)) {
        void this.showReason(error as Error);
        return undefined;
      }
      // The caller's check has shown the error itself.
      return staysOnFailure ? undefined : false;
    } finally {
      if (showLoading) await this.loading.dismiss();
    }
  }

  private hold(isHeld: boolean): void {
    if (this.sheet) this.sheet.canDismiss = !isHeld;
  }
}
