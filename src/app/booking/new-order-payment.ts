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

  /**
   * Loads the new order and opens the pay sheet, unless the order is already paid. Undefined if the order didn't
   * load or the user left the page.
   */
  async payNewOrder(orderId: string, isPageActive: () => boolean): Promise<OrderPayResult | undefined> {
    this.orderId = orderId;
    let order = await this.load();
    while (!order && isPageActive() && (await this.askForRetry()) && isPageActive())
      order = await this.load();
    if (!order || !isPageActive()) return undefined;
    if (isSettled(order)) return { kind: 'settled' };
    const { payMode, paymentAmount: price } = order;
    return this.payment.pay({ payMode, price, orderId, bizType: this.bizType });
  }

  /** Returns undefined if the order doesn't load. Its detail page opens next, and shows the error. */
  private async load(): Promise<PayableOrder | undefined> {
    try {
      return await this.payment.load('正在获取订单信息');
    } catch (error) {
      this.logger.warn('getDetail', error);
      return undefined;
    }
  }
}
