/*
 * Joins the gateway requests, the shared page state and a clock for one order page. Loading an
 * order also passes through the clock, and the clock's time then decides how many seconds remain
 * to pay and whether a refund is possible. When the countdown ends, the page state is told.
 */
import { Injectable, computed, inject } from '@angular/core';
import { PayableOrderPageState } from '@app/booking/payable-order-page-state';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { ServerClock } from '@app/payment/server-clock';
import { payResultParams } from '../../booking/pay-result/pay-result-params';
import { IntHotelOrderHttpService } from '../../int-hotel-order-http.service';
import { IntHotelOrderQueryHttpService } from '../../int-hotel-order-query-http.service';
import type { IntHotelOrder } from '../../order-records';
import { canBeReturned, payableOf, restSecondsOf } from './order-rules';

/** The order, actions and payment countdown of the opened order detail page. */
@Injectable() // provided by the page
export class IntHotelOrderDetailService {
  private readonly http = inject(IntHotelOrderHttpService);
  private readonly query = inject(IntHotelOrderQueryHttpService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  private readonly clock = new ServerClock();

  readonly orderPage = new PayableOrderPageState<IntHotelOrder>({
    bizType: 'IntHotel',
    // The two undefined arguments only fill the places before the options, which the page state
    // supplies.
    getOrder: (orderId, options) =>
      this.clock.syncWhileLoading(this.query.getDetail(orderId, undefined, undefined, options)),
    payableOf,
    statusOf: ({ status }) => status,
    cancelOrder: orderId => this.http.cancelOrder(orderId),
    modifyInvoice: invoice => this.http.modifyInvoice(invoice),
    openPaymentResult: (result, orderId) =>
      this.router.push('pay-result', { queryParams: payResultParams(orderId, result, true) }),
  });
  /**
   * Fields are set from top to bottom, so this line must stay below orderPage.
   */
  readonly order = this.orderPage.record.value;

  readonly restSeconds = this.clock.countDown(
    now => {
      // An order that is missing or can't be paid has 0 seconds left, whatever its times say.
      const order = this.order();
      return order?.operation?.canBePaid ? restSecondsOf(order, now) : 0;
    },
    () => this.orderPage.timeUp(),
  );
  readonly canBeReturned = computed(() => {
    const order = this.order();
    return !!order && canBeReturned(order, this.clock.now());
  });

  cancelOrder(): void {
    // The "no" button is the one that cancels the order, and the "ok" button keeps it.
    // confirmedCancel runs when the dialog is built, and what it returns is called on that button.
    void this.alert.showAlertWithCustomOptions({
      title: '确认取消？',
      message: '该价格房型紧张，重新预订可能会上涨哦',
      noText: '取消订单',
      okText: '暂不取消',
      noCallback: this.orderPage.confirmedCancel(() => void this.toast.showToast('取消成功')),
    });
  }
}
