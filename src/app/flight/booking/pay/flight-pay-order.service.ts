/*
 * Turns the stored record of the pay page into a loaded order, and a tap on the pay button into a
 * payment and its outcome. The record gives the order's id, which all loads and navigation use;
 * `order` holds the latest version, whether it came from a load or from a check by `OrderPayment`.
 * A tap runs through `confirmAskOrder`, `startPayOrder` and the fare check inside the pay sheet,
 * and then ends in `end` or, if the fare wasn't confirmed, in `showPriceCheckResult`. A success is
 * written to the page data before the result page opens. Results that arrive after the user has
 * left the page are dropped.
 */
import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  type Observable,
  defer,
  delay,
  filter,
  firstValueFrom,
  map,
  shareReplay,
  switchMap,
  tap,
} from 'rxjs';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { FlightConfigService } from '@app/core/common/flight-config.service';
import { RefreshService } from '@app/core/common/refresh.service';
import { OrderOperation, PaymentResultStatus } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { isBusinessError } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { TelService } from '@app/core/common/tel.service';
import { isSameId } from '@app/core/navigation/same-id';
import { type OrderPayResult, OrderPayment } from '@app/payment/order-payment';
import { paymentOutcome } from '@app/payment/outcome/outcome';
import { isSettled } from '@app/payment/pay-result';
import { PerhapsPaidOrders } from '@app/payment/perhaps-paid-orders';
import { UnpaidOrderLeaveService } from '@app/payment/unpaid-order-leave.service';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { FlightOrderOperationHttpService } from '../../orders/flight-order-operation-http.service';
import { FlightOrderQueryHttpService } from '../../orders/flight-order-query-http.service';
import { FlightTimeChangedModalComponent } from '../confirmations/flight-time-changed-modal.component';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type { FlightOperationResult, FlightOrderDetail, FlightPayPageData } from '../../shared/order-records';
import { paymentStateOf } from '../../shared/payment-state';
import { FlightPayVariant } from './flight-pay-variant';
import { FlightPrepayValidationService, type PriceCheckResult } from './flight-prepay-validation.service';

/** Loads the order of the pay page, and carries out the payment when the user taps the pay button. */
@Injectable() // provided by the page
export class FlightPayOrderService {
  private readonly logger = getLogger('FlightPayOrderPage');
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly payVariant = inject(FlightPayVariant);
  private readonly query = inject(FlightOrderQueryHttpService);
  private readonly operation = inject(FlightOrderOperationHttpService);
  private readonly fareCheck = inject(FlightPrepayValidationService);
  private readonly realTicket = inject(FlightConfigService);
  private readonly pageLeave = inject(UnpaidOrderLeaveService);
  private readonly perhapsPaid = inject(PerhapsPaidOrders);
  private readonly pageData = inject(PageDataService);
  private readonly refresh = inject(RefreshService);
  private readonly unconfirmedOrders = inject(UnconfirmedOrdersService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly windows = inject(PopWindowService);
  private readonly tel = inject(TelService);

  /**
   * `defer` puts off the read until something first needs the record, and `shareReplay` then gives
   * the same record to later loads and navigation. Without a usable record nothing is emitted, so
   * no order is requested.
   */
  private readonly entry$ = defer(() => this.pageData.get<FlightPayPageData>(this.urlsAndKeys.payKey)).pipe(
    map(entry => (entry && this.isForUrl(entry) ? entry : undefined)),
    // Opens the home page if there is no order to pay. This happens if users switch their identity and then
    // return to the pay page through the browser history.
    tap(entry => entry || this.leaveForHome()),
    filter(entry => !!entry),
    tap(({ orderId }) => (this.orderId = orderId)),
    shareReplay(1),
  );
  /**
   * Only a load that starts while no order is shown waits for the configured delay; reloads use 0,
   * so that the user sees changes at once. The function reads `this.order` when it runs, not while
   * the field is being created. The written type is needed because the initializer refers to the
   * field itself.
   */
  readonly order: LoadedRecord<FlightOrderDetail> = new LoadedRecord(
    () => this.queryOrderDetail().pipe(delay(this.order.value() ? 0 : this.payVariant.firstShowDelayMs)),
    { onError: error => this.showLoadError(error) },
  );
  /**
   * False until an order has loaded, so a missing order counts as one that can't be paid.
   */
  readonly canBePaid = computed(() => !!this.order.value()?.flightOrderOperation.canBePaid);

  /**
   * `OrderPayment` gets a way to query the order's payment state and a test whether it can still
   * be paid. Each order it queries is also shown on the page, so the button and the details follow
   * its checks without another load.
   */
  private readonly payment = new OrderPayment(
    options =>
      this.queryOrderDetail(options).pipe(
        tap(order => this.order.show(order)),
        map(paymentStateOf),
      ),
    ({ canBePaid }) => !!canBePaid,
  );
  /** Known before the order has loaded. */
  private orderId = '';
  /**
   * Kept from the last personal payment, for the case that the order turns out to be paid only
   * later, when the user returns to the page.
   */
  private transactionId?: string;

  constructor() {
    // Uses the last order that was loaded or checked. If none arrived, the entry among the
    // unconfirmed orders stays as it is.
    inject(DestroyRef).onDestroy(() => {
      const order = this.order.value();
      if (order) this.unconfirmedOrders.markKnown(order.id, isSettled(paymentStateOf(order)));
    });
    // Returns before the first load are ignored, since that load brings the current state anyway.
    // `takeUntilDestroyed` without an argument needs an injection context, so this has to stay in
    // the constructor.
    this.payment
      .watchReturns(this.pageLeave.returned$.pipe(filter(() => !!this.order.value())))
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.processOrderPaid());
  }

