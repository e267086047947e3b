import { inject } from '@angular/core';
import { EMPTY, type Observable, defer, firstValueFrom, last, map, repeat, takeWhile, timer } from 'rxjs';
import type { ProductType } from '@app/core/constants';
import { LoadingService } from '@app/core/feedback/loading.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { isSettled } from '@app/payment/pay-result';
import { OrderPayment, type OrderPayResult, type PayableOrder } from '@app/payment/order-payment';

const patience = 5000;

/** The payment of an order that was placed a moment ago, as the order itself wants to be paid. Needs `inject`. */
export class NewOrderPayment<Order> {
  private readonly logger = getLogger('NewOrderPayment');
  private readonly loading = inject(LoadingService);
  private orderId = '';
  private readonly payment: OrderPayment<PayableOrder>;

  constructor(
    private readonly bizType: ProductType,
    private readonly getDetail: (orderId: string, options?: RequestOptions) => Observable<Order>,
    private readonly payableOf: (order: Order) => PayableOrder,
    /** Whether the user wants a failed order asked for again; without it the payment ends. */
    private readonly askForRetry?: () => Promise<boolean>,
  ) {
    this.payment = new OrderPayment(
      // Whatever it doesn't tell is told by the page of the order.
      () => this.getDetail(this.orderId, skipErrorPopup()).pipe(map(payableOf)),
      ({ canBePaid }) => canBePaid,
    );
  }

  /** Nothing when the order doesn't load or the user has left: its own page then leads on. */
  async pay(orderId: string, isPageActive: () => boolean): Promise<OrderPayResult | undefined> {
    this.orderId = orderId;
    let order = await this.load(isPageActive);
    while (!order && isPageActive() && (await this.askForRetry?.()) && isPageActive())
      order = await this.load(isPageActive);
    if (!order || !isPageActive()) return undefined;
    // Somebody may have to authorise it first.
    if (!order.canBePaid) return { kind: isSettled(order) ? 'settled' : 'closed' };
    const { payMode, paymentAmount: price } = order;
    return this.payment.pay({ payMode, price, orderId, bizType: this.bizType });
  }

  /** The payment may open a moment after the order was placed. */
  private async load(isPageActive: () => boolean): Promise<PayableOrder | undefined> {
    const end = Date.now() + patience;
    // A failure needs no window: the page of the order says more.
    const order$ = defer(() => this.getDetail(this.orderId, skipErrorPopup())).pipe(
      map(this.payableOf),
      repeat({ delay: () => (Date.now() < end ? timer(1000) : EMPTY) }),
      takeWhile(order => !!order.canBePaidSoon && isPageActive(), true),
      last(),
    );
    try {
      return await firstValueFrom(this.loading.cover('正在获取订单信息', order$));
    } catch (error) {
      this.logger.warn('getDetail', error);
      return undefined;
    }
  }
}
