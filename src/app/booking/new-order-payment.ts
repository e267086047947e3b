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

/** Pays a new order, with the payment mode and the amount that the order itself has. Needs `inject`. */
export class NewOrderPayment<Order> {
  private readonly logger = getLogger('NewOrderPayment');
  private readonly loading = inject(LoadingService);
  private orderId = '';
  private readonly payment: OrderPayment<PayableOrder>;

  constructor(
    private readonly bizType: ProductType,
    private readonly getDetail: (orderId: string, options?: RequestOptions) => Observable<Order>,
    private readonly payableOf: (order: Order) => PayableOrder,
    /** Asks the user whether to load the order again. Without it, a failure ends the payment. */
    private readonly askForRetry?: () => Promise<boolean>,
  ) {
    this.payment = new OrderPayment(
      // No error popup: the order's page, which opens next, shows its state.
      () => this.getDetail(this.orderId, skipErrorPopup()).pipe(map(payableOf)),
      ({ canBePaid }) => canBePaid,
    );
  }

  /** Undefined if the order didn't load or the user has left. */
  async pay(orderId: string, isPageActive: () => boolean): Promise<OrderPayResult | undefined> {
    this.orderId = orderId;
    let order = await this.load(isPageActive);
    while (!order && isPageActive() && (await this.askForRetry?.()) && isPageActive())
      order = await this.load(isPageActive);
    if (!order || !isPageActive()) return undefined;
    // For example, the order may have to be authorised before it can be paid.
    if (!order.canBePaid) return { kind: isSettled(order) ? 'settled' : 'closed' };
    const { payMode, paymentAmount: price } = order;
    return this.payment.pay({ payMode, price, orderId, bizType: this.bizType });
  }

  /** Loads the order again for up to 5 seconds: it may become payable a moment after it was placed. */
  private async load(isPageActive: () => boolean): Promise<PayableOrder | undefined> {
    const end = Date.now() + patience;
    // No error popup: the order's page opens next and shows more.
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
