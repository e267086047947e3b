import type { Observable } from 'rxjs';
import type { ProductType } from '@app/core/constants';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { getLogger } from '@app/core/logging/logger';
import { isSettled } from '@app/payment/pay-result';
import { OrderPayment, type OrderPayResult, type PayableOrder } from '@app/payment/order-payment';

/** Pays an order right after it was placed. Each product has a subclass for its orders and pages. */
export abstract class NewOrderPayment {
  private readonly logger = getLogger('NewOrderPayment');
  private orderId = '';
  private readonly payment = new OrderPayment(
    options => this.loadPayable(this.orderId, options),
    ({ canBePaid }) => canBePaid,
  );

  protected abstract readonly bizType: ProductType;
  protected abstract loadPayable(orderId: string, options?: RequestOptions): Observable<PayableOrder>;
  /** Opens the page after the payment: its result, or the order. Returns false if the page didn't open. */
  abstract openPaymentResult(orderId: string, result: OrderPayResult | undefined): Promise<boolean>;

  /** Called if the order didn't load. Returns true to load it again, or false to give up the payment. */
  protected async askForRetry(): Promise<boolean> {
    return false;
  }

  /** Loads the new order and pays it. Undefined if it didn't load or the user left the page. */
  async payNewOrder(orderId: string, isPageActive: () => boolean): Promise<OrderPayResult | undefined> {
    this.orderId = orderId;
    let order = await this.load(isPageActive);
    while (!order && isPageActive() && (await this.askForRetry()) && isPageActive())
      order = await this.load(isPageActive);
    if (!order || !isPageActive()) return undefined;
    // The order can't be paid now, for example because it still needs an authorisation.
    if (!order.canBePaid) return { kind: isSettled(order) ? 'settled' : 'closed' };
    const { payMode, paymentAmount: price } = order;
    return this.payment.pay({ payMode, price, orderId, bizType: this.bizType });
  }

  /**
   * Loads the new order every second until it can be paid, for up to 5 seconds. If it doesn't load, its detail
   * page opens next and shows the error.
   */
  private async load(isPageActive: () => boolean): Promise<PayableOrder | undefined> {
    try {
      return await this.payment.poll('正在获取订单信息', order => !order.canBePaidSoon || !isPageActive());
    } catch (error) {
      this.logger.warn('getDetail', error);
      return undefined;
    }
  }
}