  /**
   * Starts the payment after a tap on the pay button. On test systems that issue real tickets, the user has
   * to confirm first.
   */
  async confirmAskOrder(): Promise<void> {
    // Taps are ignored during a payment and before the order has loaded. Two calls in quick
    // succession can both pass here, as `isPaying` changes only once `pay` has been called.
    if (this.payment.isPaying() || !this.order.value()) return;
    if (!(await firstValueFrom(this.realTicket.shouldAlertRealTicket()))) return this.startPayOrder();
    await this.alert.showAlertWithCustomOptions({
      title: '警告!',
      message: '当前开启真是出票，确认支付吗?',
      okText: '支付',
      okCallback: () => void this.startPayOrder(),
    });
  }

  leaveConfirm(): boolean {
    const order = this.order.value();
    // A loaded order that can't be paid, an unknown result and a payment just made all count as
    // over. The last check uses `orderId`, not the order, so it already works while the order is
    // loading.
    const isOver =
      (!!order && !this.canBePaid()) ||
      this.payment.isResultUnknown() ||
      this.perhapsPaid.isJustPaid(this.orderId);
    // A running payment comes first, even if the order already looks closed. While the order is
    // still loading and nothing is known of a payment, the state is 'unpaid'.
    const state = this.payment.isPaying() ? 'paying' : isOver ? 'closed' : 'unpaid';
    return this.pageLeave.leaveConfirm(() => void this.enterOrderDetailPage(), state);
  }

  async enterOrderDetailPage(priceInvalid = false): Promise<void> {
    const { orderId, from } = await firstValueFrom(this.entry$);
    const orderUrl = this.urlsAndKeys.orderUrl(orderId);
    const options = priceInvalid ? { queryParams: { priceInvalid } } : {};
    // Goes through the leave service so that the user isn't asked again. If the order page opened
    // this one, the app goes back to it; otherwise the order becomes the new root, and the pay
    // page isn't left behind it.
    await this.pageLeave.leaveWithoutConfirm(() =>
      from === 'detail'
        ? this.router.backToOrder(orderUrl, options)
        : this.router.navigateRoot(orderUrl, false, options),
    );
  }

  /**
   * Whether the stored record belongs to this pay page. If an order page has opened the pay page, the URL
   * contains the order's id, and the record must have the same id. After a booking, the URL contains no id.
   */
  private isForUrl(entry: FlightPayPageData): boolean {
    // For '/orders/flight-detail/261' the reversed segments start with '261' and 'flight-detail',
    // so the ids are compared. With any other second-to-last segment the record is accepted
    // without a comparison.
    const [orderId, segment] = segmentsOf(this.router.getRelativePath('')).reverse();
    return segment !== 'flight-detail' || isSameId(orderId, entry.orderId);
  }

