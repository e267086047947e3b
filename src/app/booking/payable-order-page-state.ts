import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { EMPTY, type Observable, catchError, defer, filter, map, repeat, switchMap, tap, timer } from 'rxjs';
import { PaymentResultStatus, type ProductType } from '@app/core/constants';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { OrderPayment, type PayableOrder } from '@app/payment/order-payment';
import { paymentOutcome } from '@app/payment/outcome/outcome';
import type { PayResult } from '@app/payment/pay-result';
import { type OrderRules, OrderPageState } from './order-page-state';

interface PayableOrderRules<Order> extends OrderRules<Order> {
  bizType: ProductType;
  payableOf: (order: Order) => PayableOrder;
  /** Leads to the page that tells of a payment, and answers whether it has come. */
  showPaid: (
    result: Extract<PayResult, { kind: 'credit' | 'personal' }>,
    orderId: string,
  ) => Promise<boolean>;
}

const { SUCCESS } = PaymentResultStatus;

const firstPause = 2000;
const longestPause = 60_000;

/** An order that is paid on its own page. Where a page of its own does that, `OrderPageState` is enough. */
export class PayableOrderPageState<Order> extends OrderPageState<Order> {
  /** Before an order whose payment is about to open is asked again. */
  private pause = firstPause;
  private readonly payment = new OrderPayment(
    () =>
      // The end of the payment says it, too, when the order doesn't tell.
      this.payRules.getOrder(this.orderId, skipErrorPopup()).pipe(
        tap(order => this.record.show(order)),
        map(order => this.payRules.payableOf(order)),
      ),
    ({ canBePaid }) => canBePaid,
  );

  constructor(private readonly payRules: PayableOrderRules<Order>) {
    super(payRules);
    toObservable(this.record.value)
      .pipe(
        switchMap(order => (order && payRules.payableOf(order).canBePaidSoon ? this.askAgain() : EMPTY)),
        // What was asked for later knows more.
        filter(() => this.record.complete()),
        takeUntilDestroyed(),
      )
      .subscribe(order => this.record.show(order));
  }

  override willEnter(): void {
    this.pause = firstPause;
    super.willEnter();
  }

  /** Less and less often, and only while somebody looks at the order. */
  private askAgain(): Observable<Order> {
    return defer(() => timer(this.pause)).pipe(
      tap(() => (this.pause = Math.min(2 * this.pause, longestPause))),
      filter(() => this.isPageActive()),
      switchMap(() => this.payRules.getOrder(this.orderId, skipErrorPopup())),
      // One that gets lost is followed by the next.
      catchError(() => EMPTY),
      repeat(),
    );
  }

  async payOrder(): Promise<void> {
    const order = this.record.value();
    if (!order) return;
    const { orderId } = this;
    const { payMode, paymentAmount: price } = this.payRules.payableOf(order);
    const { bizType } = this.payRules;
    const result = await this.run(() => this.payment.pay({ orderId, payMode, price, bizType }));
    if (!result) return;
    if (!this.isPageActive()) return this.refresh.refresh();
    switch (result.kind) {
      case 'personal':
      case 'credit': {
        if (await this.loading.coverNavigation(() => this.payRules.showPaid(result, orderId), true)) return;
        const { message } = paymentOutcome(result.kind === 'credit' ? SUCCESS : result.status);
        void this.toast.showToast(message);
        break;
      }
      case 'unsure':
        void this.toast.showToast('未收到支付结果，请稍后刷新订单查看');
        break;
      case 'settled':
        void this.toast.showToast('订单已支付');
    }
    this.refresh.refresh();
  }
}
