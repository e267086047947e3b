import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { UrlTree } from '@angular/router';
import { type Observable, firstValueFrom, map } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { PayMode, PaymentResultStatus } from '@app/core/constants';
import { TmcFlightOperationKey } from '@app/core/constants/storage-keys';
import { LoadingService } from '@app/core/feedback/loading.service';
import { BusinessErrorUtils } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { StorageService } from '@app/core/session/storage.service';
import type { FlightOperationResult } from '@app/flight/shared/order-records';
import { type Outcome, paymentOutcome } from '@app/payment/outcome/outcome';
import { OutcomeVisitService } from '@app/payment/outcome/outcome-visit.service';
import { PaymentOutcomeService } from '@app/payment/outcome/payment-outcome.service';
import { isSettled } from '@app/payment/pay-ending';
import { paymentResultQuery } from '@app/payment/pre-pay';
import { IntFlightOrderQueryHttpService } from '../../int-flight-order-query-http.service';
import { withPaymentStatus } from '../../orders/order-payment-state';
import type { IntFlightOrderDetail } from '../../order-records';

export interface PayOutcome extends Outcome {
  title: string;
}

type PaidOrder = Pick<IntFlightOrderDetail, 'baseInfo'> & { paymentStatus?: string };

/** What is told of a payment. The order has the last word: a paid one is never shown as failed. */
export function payOutcome(record: FlightOperationResult, order?: PaidOrder): PayOutcome {
  const isPaid = !!order && isSettled(order);
  // Only a personal payment has a status.
  if (order?.baseInfo.payMode === PayMode.CorpCredit && !record.status) {
    return record.success || isPaid
      ? { title: '支付成功', message: '您的订单已支付成功，请注意航班起飞时间', img: 'success' }
      : { title: '支付失败', message: '支付失败', img: 'failure' };
  }
  // Without the order the verdict of the credit sheet is all there is.
  const isSuccess = isPaid || (record.success && !record.status);
  return { title: '订单支付', ...paymentOutcome(isSuccess ? PaymentResultStatus.SUCCESS : record.status) };
}

const askEvery = 3000;
const askFor = 6000;
const home = '/tabs/tmc';

/** One visit of the result page: how a payment has ended, or how it ends while the user waits. */
@Injectable() // provided by the page
export class OperationResultService {
  private readonly logger = getLogger('OperationResultPage');
  private readonly orders = inject(IntFlightOrderQueryHttpService);
  private readonly payments = inject(PaymentOutcomeService);
  private readonly pageData = inject(PageDataService);
  private readonly storage = inject(StorageService);
  private readonly refresh = inject(RefreshService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly visit = inject(OutcomeVisitService);
  private readonly page = inject(DestroyRef);
  private orderId = '';

  /** Nothing is known at first: a failed payment must not look paid, not even for a moment. */
  readonly outcome = signal<PayOutcome>({ title: '订单支付', message: '', img: 'wait' });

  leaveConfirm(): boolean | UrlTree {
    return this.visit.leaveConfirm(home);
  }

  async loadData(): Promise<void> {
    const record = await firstValueFrom(
      this.pageData.get<FlightOperationResult>(TmcFlightOperationKey.success),
    );
    if (!record) return this.goToHomePage();
    this.orderId = record.orderId;
    this.refresh.refresh();
    const order = await this.getOrderDetails();
    if (this.page.destroyed) return;
    this.outcome.set(payOutcome(record, order));
    if (this.outcome().img === 'wait') await this.pollingResult(record, order);
  }

  goToOrderDetail(): void {
    this.visit.leadOn();
    void this.router.navigateRoot(`${home}/orders/intflight-detail/${this.orderId}`);
  }

  goToHomePage(): void {
    this.visit.leadOn();
    void this.router.navigateRoot(home);
  }

  private async getOrderDetails(): Promise<PaidOrder | undefined> {
    try {
      return await firstValueFrom(this.askOrder());
    } catch (error) {
      BusinessErrorUtils.handleError(error, 'getOrderDetails', this.logger);
      return undefined;
    }
  }

  private askOrder(): Observable<PaidOrder> {
    return this.orders.queryOrderDetail(this.orderId).pipe(map(order => withPaymentStatus(order!)));
  }

  private async pollingResult(record: FlightOperationResult, order?: PaidOrder): Promise<void> {
    const transactionId =
      record.transactionId || (await firstValueFrom(this.storage.getPaymentTransactionId()));
    const overlay = await this.loading.show({
      message: this.outcome().message,
      duration: 60_000,
      // Nobody has to watch until the end.
      backdropDismiss: true,
    });
    if (this.page.destroyed) return void overlay.dismiss();
    this.page.onDestroy(() => void overlay.dismiss());
    const query = paymentResultQuery({ orderId: this.orderId, bizType: 'Flight' }, transactionId);
    this.payments
      .follow(query, askEvery, askFor, this.askOrder())
      .pipe(takeUntilDestroyed(this.page))
      .subscribe(status => {
        void overlay.dismiss();
        this.refresh.refresh();
        this.outcome.set(payOutcome({ ...record, status }, order));
      });
  }
}
