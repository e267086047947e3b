import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { NewOrderPayment } from '@app/booking/new-order-payment';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { HotelOrderActionText } from '@app/core/constants/orders';
import { ToastService } from '@app/core/feedback/toast.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { Analytics } from '@app/core/reporting/analytics';
import { RouterService } from '@app/core/navigation/router.service';
import type { OrderPayResult, PayableOrder } from '@app/payment/order-payment';
import { payableOf } from '../../orders/order-detail/order-rules';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';

@Injectable() // provided by the page
export class NewHotelOrderPayment extends NewOrderPayment {
  private readonly centre = inject(OrderCentreService);
  private readonly router = inject(RouterService);
  private readonly http = inject(HotelOrderQueryHttpService);
  private readonly toast = inject(ToastService);
  protected readonly bizType = 'Hotel';

  protected loadPayable(orderId: string, options: RequestOptions): Observable<PayableOrder> {
    return this.http.getDetail(orderId, undefined, undefined, options).pipe(map(payableOf));
  }

  override payNewOrder(orderId: string, isPageActive: () => boolean): Promise<OrderPayResult | undefined> {
    Analytics.trackEvent('HotelPlaceOrder');
    return super.payNewOrder(orderId, isPageActive);
  }

  /** Opens a result page if the order is paid, else the order detail page. */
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
    const hasOpened = await this.centre.openOrder('hotel-detail', orderId);
    // If the user's own payment succeeds, this method opens the result page and returns before this line. So
    // here it has failed, or the user has cancelled it. The pay sheet has closed without a message.
    if (result?.kind === 'personal') void this.toast.showToast('支付未完成');
    return hasOpened;
  }
}