  private leaveForHome(): void {
    void this.pageLeave.leaveWithoutConfirm(() => this.router.navigateRoot(this.urlsAndKeys.home));
  }

  private async startPayOrder(): Promise<void> {
    // The payment keeps this order to its end. Fare check, price and id therefore belong together,
    // even if a check replaces the order on the page meanwhile.
    const order = this.order.value();
    if (!order) return;
    // The sheet learns only true or false from `beforePrePayFn`; this variable keeps the reason
    // for the time after the sheet has closed. It starts as 'confirmed' so that orders without a
    // fare check pass.
    let priceCheck: PriceCheckResult = { is: 'confirmed' };
    const beforePrePayFn = () =>
      defer(async () => {
        if (this.payVariant.needsPriceCheck(order)) priceCheck = await this.fareCheck.validate(order);
        return priceCheck.is === 'confirmed';
      });
    const result = await this.payment.pay({
      payMode: defer(() => this.payVariant.payMode(order)),
      price: order.paymentAmount,
      orderId: order.id,
      showLoading: false,
      bizType: 'Flight',
      beforePrePayFn,
    });
    // Without a result there is nothing to report, and a result for a page that the user has left
    // must not open windows or navigate.
    if (!result || !this.pageLeave.isPageActive()) return;
    // An unconfirmed fare takes precedence over the sheet's result, which says only that the sheet
    // ended and not why.
    if (priceCheck.is === 'confirmed') await this.end(result);
    else await this.showPriceCheckResult(priceCheck);
  }

  private async end(result: OrderPayResult): Promise<void> {
    switch (result.kind) {
      case 'personal':
        this.transactionId = result.transactionId;
        return this.goToSuccessPage(result);
      case 'credit':
        // A credit payment has no transaction id to pass on, and its success is already final
        // here.
        return this.goToSuccessPage({ success: true, status: PaymentResultStatus.SUCCESS });
      case 'failed':
        return this.explainFailure(result.error);
      case 'settled':
        // The order was already paid, so the user gets an alert first and opens the result page
        // from there.
        return this.processOrderPaid(result.transactionId);
      case 'unsure':
        // Saved before the window opens, so the uncertain payment is on record whatever the user
        // does next.
        this.unconfirmedOrders.savePayment(this.order.value()!.id, result);
        return this.pageLeave.showUnknownPayment(() => void this.enterOrderDetailPage());
      case 'closed':
        this.refresh.refresh();
        return this.order.load();
    }
  }

  private async explainFailure(error: unknown): Promise<void> {
    // The pay sheet has shown the message of a gateway's fault. The user can pay again here.
    if (!isBusinessError(error)) return;
    // Without this option the result page reports the refusal. With it, code 1 shows the gateway's
    // message and leads to the order, while other codes open the phone window and the user stays
    // here.
    if (!this.payVariant.showsCreditPaymentError) {
      await this.goToSuccessPage({ success: false, status: PaymentResultStatus.FAIL });
    } else if (error.code === 1) {
      this.showMessageAndLeave(error.message, '返回');
    } else {
      this.tel.showTelWindow('订单支付失败');
    }
  }

  private async showPriceCheckResult(priceCheck: PriceCheckResult): Promise<void> {
    // 'confirmed' has no case because the caller handles it before.
    switch (priceCheck.is) {
      case 'changed': {
        const { message } = priceCheck;
        const { data } = await this.windows.show<string>({
          component: FlightTimeChangedModalComponent,
          componentProps: { message },
        });
        // Continuing starts a whole new payment, with a fresh fare check, so a fare that changes
        // again is noticed again. If the window closes with any other value, nothing happens and
        // the order stays on the page.
        if (data === 'continue') await this.confirmAskOrder();
        else if (data === 'cancel') await this.cancelOrder();
        break;
      }
      case 'gone':
        this.refresh.refresh();
        // The message only decides whether the order counts as cancelled; the user sees the fixed
        // text. `true` adds `priceInvalid` to the URL of the order page.
        if (priceCheck.message) this.showMessageAndLeave('航班价格变动，订单已取消', '确定', true);
        else {
          // The fare check before the payment has failed, but the gateway didn't say that it has cancelled
          // the order. So reload the order, to show whether the user can still pay.
          void this.toast.showToast('票价核对未通过，尚未付款，请查看订单');
          this.order.load();
        }
        break;
      case 'refused':
        if (priceCheck.message) this.showMessageAndLeave(priceCheck.message, '查看订单详情');
        break;
      case 'unknown':
        if (priceCheck.message) this.showMessageAndLeave(priceCheck.message, '确定');
    }
  }

