/*
 * Supplies what the shared `NewOrderPayment` flow needs for international hotel orders: the
 * business type, the payable data of an order, the retry question and the page to open afterwards.
 * The order is fetched by its id and converted with `payableOf`. When payment ends,
 * `openPaymentResult` picks between the result page and the order detail.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { NewOrderPayment } from '@app/booking/new-order-payment';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { AlertService } from '@app/core/feedback/alert.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { RouterService } from '@app/core/navigation/router.service';
import { IntHotelOrderQueryHttpService } from '../../int-hotel-order-query-http.service';
import type { OrderPayResult, PayableOrder } from '@app/payment/order-payment';
import { payableOf } from '../../orders/order-detail/order-rules';
import { payResultParams } from '../pay-result/pay-result-params';

@Injectable() // provided by the page
export class NewIntHotelOrderPayment extends NewOrderPayment {
  private readonly http = inject(IntHotelOrderQueryHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  protected readonly bizType = 'IntHotel';

  protected loadPayable(orderId: string, options: RequestOptions): Observable<PayableOrder> {
    // `options` goes on to the HTTP call, so the caller's request settings apply to this query as
    // well.
    return this.http.getDetail(orderId, undefined, undefined, options).pipe(map(payableOf));
  }

  /** If the user closed the pay sheet without paying, opens the order instead of the result page. */
  async openPaymentResult(orderId: string, result: OrderPayResult | undefined): Promise<boolean> {
    // A missing value here means that there is no result to show, which leads to the order detail.
    const queryParams = payResultParams(orderId, result, false);
    return queryParams
      ? this.router.push('pay-result', { queryParams })
      : this.centre.openOrder('inthotel-detail', orderId);
  }

  protected override askForRetry(): Promise<boolean> {
    // The promise settles once: 重试 answers true, and the false from `closed` counts only if no
    // answer came before it.
    return new Promise(answer => {
      void this.alert.showAlertWithCustomOptions({
        message: '获取支付方式失败，请重试!',
        noText: '查看订单',
        okText: '重试',
        okCallback: () => answer(true),
        backdropDismiss: false,
        closed: () => answer(false),
      });
    });
  }
}
