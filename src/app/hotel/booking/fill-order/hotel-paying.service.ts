import { Injectable, inject } from '@angular/core';
import { NewOrderPayment } from '@app/booking/new-order-payment';
import type { NewOrderWays } from '@app/booking/order-placing.service';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { HotelOrderActionText } from '@app/core/constants/orders';
import { ToastService } from '@app/core/feedback/toast.service';
import { Analytics } from '@app/core/reporting/analytics';
import { RouterService } from '@app/core/navigation/router.service';
import type { OrderPayEnding } from '@app/payment/order-payment';
import { payableOf } from '../../orders/order-detail/order-rules';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';

/** Leads from a new order to its payment, and on from there. */
@Injectable() // provided by the page
export class HotelPayingService implements NewOrderWays {
  private readonly centre = inject(OrderCentreService);
  private readonly router = inject(RouterService);
  private readonly http = inject(HotelOrderQueryHttpService);
  private readonly toast = inject(ToastService);
  private readonly payment = new NewOrderPayment(
    'Hotel',
    (orderId, options) => this.http.getDetail(orderId, undefined, undefined, options),
    payableOf,
  );

  pay(orderId: string, isHere: () => boolean): Promise<OrderPayEnding | undefined> {
    Analytics.trackEvent('HotelPlaceOrder');
    return this.payment.pay(orderId, isHere);
  }

  /** Whatever isn't paid for sure is told by the order itself. */
  async leadOn(orderId: string, ending: OrderPayEnding | undefined): Promise<boolean> {
    if (ending?.how === 'personal' && ending.success) {
      const { transactionId, status } = ending;
      return this.router.push('pay-result', {
        queryParams: { orderId, transactionId, isFromDetailPage: false, status },
      });
    } else if (ending?.how === 'credit' || ending?.how === 'settled') {
      const queryParams = { orderId, type: HotelOrderActionText.pay };
      return this.router.navigateForward('success', true, { queryParams });
    }
    await this.router.backToHome();
    const hasCome = await this.centre.openOrder('hotel-detail', orderId);
    // WeChat has said no, or was left: its sheet closes without a word.
    if (ending?.how === 'personal') void this.toast.showToast('支付失败，请重试');
    return hasCome;
  }
}
