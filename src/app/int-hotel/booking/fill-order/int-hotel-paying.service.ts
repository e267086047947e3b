import { Injectable, inject } from '@angular/core';
import { NewOrderPayment } from '@app/booking/new-order-payment';
import type { NewOrderWays } from '@app/booking/order-placing.service';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { RouterService } from '@app/core/navigation/router.service';
import { IntHotelOrderQueryHttpService } from '../../int-hotel-order-query-http.service';
import type { OrderPayEnding } from '@app/payment/order-payment';
import { payableOf } from '../../orders/order-detail/order-rules';
import { payResultParams } from '../pay-result/pay-result-params';

/** Leads from a new order to its payment, and on from there. */
@Injectable() // provided by the page
export class IntHotelPayingService implements NewOrderWays {
  private readonly http = inject(IntHotelOrderQueryHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly payment = new NewOrderPayment(
    'IntHotel',
    (orderId, options) => this.http.getDetail(orderId, undefined, undefined, options),
    payableOf,
    () => this.askForRetry(),
  );

  pay(orderId: string, isHere: () => boolean): Promise<OrderPayEnding | undefined> {
    return this.payment.pay(orderId, isHere);
  }

  /** Whatever the sheet can't tell is told by the order itself. */
  async leadOn(orderId: string, ending: OrderPayEnding | undefined): Promise<boolean> {
    const queryParams = payResultParams(orderId, ending, false);
    return queryParams
      ? this.router.push('pay-result', { queryParams })
      : this.centre.openOrder('inthotel-detail', orderId);
  }

  private askForRetry(): Promise<boolean> {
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
