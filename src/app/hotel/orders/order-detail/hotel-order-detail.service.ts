/*
 * Loads the order of one detail page and carries out paying, cancelling and invoice changes
 * through `PayableOrderPageState`. Each loaded order is also stored in the app-wide
 * `HotelDetailService`, where the child pages find it. Those pages can request a reload through
 * the same service.
 */
import { Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { tap } from 'rxjs';
import { PayableOrderPageState } from '@app/booking/payable-order-page-state';
import { HotelOrderActionText } from '@app/core/constants/orders';
import { AlertService } from '@app/core/feedback/alert.service';
import { RouterService } from '@app/core/navigation/router.service';
import { HotelOrderHttpService } from '../../hotel-order-http.service';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';
import type { HotelOrder } from '../../order-records';
import { HotelDetailService } from '../hotel-detail.service';
import { allowedActionsOf, payableOf } from './order-rules';

/** The order and actions of the opened order detail page. */
@Injectable() // provided by the page
export class HotelOrderDetailService {
  private readonly http = inject(HotelOrderHttpService);
  private readonly query = inject(HotelOrderQueryHttpService);
  private readonly orders = inject(HotelDetailService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);

  readonly orderPage = new PayableOrderPageState<HotelOrder>({
    bizType: 'Hotel',
    // `tap` runs before the order is passed on, so the child pages' copy is in place by the time
    // this page shows it.
    getOrder: (orderId, options) =>
      this.query
        .getDetail(orderId, undefined, undefined, options)
        .pipe(tap(order => this.orders.keep(order))),
    payableOf,
    statusOf: ({ status }) => status,
    cancelOrder: orderId => this.http.cancelOrder(orderId),
    modifyInvoice: invoice => this.http.modifyInvoice(invoice),
    // A credit repayment has no transaction to look up and goes straight to the success page.
    // Other results go to the payment result page with their transaction and status.
    openPaymentResult: (result, orderId) => {
      if (result.kind === 'credit') return this.showSuccess(HotelOrderActionText.repay);
      const { transactionId, status } = result;
      const queryParams = { orderId, transactionId, isFromDetailPage: true, status };
      return this.router.push('pay-result', { queryParams });
    },
  });
  /**
   * Must stay below `orderPage`, since fields are initialised from top to bottom.
   */
  readonly order = this.orderPage.record.value;
  /**
   * Passes a missing order through, so readers have to handle an empty value.
   */
  readonly flags = computed(() => {
    const order = this.order();
    return order && allowedActionsOf(order);
  });

  /**
   * `takeUntilDestroyed` without an argument works only in an injection context such as this
   * constructor. It ends the subscription with the page; otherwise the app-wide subject would keep
   * this service alive and go on reloading its order.
   */
  constructor() {
    this.orders
      .getRefresh(this.orderPage.orderId)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.orderPage.record.load());
  }

  /**
   * Nothing is cancelled until the user confirms. `okCallback` receives the function that
   * `confirmedCancel` returns, and that one in turn gets the step that opens the result page.
   */
  cancelOrder(): void {
    void this.alert.showAlertWithCustomOptions({
      message: '您的订单正在确认中，可能取消失败是否继续？',
      noText: '放弃',
      okText: '继续取消',
      okCallback: this.orderPage.confirmedCancel(() => this.showSuccess(HotelOrderActionText.cancel)),
    });
  }

  /** Opens the result page. When the user comes back from there, the detail page reloads the order. */
  private showSuccess(type: HotelOrderActionText): Promise<boolean> {
    return this.router.push('success', { queryParams: { orderId: this.orderPage.orderId, type } });
  }
}
