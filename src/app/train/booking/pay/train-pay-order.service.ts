import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { type Observable, filter, tap } from 'rxjs';
import { awaitedAuthorization } from '@app/approval/waiting-for';
import { AfterSalesRequests } from '@app/booking/after-sales-requests';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { RefreshService } from '@app/core/common/refresh.service';
import {
  FlightOrderActionText,
  OrderFlag,
  PayMode,
  PaymentResultStatus,
  TrainDataKeys,
} from '@app/core/constants';
import { isOrderInPhase } from '@app/core/constants/order-states';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { isBusinessError } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { type OrderPayResult, OrderPayment } from '@app/payment/order-payment';
import { isSettled } from '@app/payment/pay-result';
import { PerhapsPaidOrders } from '@app/payment/perhaps-paid-orders';
import { UnpaidOrderLeaveService } from '@app/payment/unpaid-order-leave.service';
import { sumOfYuan } from '@app/shared/format/money';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import type { TrainOrder } from '../../order-records';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { canBePaid } from '../../orders/known-payment';
import { awaitedOf } from '../../orders/order-detail/allowed-actions';
import { TrainOrderTime } from '../../orders/train-order-time';
import {
  type TrainOperationSuccessParams,
  type TrainOutcomeStatus,
  trainOutcome,
} from '../success/train-outcome';
import { TrainPagesService } from '../../orders/train-pages.service';

/**
 * The amount to pay. The gateway may leave it out if it is 0. The amounts of the tickets show whether it really
 * is: a change that costs something must not be confirmed as a free one.
 */
const amountOf = ({ paymentAmount, passengers = [] }: Partial<TrainOrder>): number =>
  Number(paymentAmount ?? sumOfYuan(...passengers.map(({ ticketFee }) => ticketFee?.paymentAmount)));

const isFree = (order: Partial<TrainOrder>): boolean =>
  order.orderFlag === OrderFlag.change && amountOf(order) <= 0;

/**
 * Whether the gateway allows the payment. The time to pay isn't enough: after a payment on credit, the order
 * can look unpaid for a moment. A free ticket change is only confirmed, so it needs no permission.
 */
const isPayable = (order: Partial<TrainOrder>): boolean => isFree(order) || canBePaid(order);

