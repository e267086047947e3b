import { Injectable, inject } from '@angular/core';
import { NewOrderPayment } from '@app/booking/new-order-payment';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { RouterService } from '@app/core/navigation/router.service';
import { IntHotelOrderQueryHttpService } from '../../int-hotel-order-query-http.service';
import { payableOf } from '../../orders/order-detail/order-rules';
import { payResultParams } from '../pay-result/pay-result-params';

/** Leads from a new order to its payment, and on from there. */
@Injectable() // provided by the page
export class IntHotelPayingService {
  private readonly http = inject(IntHotelOrderQueryHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly payment = new NewOrderPayment(
    'IntHotel',
    (orderId, options) => this.http.getDetail(orderId, undefined, undefined, options),
    payableOf,
    () => this.waitForRetry(),
  );

  /** Whatever the sheet can't tell is told by the order itself. */
  async pay(orderId: string, isHere: () => boolean): Promise<void> {
    const ending = await this.payment.pay(orderId, isHere);
    if (!isHere()) return;
    const queryParams = payResultParams(orderId, ending, false);
    if (queryParams) await this.router.push('pay-result', { queryParams });
    else await this.centre.openOrder('inthotel-detail', orderId);
  }

  private waitForRetry(): Promise<void> {
    return new Promise(closed => {
      void this.alert.showAlertWithSingleButton({
        message: '获取支付方式失败，请重试!',
        okText: '重试',
        backdropDismiss: false,
        closed,
      });
    });
  }
}