  private async cancelOrder(): Promise<void> {
    const request = this.operation.cancelApply(this.order.value()!.id);
    try {
      // The default value lets a request that completes without a value count as success;
      // otherwise `firstValueFrom` would reject.
      await firstValueFrom(this.loading.cover('正在取消订单...', request), { defaultValue: undefined });
      await this.enterOrderDetailPage();
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'cancelOrder', this.logger);
      // The user stays on this page after an error, so the order is loaded again to show whether
      // it can still be paid.
      this.order.load();
    }
    // Reloads the order lists behind this page, even after an error: the order may have been cancelled
    // although the response was lost.
    this.refresh.refresh();
  }

  /**
   * The default also applies if the caller passes undefined, so a settled result without an id
   * falls back to that of the last personal payment.
   */
  private processOrderPaid(transactionId = this.transactionId): void {
    // After the user has left the page, a late response must not open an alert.
    if (!this.pageLeave.isPageActive()) return;
    void this.alert.showAlertWithSingleButton({
      message: '订单已支付',
      okText: '查看订单',
      backdropDismiss: false,
      okCallback: () =>
        void this.goToSuccessPage({ success: true, status: PaymentResultStatus.POLLING, transactionId }),
    });
  }

  private async goToSuccessPage(
    end: Pick<FlightOperationResult, 'success' | 'transactionId'> & { status: PaymentResultStatus },
  ): Promise<void> {
    const { success, status, transactionId } = end;
    // Taken from the record and not from `order`, so it is the id this page was opened with.
    const { orderId } = await firstValueFrom(this.entry$);
    const record: FlightOperationResult = {
      orderId,
      success,
      operation: OrderOperation.payOrder,
      status,
      transactionId,
    };
    // Awaited so that the record is stored before anything opens the result page.
    await firstValueFrom(this.pageData.set(this.urlsAndKeys.operationKeys.success, record));
    // Save the status before the result page has loaded the order: the user can open the order there at once.
    this.unconfirmedOrders.savePaymentStatus(orderId, status);
    const showOutcome = () => this.router.pushBeside('success');
    const { message } = paymentOutcome(status);
    // Both ways out are passed as functions, so nothing navigates before the leave service calls
    // one of them.
    await this.pageLeave.showOutcome(showOutcome, message, () => void this.enterOrderDetailPage());
  }

  /**
   * `options` is set only for queries by `OrderPayment`; ordinary loads leave it out.
   */
  private queryOrderDetail(options?: RequestOptions): Observable<FlightOrderDetail> {
    return this.entry$.pipe(
      switchMap(({ orderId }) => this.query.getFlightOrderDetail(orderId, undefined, undefined, options)),
    );
  }

  private showLoadError(error: unknown): void {
    this.logger.warn('queryOrderDetail', error);
    // Only a business error leads away from the page, since its message is meant for the user.
    // Other errors are just logged here.
    if (isBusinessError(error)) this.showMessageAndLeave(error.message, '确定');
  }

  /**
   * The text can come from the gateway, so it is escaped before the alert shows it. A tap on the
   * backdrop doesn't close the alert; the button leads to the order.
   */
  private showMessageAndLeave(message: string, okText: string, priceInvalid = false): void {
    void this.alert.showAlertWithSingleButton({
      message: escapeHtml(message),
      okText,
      backdropDismiss: false,
      okCallback: () => void this.enterOrderDetailPage(priceInvalid),
    });
  }
}
