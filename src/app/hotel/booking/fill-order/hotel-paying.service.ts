import { Injectable, inject } from '@angular/core';
import { NewOrderPayment } from '@app/booking/new-order-payment';
import type { NewOrderPaymentSteps } from '@app/booking/place-order.service';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { HotelOrderActionText } from '@app/core/constants/orders';
import { ToastService } from '@app/core/feedback/toast.service';
import { Analytics } from '@app/core/reporting/analytics';
import { RouterService } from '@app/core/navigation/router.service';
import type { OrderPayResult } from '@app/payment/order-payment';
import { payableOf } from '../../orders/order-detail/order-rules';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';

/** Starts the payment of a new order and opens the page for its result. */
@Injectable() // provided by the page
export class HotelPayingService implements NewOrderPaymentSteps {
  private readonly centre = inject(OrderCentreService);
  private readonly router = inject(RouterService);
  private readonly http = inject(HotelOrderQueryHttpService);
  private readonly toast = inject(ToastService);
  private readonly payment = new NewOrderPayment(
    'Hotel',
    (orderId, options) => this.http.getDetail(orderId, undefined, undefined, options),
    payableOf,
  );

  pay(orderId: string, isPageActive: () => boolean): Promise<OrderPayResult | undefined> {
    Analytics.trackEvent('HotelPlaceOrder');
    return this.payment.pay(orderId, isPageActive);
  }

  /** Opens the result page if the payment succeeded, else the order itself. */
  async openPaymentResult(orderId: string, result: OrderPayResult | undefined): Promise<boolean> {
    if (result?.kind === 'personal' && result.success) {
      const { transactionId, status } = result;
      return this.router.push('pay-result', {
        queryParams: { orderId, transactionId, isFromDetailPage: false, status },
      });
    } else if (result?.kind === 'credit' || result?.kind === 'settled') {
      const queryParams = { orderId, type: HotelOrderActionText.pay };
      return this.router.navigateForward('success', true, { queryParams });
    }
    await this.router.backToHome();
    const hasCome = await this.centre.openOrder('hotel-detail', orderId);
    // WeChat closes its pay sheet without a message when a payment fails or is cancelled.
    if (result?.kind === 'personal') void this.toast.showToast('支付失败，请重试');
    return hasCome;
  }
}
