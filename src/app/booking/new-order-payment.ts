import { inject } from '@angular/core';
import { EMPTY, type Observable, defer, firstValueFrom, last, repeat, takeWhile, timer } from 'rxjs';
import type { ProductType } from '@app/core/constants';
import { LoadingService } from '@app/core/feedback/loading.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { isSettled } from '@app/payment/pay-result';
import { OrderPayment, type OrderPayResult, type PayableOrder } from '@app/payment/order-payment';

const maxWaitMs = 5000;

/** Pays an order right after it was placed. Each product has a subclass for its orders and pages. */
export abstract class NewOrderPayment {
  private readonly logger = getLogger('NewOrderPayment');
  private readonly loading = inject(LoadingService);
  private orderId = '';
  private readonly payment = new OrderPayment(
    () => this.loadPayable(this.orderId, skipErrorPopup()),
    ({ canBePaid }) => canBePaid,
  );

  protected abstract readonly bizType: ProductType;
  protected abstract loadPayable(orderId: string, options: RequestOptions): Observable<PayableOrder>;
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

  /** Loads the new order every second until it can be paid, for up to 5 seconds. */
  private async load(isPageActive: () => boolean): Promise<PayableOrder | undefined> {
    const end = Date.now() + maxWaitMs;
    // No error popup: if the order doesn't load, its detail page opens next and shows the error.
    const order$ = defer(() => this.loadPayable(this.orderId, skipErrorPopup())).pipe(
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
