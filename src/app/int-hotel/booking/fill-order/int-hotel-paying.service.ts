/*
 * Connects the shared payment flow of `NewOrderPayment` to international hotel orders. `pay` hands
 * over the order id and yields a result or `undefined`; `openPaymentResult` then turns that
 * outcome into a page. The flow gets its order details, their conversion and the retry question
 * through the functions passed to its constructor.
 */
import { Injectable, inject } from '@angular/core';
import { NewOrderPayment } from '@app/booking/new-order-payment';
import type { NewOrderPaymentSteps } from '@app/booking/place-order.service';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { RouterService } from '@app/core/navigation/router.service';
import { IntHotelOrderQueryHttpService } from '../../int-hotel-order-query-http.service';
import type { OrderPayResult } from '@app/payment/order-payment';
import { payableOf } from '../../orders/order-detail/order-rules';
import { payResultParams } from '../pay-result/pay-result-params';

/** Starts the payment of a new order and opens the page for its result. */
@Injectable() // provided by the page
export class IntHotelPayingService implements NewOrderPaymentSteps {
  private readonly http = inject(IntHotelOrderQueryHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  /**
   * The arrow functions read `this.http` and call `askForRetry` only when the payment flow needs
   * them, not while this field is initialised.
   */
  private readonly payment = new NewOrderPayment(
    'IntHotel',
    (orderId, options) => this.http.getDetail(orderId, undefined, undefined, options),
    payableOf,
    () => this.askForRetry(),
  );

  pay(orderId: string, isPageActive: () => boolean): Promise<OrderPayResult | undefined> {
    return this.payment.pay(orderId, isPageActive);
  }

  /** Opens the result page, or the order itself if the payment has no result to show. */
  async openPaymentResult(orderId: string, result: OrderPayResult | undefined): Promise<boolean> {
    // Without query parameters there is nothing for the result page to show, so the order detail
    // opens instead.
    const queryParams = payResultParams(orderId, result, false);
    return queryParams
      ? this.router.push('pay-result', { queryParams })
      : this.centre.openOrder('inthotel-detail', orderId);
  }

  private askForRetry(): Promise<boolean> {
    // Resolves to true for 重试 and to false if the alert closes in another way, such as with 查看订单,
    // which has no callback of its own. A promise keeps its first answer, so a `closed` call after
    // `okCallback` changes nothing.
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