/** State of the pay page. It runs only one payment at a time. */
@Injectable() // provided by the page
export class TrainPayOrderService {
  private readonly logger = getLogger('TrainPayOrderPage');
  private readonly http = inject(TrainOrderHttpService);
  private readonly pageLeave = inject(UnpaidOrderLeaveService);
  private readonly perhapsPaid = inject(PerhapsPaidOrders);
  private readonly pages = inject(TrainPagesService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly refresh = inject(RefreshService);
  private readonly unconfirmedOrders = inject(UnconfirmedOrdersService);
  private readonly orderId = String(inject(ActivatedRoute).snapshot.queryParams['orderId'] ?? '');

  readonly record = new LoadedRecord(
    () => this.time.loadOrder(this.orderId).pipe(filter(order => this.stayOnPayPage(order))),
    {
      onError: error => this.showLoadError(error),
    },
  );
  readonly order = this.record.value;
  readonly time: TrainOrderTime = new TrainOrderTime(this.order, () => this.refresh.refreshAfterDeadline());
  private readonly isChangeOrder = computed(() => this.order()?.orderFlag === OrderFlag.change);
  private readonly isConfirming = signal(false);
  private readonly payment = new OrderPayment(
    options => this.loadAndShow(options),
    () => this.canBePaid(),
  );
  private readonly requests = new AfterSalesRequests((way, skipReloadOffer) =>
    this.pageLeave.leaveWithoutConfirm(way, skipReloadOffer),
  );

  readonly amount = computed(() => amountOf(this.order() ?? {}));
  readonly isPaid = computed(() => isSettled(this.order() ?? {}));
  /** True for a ticket change that costs nothing, because the new tickets aren't dearer. */
  readonly isFreeChange = computed(() => isFree(this.order() ?? {}));
  readonly canBePaid = computed(() => this.time.toPay() > 0 && isPayable(this.order() ?? {}));
  /**
   * True if this page has a button to confirm a ticket change that costs nothing. If the organisation pays on
   * credit, the user confirms the change on the pay sheet instead.
   */
  readonly canAutoChange = computed(
    () => this.isFreeChange() && this.order()?.payMode === PayMode.Personally,
  );

  constructor() {
    inject(DestroyRef).onDestroy(
      () => this.order() && this.unconfirmedOrders.markKnown(this.orderId, this.isPaid()),
    );
    const returned$ = this.pageLeave.returned$.pipe(filter(() => !this.isConfirming() && !!this.order()));
    this.payment
      .watchReturns(returned$, error => this.showReturnError(error))
      .pipe(
        filter(() => this.pageLeave.isPageActive()),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.showOutcome(PaymentResultStatus.POLLING));
  }

  willEnter(): void {
    this.record.load();
  }

  leaveConfirm(): boolean {
    const isOpen =
      this.canBePaid() && !this.payment.isResultUnknown() && !this.perhapsPaid.isJustPaid(this.orderId);
    const state = this.isBusy() ? 'paying' : isOpen ? 'unpaid' : 'closed';
    return this.pageLeave.leaveConfirm(() => void this.showOrder(), state);
  }

  async pay(): Promise<void> {
    if (this.isBusy()) return;
    if (!this.canBePaid()) return this.showOrder();
    return this.canAutoChange() ? this.confirmChange() : this.payOrder();
  }

  async showFees(): Promise<void> {
    await this.pageLeave.leaveWithoutConfirm(() =>
      this.pages.open('train-order-fee-detail', TrainDataKeys.order, this.order(), true),
    );
  }

  async showStops(): Promise<void> {
    await this.pageLeave.leaveWithoutConfirm(() => this.pages.showStops(this.order()!.route, true));
  }

  private loadAndShow(options?: RequestOptions): Observable<TrainOrder> {
    return this.time.loadOrder(this.orderId, options).pipe(tap(order => this.record.show(order)));
  }

  /**
   * Returns false if the order can't be paid yet, for example because it waits for an authorisation. The
   * order's detail page then opens and shows the reason. Returns true for all other orders: the pay page also
   * shows those that are already paid, and those that can't be paid any more.
   */
  private stayOnPayPage(order: TrainOrder): boolean {
    const { passengers = [], status, expirationDateTime } = order;
    // An order has no time to pay yet while customer service is booking its tickets.
    const isBeingBooked = !expirationDateTime && isOrderInPhase('Train', status, 'new');
    const isWaiting =
      this.time.hasTimeToPay(order) ||
      !!awaitedAuthorization(passengers.map(({ overrunInfo }) => overrunInfo)) ||
      (!expirationDateTime && !!awaitedOf(order));
    if (isSettled(order) || (!isBeingBooked && (!isWaiting || isPayable(order)))) return true;
    void this.showOrder();
    return false;
  }

  /** Shows the error if the gateway refused to load the order. HTTP interceptors have shown all others. */
  private showLoadError(error: unknown): void {
    this.logger.warn('getTrainOrder', error);
    if (!isBusinessError(error)) return;
    const message = `查询订单详情失败!<br/>${escapeHtml(error.message)}`;
    void this.alert.showAlertWithSingleButton({ message });
  }

  private showReturnError(error: unknown): void {
    if (this.pageLeave.isPageActive()) BusinessErrorHandler.handleError(error, 'getTrainOrder', this.logger);
  }

  private isBusy(): boolean {
    return this.payment.isPaying() || this.isConfirming();
  }

  private async payOrder(): Promise<void> {
    const result = await this.payment.pay({
      payMode: this.order()!.payMode,
      price: String(this.amount() || ''),
      orderId: this.orderId,
      bizType: 'Train',
    });
    this.unconfirmedOrders.savePayment(this.orderId, result);
    if (result && this.pageLeave.isPageActive()) await this.end(result);
  }

  private async end(result: OrderPayResult): Promise<void> {
    switch (result.kind) {
      case 'personal':
        return this.showOutcome(result.status, result.success, result.transactionId);
      case 'credit':
      case 'settled':
        return this.showOutcome(this.isChangeOrder() ? 'CHANGE_SUCCESS' : PaymentResultStatus.SUCCESS);
      case 'failed':
        // The pay sheet has shown the message of a gateway's fault. The user can pay again here.
        if (!isBusinessError(result.error)) return;
        await this.showOutcome(PaymentResultStatus.FAIL, false);
        // Show the error only now: the navigation to the result page closes open messages.
        return BusinessErrorHandler.handleError(result.error, 'payOrder', this.logger);
      case 'closed':
        this.refresh.refresh();
        return this.record.load();
      case 'unsure':
        return this.pageLeave.showUnknownPayment(() => void this.showOrder());
    }
  }

  private async confirmChange(): Promise<void> {
    this.isConfirming.set(true);
    try {
      await this.requests.send({
        orderId: this.orderId,
        orderUrl: await this.pages.orderUrlOf(this.orderId),
        name: FlightOrderActionText.change,
        message: '正在确认改签...',
        request: () =>
          this.http
            .confirmChange(this.orderId, undefined, undefined, skipErrorPopup())
            .pipe(tap(() => this.logger.debug('个付改签成功', this.orderId))),
        loadOrder: options => this.loadAndShow(options),
        // The reloaded order may cost something. The user then pays it from its detail page, which opens instead.
        isStillPossible: () => this.canBePaid() && this.canAutoChange(),
        showOutcome: () => this.openOutcome(this.outcomeParams('CHANGE_SUCCESS')),
      });
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'confirmChange', this.logger);
    } finally {
      this.isConfirming.set(false);
    }
  }

  private async showOutcome(status: TrainOutcomeStatus, success = true, transactionId = ''): Promise<void> {
    const params = this.outcomeParams(status, success, transactionId);
    const { message } = trainOutcome(status, params);
    await this.pageLeave.showOutcome(
      () => this.openOutcome(params),
      message,
      () => void this.showOrder(),
    );
  }

  private outcomeParams(
    status: TrainOutcomeStatus,
    success = true,
    transactionId = '',
  ): TrainOperationSuccessParams {
    const operation = this.isChangeOrder() ? FlightOrderActionText.change : FlightOrderActionText.pay;
    return { operation, orderId: this.orderId, status, success, transactionId };
  }

  private openOutcome(params: TrainOperationSuccessParams): Promise<boolean> {
    return this.router.pushBeside('success', { queryParams: { ...params } });
  }

  private async showOrder(): Promise<void> {
    await this.pageLeave.leaveWithoutConfirm(() => this.pages.showOrder(this.orderId));
  }
}
