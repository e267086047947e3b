import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { HotelOrderActionText } from '@app/core/constants/orders';
import { LoadingService } from '@app/core/feedback/loading.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { OrderPayment, type OrderPayEnding } from '@app/payment/order-payment';
import { HotelOrderQueryHttpService } from '../hotel-order-query-http.service';
import type { HotelOrder } from '../order-records';

/** Leads from a new order to its payment, and on from there. */
@Injectable() // provided by the page
export class HotelPayingService {
  private readonly logger = getLogger('HotelFillOrderPage');
  private readonly http = inject(HotelOrderQueryHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(RouterService);
  private orderId = '';
  private readonly payment = new OrderPayment(
    () => this.http.getDetail(this.orderId),
    ({ status, paymentStatus }) => status === 'Submitted' && paymentStatus === 'UnPaid',
  );

  async pay(orderId: string, isHere: () => boolean): Promise<void> {
    this.orderId = orderId;
    const order = await this.load();
    if (!isHere()) return;
    const ending =
      order &&
      (await this.payment.pay({
        payMode: order.payMode,
        price: order.paymentAmount,
        orderId,
        bizType: 'Hotel',
      }));
    if (isHere()) await this.leadOn(ending);
  }

  private async load(): Promise<HotelOrder | undefined> {
    try {
      return await firstValueFrom(this.loading.cover('正在获取订单信息', this.http.getDetail(this.orderId)));
    } catch (error) {
      this.logger.warn('getDetail', error);
      return undefined;
    }
  }

  /** Whatever isn't paid for sure is told by the order itself. */
  private async leadOn(ending?: OrderPayEnding): Promise<void> {
    const { orderId } = this;
    if (ending?.how === 'personal' && ending.success) {
      const { transactionId, status } = ending;
      await this.router.push('pay-result', {
        queryParams: { orderId, transactionId, isFromDetailPage: false, status },
      });
    } else if (ending?.how === 'credit' || ending?.how === 'settled') {
      const queryParams = { orderId, type: HotelOrderActionText.pay };
      await this.router.navigateForward('success', true, { queryParams });
    } else {
      await this.router.backToHome();
      await this.centre.openOrder('hotel-detail', orderId);
    }
  }
}
