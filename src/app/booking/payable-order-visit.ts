import { map, tap } from 'rxjs';
import type { ProductType } from '@app/core/constants';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { OrderPayment, type PayableOrder } from '@app/payment/order-payment';
import type { PayEnding } from '@app/payment/pay-ending';
import { type OrderRules, OrderVisit } from './order-visit';

interface PayableOrderRules<Order> extends OrderRules<Order> {
  bizType: ProductType;
  payableOf: (order: Order) => PayableOrder;
  /** Leads to the page that tells of a payment. */
  showPaid: (ending: Extract<PayEnding, { how: 'credit' | 'personal' }>, orderId: string) => void;
}

/** An order that is paid on its own page. Where a page of its own does that, `OrderVisit` is enough. */
export class PayableOrderVisit<Order> extends OrderVisit<Order> {
  private readonly payment = new OrderPayment(
    () =>
      // The end of the payment says it, too, when the order doesn't tell.
      this.payRules.getOrder(this.orderId, withOwnWords()).pipe(
        tap(order => this.record.show(order)),
        map(order => this.payRules.payableOf(order)),
      ),
    ({ canBePaid }) => canBePaid,
  );

  constructor(private readonly payRules: PayableOrderRules<Order>) {
    super(payRules);
  }

  async pay(): Promise<void> {
    const order = this.record.value();
    if (!order) return;
    const { orderId } = this;
    const { payMode, paymentAmount: price } = this.payRules.payableOf(order);
    const { bizType } = this.payRules;
    const ending = await this.run(() => this.payment.pay({ orderId, payMode, price, bizType }));
    if (!ending) return;
    if (!this.isHere()) return this.refresh.refresh();
    switch (ending.how) {
      case 'personal':
      case 'credit':
        return this.payRules.showPaid(ending, orderId);
      case 'unsure':
        void this.toast.showToast('未收到支付结果，请稍后刷新订单查看');
        break;
      case 'settled':
        void this.toast.showToast('订单已支付');
    }
    this.refresh.refresh();
  }
}
