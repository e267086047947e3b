/*
 * Adds paying to the state of an order's detail page. `payOrder()` takes the order that the page
 * shows, hands its payment data to `OrderPayment`, and turns the result into a result page or a
 * message. `OrderPayment` gets a callback that loads the order again, which also puts the fresh
 * order on the page. A result ends in a refresh, unless the result page has opened.
 */
import { inject } from '@angular/core';
import { map, tap } from 'rxjs';
import { PaymentResultStatus, type ProductType } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { OrderPayment, type PayableOrder } from '@app/payment/order-payment';
import { paymentOutcome, unknownPaymentText } from '@app/payment/outcome/outcome';
import type { PayResult } from '@app/payment/pay-result';
import { type OrderRules, OrderPageState } from './order-page-state';

interface PayableOrderRules<Order> extends OrderRules<Order> {
  bizType: ProductType;
  payableOf: (order: Order) => PayableOrder;
  /** Opens the page of the payment result; returns false if it didn't open. */
  openPaymentResult: (
    result: Extract<PayResult, { kind: 'credit' | 'personal' }>,
    orderId: string,
  ) => Promise<boolean>;
}

const { SUCCESS } = PaymentResultStatus;

/** State of a detail page with a pay button. Products with a separate pay page use `OrderPageState`. */
export class PayableOrderPageState<Order> extends OrderPageState<Order> {
  private readonly alert = inject(AlertService);
  private readonly payment = new OrderPayment(
    options =>
      this.payRules.getOrder(this.orderId, options).pipe(
        tap(order => this.record.show(order)),
        map(order => this.payRules.payableOf(order)),
      ),
    ({ canBePaid }) => canBePaid,
  );

  constructor(private readonly payRules: PayableOrderRules<Order>) {
    super(payRules);
  }

  async payOrder(): Promise<void> {
    const order = this.record.value();
    if (!order) return;
    const { orderId } = this;
    const { payMode, paymentAmount: price } = this.payRules.payableOf(order);
    const { bizType } = this.payRules;
    const result = await this.run(() => this.payment.pay({ orderId, payMode, price, bizType }));
    if (!result) return;
    // Comes before the check below, so that the result is kept even if the user has left the page
    // during the payment.
    this.unconfirmedOrders.savePayment(orderId, result);
    if (!this.isPageActive()) return this.refresh.refresh();
    switch (result.kind) {
      case 'personal':
      case 'credit': {
        // If the result page doesn't open, a toast tells the outcome here, and the refresh at the
        // end still runs.
        if (await this.loading.coverNavigation(() => this.payRules.openPaymentResult(result, orderId), true))
          return;
        // A credit result counts as a success, while a personal payment brings its own status.
        const { message } = paymentOutcome(result.kind === 'credit' ? SUCCESS : result.status);
        void this.toast.showToast(message);
        break;
      }
      case 'unsure':
        void this.alert.showMessageAlert(unknownPaymentText);
        break;
      case 'settled':
        void this.toast.showToast('订单已支付');
    }
    this.refresh.refresh();
  }
}
