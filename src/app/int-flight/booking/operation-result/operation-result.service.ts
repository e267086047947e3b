/*
 * Works out what the result page shows after a payment and stores the payment's status for the
 * order. `loadData` reads the record left by the payment, loads the order, and hands both to
 * `show`, which sets the `outcome` signal and saves the status. If the picture is then still
 * `wait`, `follow` waits for a final status and calls `show` again. The order's own state takes
 * precedence over the record throughout.
 */
import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import type { UrlTree } from '@angular/router';
import { type Observable, firstValueFrom, map } from 'rxjs';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { RefreshService } from '@app/core/common/refresh.service';
import { PayMode, PaymentResultStatus } from '@app/core/constants';
import { TmcFlightOperationKey } from '@app/core/constants/storage-keys';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import type { FlightOperationResult } from '@app/flight/shared/order-records';
import { type Outcome, paymentOutcome } from '@app/payment/outcome/outcome';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { type AwaitedResult, PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import type { PayableOrder } from '@app/payment/order-payment';
import { isSettled } from '@app/payment/pay-result';
import { IntFlightOrderQueryHttpService } from '../../int-flight-order-query-http.service';
import { payableOf } from '../../orders/payable-order';

export interface PayOutcome extends Outcome {
  title: string;
}

/** Title, text and picture of the result page. A paid order is never shown as failed. */
export function payOutcome(record: FlightOperationResult, order?: PayableOrder): PayOutcome {
  // False if the order couldn't be loaded, so the record alone then decides.
  const isPaid = !!order && isSettled(order);
  // A corporate credit payment without a status is either paid or failed and never waits. Once the
  // record has a status, the general rule below applies to credit orders too.
  if (order?.payMode === PayMode.CorpCredit && !record.status) {
    return record.success || isPaid
      ? { title: '支付成功', message: '您的订单已支付成功，请注意航班起飞时间', img: 'success' }
      : { title: '支付失败', message: '支付失败', img: 'failure' };
  }
  // `success` can be true while the payment is still being confirmed. `status` then says so.
  const isSuccess = isPaid || (record.success && !record.status);
  return { title: '订单支付', ...paymentOutcome(isSuccess ? PaymentResultStatus.SUCCESS : record.status) };
}

const home = '/tabs/tmc';

/** State of the result page. Polls a payment until its result is known. */
@Injectable() // provided by the page
export class OperationResultService {
  private readonly logger = getLogger('OperationResultPage');
  private readonly orders = inject(IntFlightOrderQueryHttpService);
  private readonly payments = inject(PaymentWaitService);
  private readonly pageData = inject(PageDataService);
  private readonly refresh = inject(RefreshService);
  private readonly unconfirmedOrders = inject(UnconfirmedOrdersService);
  private readonly router = inject(RouterService);
  private readonly pageLeave = inject(OutcomeLeaveService);
  private readonly page = inject(DestroyRef);
  private orderId = '';

  /**
   * Title, text and picture of the page. At first the result is shown as unknown, so that a failed payment
   * never looks paid.
   */
  readonly outcome = signal<PayOutcome>({ title: '订单支付', message: '', img: 'wait' });

  leaveConfirm(): boolean | UrlTree {
    return this.pageLeave.leaveConfirm(home);
  }

  async loadData(): Promise<void> {
    const record = await firstValueFrom(
      this.pageData.get<FlightOperationResult>(TmcFlightOperationKey.success),
    );
    // Without a stored record there is no order to show, so the user goes to the home page.
    if (!record) return this.goToHomePage();
    // Must be set before the order is loaded, because `loadOrder` and `show` both read it.
    this.orderId = record.orderId;
    const order = await this.getOrderDetails();
    // If the user has left the page, this still stores that the order is paid, or that the payment has failed.
    this.show(record, order);
    // Waiting is pointless once the page is gone. `outcome` has just been set by `show`, so `wait`
    // here means that the result is really open, not the initial value.
    if (!this.page.destroyed && this.outcome().img === 'wait') await this.follow(record, order);
  }

  goToOrderDetail(): void {
    // Has to come before the navigation, during which the route's guard calls `leaveConfirm`.
    this.pageLeave.allowLeave();
    void this.router.navigateRoot(`${home}/orders/intflight-detail/${this.orderId}`);
  }

  goToHomePage(): void {
    this.pageLeave.allowLeave();
    void this.router.navigateRoot(home);
  }

  private show(record: FlightOperationResult, order?: PayableOrder): void {
    this.outcome.set(payOutcome(record, order));
    const { FAIL, SUCCESS } = PaymentResultStatus;
    // The default applies only if the record has no status: `success: false` then becomes `FAIL`.
    // A settled order is saved as `SUCCESS` whatever this gives.
    const { status = record.success ? SUCCESS : FAIL } = record;
    this.unconfirmedOrders.savePaymentStatus(this.orderId, order && isSettled(order) ? SUCCESS : status);
  }

  /**
   * A failed request is handled here and gives `undefined`, so `loadData` goes on and still shows
   * and stores the record's result.
   */
  private async getOrderDetails(): Promise<PayableOrder | undefined> {
    try {
      return await firstValueFrom(this.loadOrder());
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'getOrderDetails', this.logger);
      return undefined;
    }
  }

  private loadOrder(options?: RequestOptions): Observable<PayableOrder> {
    return this.orders
      .queryOrderDetail(this.orderId, undefined, undefined, options)
      .pipe(map(order => payableOf(order!)));
  }

  private async follow(record: FlightOperationResult, order?: PayableOrder): Promise<void> {
    const { orderId, transactionId } = record;
    // Used for a result that `wait` returns as well as for one that comes through `endsLater`.
    // Only the status is replaced. `order` is the one loaded at the start, so its pay mode still
    // counts.
    const showResult = ({ status }: AwaitedResult) => {
      this.refresh.refresh();
      this.show({ ...record, status }, order);
    };
    const result = await this.payments.wait({
      bizType: 'IntFlight',
      orderId,
      transactionId,
      status: record.status,
      pollIntervalMs: 3000,
      limitMs: 6000,
      order$: this.loadOrder(skipErrorPopup('all')),
      message: this.outcome().message,
      endsLater: showResult,
    });
    if (result) showResult(result);
  }
}
