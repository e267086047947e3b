/*
 * Runs the buttons of the order page on the order held by OrderDetailService. Paying, returning
 * and changing first pass unlockedOrder, which stops them while customer service has the order.
 * What the next page needs is put into PageDataService under a key, and open navigates only after
 * that. Cancelling opens no page: it asks for confirmation and leaves the request to the order
 * page state.
 */
import { Injectable, inject } from '@angular/core';
import { OrderOperation } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { loadSilently } from '@app/core/http/load-silently';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type {
  FlightOrderDetail,
  FlightPayPageData,
  SelectRouteParams,
  SelectSeatParams,
} from '../../shared/order-records';
import { prepareOperationParams } from '../after-sales/operation-params';
import { OrderDetailService } from './order-detail.service';

/** The actions of the buttons on an order page. Each stores the data for the next page and opens it. */
@Injectable()
export class OrderOperationsService {
  private readonly state = inject(OrderDetailService);
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  /**
   * Only shows the question. The request belongs to the callback that confirmedCancel returns for
   * the OK button, and the toast is handed to it for the success.
   */
  cancelOrder(): void {
    void this.alert.showAlertWithCustomOptions({
      message: '取消订单后，下次预订价格将发生变动，是否确定取消',
      noText: '再看看',
      okText: '确定',
      okCallback: this.state.orderPage.confirmedCancel(() => void this.toast.showToast('成功取消订单。')),
    });
  }

  payOrder(): void {
    const order = this.unlockedOrder();
    if (!order) return;
    const data: FlightPayPageData = { orderId: order.id, from: 'detail' };
    this.open(this.urlsAndKeys.payKey, data, 'pay');
  }

  returnOrder(): void {
    this.startAfterSales(OrderOperation.returnOrder);
  }

  changeOrder(): void {
    this.startAfterSales(OrderOperation.changeOrder);
  }

  netCheckin(): void {
    const order = this.state.order();
    const netCheckInData = this.state.checkIn();
    // Without a loaded check-in status there is nothing to choose a seat from, so the tap does
    // nothing.
    if (!order || !netCheckInData) return;
    const data: SelectSeatParams = { netCheckInData, order };
    this.open(this.urlsAndKeys.operationKeys.selectSeat, data, 'select-seat');
  }

  /**
   * The push waits until the data is stored, because the next page reads it under the same key. If
   * storing fails, the page doesn't change.
   */
  open(key: string, data: unknown, path: string): void {
    this.pageData.set(key, data).subscribe(() => void this.router.push(path));
  }

  private startAfterSales(operation: OrderOperation): void {
    const order = this.unlockedOrder();
    if (!order) return;
    const keys = this.urlsAndKeys.operationKeys;
    // A one-way order has only the route with index 0, so the page for choosing routes is skipped
    // and the passengers come next.
    if (order.routeType === 'OneWay') {
      this.open(keys.selectPassenger, prepareOperationParams(operation, order, [0]), 'select-passenger');
      return;
    }
    // Several routes can be refunded in one go, but only one can be changed at a time. The fee
    // label follows the same choice.
    const isRefund = operation === OrderOperation.returnOrder;
    const data: SelectRouteParams = {
      operation,
      order,
      isRoundTrip: order.routeType === 'RoundTrip',
      canMultiSelect: isRefund,
      title: '选择行程',
      text: isRefund ? '退票费' : '改签费',
    };
    this.open(keys.selectRoute, data, 'select-route');
  }

  /**
   * Returns the order. If customer service is working on it, shows an alert, and loads the order again for the
   * next tap.
   */
  private unlockedOrder(): FlightOrderDetail | undefined {
    // An order that isn't loaded yet is treated like a locked one: alert, reload, and undefined,
    // on which the callers stop.
    const order = this.state.order();
    if (order && order.modifyStatus !== 'WaitReview') return order;
    void this.alert.showMessageAlert('客服正在处理您的订单，请稍后再试。');
    loadSilently(() => this.state.record.load());
    return undefined;
  }
}
