import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom, map } from 'rxjs';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { PayMode, PaymentResultStatus } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { isRefusal } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import type { FlightOperationResult } from '@app/flight/shared/order-records';
import { OrderPayment, type OrderPayEnding } from '@app/payment/order-payment';
import { PaymentResultService } from '../operation-result/payment-result.service';
import { IntFlightOrderQueryHttpService } from '../../int-flight-order-query-http.service';
import { withPaymentStatus } from '../../orders/order-payment-state';
import type { IntFlightOrderDetail } from '../../order-records';

/** Leads from a new order to its payment, and on from there. */
@Injectable() // provided by the page
export class IntFlightPayingService {
  private readonly logger = getLogger('CommonFlightFillOrderPage');
  private readonly http = inject(IntFlightOrderQueryHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly results = inject(PaymentResultService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private orderId = '';
  private readonly payment = new OrderPayment(
    () => this.load().pipe(map(withPaymentStatus)),
    ({ canPayment }) => canPayment,
  );

  async pay(orderId: string, isHere: () => boolean): Promise<void> {
    this.orderId = orderId;
    const order = await this.read();
    if (!isHere()) return;
    const ending =
      order &&
      (await this.payment.pay({
        payMode: order.baseInfo.payMode,
        price: order.feeInfo.totalAmount,
        orderId,
        showLoading: false,
        bizType: 'IntFlight',
      }));
    if (isHere()) await this.leadOn(ending, order?.baseInfo.payMode);
  }

  /** For a form that comes into view again: its order exists, so it leads there. */
  returnToOrder(): void {
    if (this.orderId && !this.payment.isPaying()) void this.openOrder();
  }

  /** The order becomes the first page. */
  private openOrder(): Promise<void> {
    return this.centre.openOrder('intflight-detail', this.orderId);
  }

  private load(): Observable<IntFlightOrderDetail> {
    return this.http.queryOrderDetail(this.orderId).pipe(
      map(order => {
        if (!order) throw new Error('the new order is unknown');
        return order;
      }),
    );
  }

  private async read(): Promise<IntFlightOrderDetail | undefined> {
    try {
      return await firstValueFrom(
        this.loading.cover(
          '正在生成订单...',
          defer(() => this.load()),
        ),
      );
    } catch (error) {
      this.logger.warn('queryOrderDetail', error);
      return undefined;
    }
  }

  /** Whatever isn't paid for sure is told by the order itself. */
  private async leadOn(ending?: OrderPayEnding, payMode?: PayMode): Promise<void> {
    if (ending?.how === 'personal') {
      const { success, status, transactionId } = ending;
      return this.showResult({ success, status, transactionId });
    }
    if (ending?.how === 'credit') return this.showResult({ success: true });
    if (ending?.how === 'settled') {
      const status = payMode === PayMode.Personally ? PaymentResultStatus.SUCCESS : undefined;
      return this.showResult({ success: true, status });
    }
    if (ending?.how !== 'refused' || !isRefusal(ending.error)) return this.openOrder();
    await this.alert.showAlertWithSingleButton({
      message: escapeHtml(ending.error.message),
      okText: '返回',
      closed: () => void this.openOrder(),
    });
  }

  private showResult(
    result: Pick<FlightOperationResult, 'success' | 'status' | 'transactionId'>,
  ): Promise<void> {
    return this.results.show('pay-result', { orderId: this.orderId, ...result });
  }
}
