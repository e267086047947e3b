/*
 * Keeps one order together with its payment countdown and its cancel action. The loaded order sits
 * in the shared visit state, and a signal with the current time moves on once a second. The values
 * that depend on time are computed from these two, so they follow both a reload and a tick. When
 * the time to pay runs out, the tick asks the visit state to load again.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { interval } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StayOrderVisit } from '@app/hotel/orders/stay-order-visit';
import { OrderTimerService } from '@app/payment/order-timer.service';
import { payResultParams } from '../../booking/pay-result/pay-result-params';
import { IntHotelOrderHttpService } from '../../int-hotel-order-http.service';
import { IntHotelOrderQueryHttpService } from '../../int-hotel-order-query-http.service';
import type { IntHotelOrder } from '../../order-records';
import { canBeReturned, restSecondsOf } from './order-rules';

/** One visit of an order's page, with the time left to pay. */
@Injectable() // provided by the page
export class IntHotelOrderVisitService {
  private readonly http = inject(IntHotelOrderHttpService);
  private readonly query = inject(IntHotelOrderQueryHttpService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  readonly stay = new StayOrderVisit<IntHotelOrder>({
    bizType: 'IntHotel',
    getOrder: orderId => this.query.getDetail(orderId),
    canBePaid: order => !!order.operation?.canBePaid,
    cancelOrder: orderId => this.http.cancelOrder(orderId),
    modifyInvoice: invoice => this.http.modifyInvoice(invoice),
    showPaid: (ending, orderId) => {
      void this.router.push('pay-result', { queryParams: payResultParams(orderId, ending, true) });
    },
  });
  readonly order = this.stay.record.value;

  /**
   * Milliseconds to take off the phone's time: a lead of 5000 sets the countdown's clock 5 seconds
   * back. Until the lead is known it is 0, and the phone's time is used as it is.
   */
  private readonly clockLead = toSignal(inject(OrderTimerService).getClockLead(), { initialValue: 0 });
  private readonly now = signal(Date.now());
  readonly restSeconds = computed(() => {
    const order = this.order();
    return order?.operation?.canBePaid ? restSecondsOf(order, this.now() - this.clockLead()) : 0;
  });
  readonly canBeReturned = computed(() => {
    const order = this.order();
    return !!order && canBeReturned(order, this.now());
  });

  constructor() {
    // takeUntilDestroyed without an argument works only in an injection context such as this
    // constructor. It stops the timer when the service is destroyed with its page.
    interval(1000)
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        // Must be read before the time moves on. Only a tick that goes from, say, 1 second to 0
        // loads the order. On the next tick this is already false, so the load isn't repeated
        // every second.
        const wasOpen = this.restSeconds() > 0;
        this.now.set(Date.now());
        if (wasOpen && !this.restSeconds()) this.stay.loadInFront();
      });
  }

  cancelOrder(): void {
    void this.alert.showAlertWithCustomOptions({
      title: '确认取消？',
      message: '该价格房型紧张，重新预订可能会上涨哦',
      noText: '取消订单',
      okText: '暂不取消',
      noCallback: () =>
        void this.stay.cancel(() => {
          // This callback, handed to the visit's cancel, confirms the cancellation and loads the
          // order again, so that the page gets its new state.
          void this.toast.showToast('取消成功');
          this.stay.record.load();
        }),
    });
  }
}
