/*
 * Loads what the previous page stored about an operation, loads the order, and turns both into the
 * outcome that the page shows. From there setup() takes one of three ways: it gets the time left
 * to pay for a change, polls for a payment result, or leaves the outcome as it is. Results of the
 * polling go through operationOutcome() again, with the record and order kept from setup().
 * Methods that leave the page call allowLeave() before they navigate.
 */
import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { UrlTree } from '@angular/router';
import { type Observable, catchError, firstValueFrom, map, of } from 'rxjs';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { RefreshService } from '@app/core/common/refresh.service';
import { OrderOperation } from '@app/core/constants';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { unconfirmed } from '@app/payment/outcome/outcome';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { type AwaitedResult, PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { isSettled } from '@app/payment/pay-result';
import { OrderTimerService } from '@app/payment/order-timer.service';
import { FlightFeeDetailUtils } from '@app/shared/format/flight/flight-fee-detail-utils';
import { FlightOrderNetCheckInHttpService } from '../../orders/flight-order-net-check-in-http.service';
import { FlightOrderQueryHttpService } from '../../orders/flight-order-query-http.service';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type {
  FlightOperationResult,
  FlightOrderDetail,
  NetCheckInStatusResult,
  SelectSeatParams,
} from '../../shared/order-records';
import { paymentStateOf } from '../../shared/payment-state';
import { FlightPayVariant } from '../pay/flight-pay-variant';
import { type OperationOutcome, lapsedChange, operationOutcome } from './operation-outcome';

/**
 * Only the pause between queries; how long the polling may last comes from resultPollingMs of the
 * FlightPayVariant.
 */
const pollIntervalMs = 3000;

/**
 * State of one opened result page, which shows how a payment, refund, ticket change or check-in request went.
 * Polls while the result of a payment is still unknown.
 */
@Injectable() // provided by the page
export class OperationSuccessService {
  private readonly logger = getLogger('OperationSuccessPage');
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly payVariant = inject(FlightPayVariant);
  private readonly orders = inject(FlightOrderQueryHttpService);
  private readonly checkIn = inject(FlightOrderNetCheckInHttpService);
  private readonly payments = inject(PaymentWaitService);
  private readonly unconfirmedOrders = inject(UnconfirmedOrdersService);
  private readonly timer = inject(OrderTimerService);
  private readonly pageData = inject(PageDataService);
  private readonly refresh = inject(RefreshService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly pageLeave = inject(OutcomeLeaveService);

  /**
   * Undefined until setup() has read the page data; kept for goToOrderDetail().
   */
  private readonly record = signal<FlightOperationResult | undefined>(undefined);
  /**
   * Null until the status has loaded, and also if loading fails. It is handed on to the seat page
   * by netCheckin().
   */
  private readonly netCheckInData = signal<NetCheckInStatusResult | null>(null);

  /**
   * Null while loading, and also if the order wasn't found or the request failed.
   */
  readonly order = signal<FlightOrderDetail | null>(null);
  /** The result is unconfirmed at first: a failed payment must not look paid, not even for a moment. */
  readonly outcome = signal<OperationOutcome>({ title: '订单结果', ...unconfirmed });
  /** Seconds left to pay: 0 until the time is known, infinite if there is no deadline. */
  readonly restPayTime = signal(0);
  /**
   * One leg that qualifies is enough. Without data both statuses are undefined and are still
   * passed to the check.
   */
  readonly canHelpNetCheckIn = computed(() => {
    const { goingTripNetCheckInStatus, returnTripNetCheckInStatus } = this.netCheckInData() ?? {};
    return [goingTripNetCheckInStatus, returnTripNetCheckInStatus].some(status =>
      FlightFeeDetailUtils.checkCanHelpCheckIn(status),
    );
  });

  leaveConfirm(): boolean | UrlTree {
    return this.pageLeave.leaveConfirm(this.urlsAndKeys.home);
  }

  /**
   * Call once, when the page opens. Without a stored record there is nothing to show, so the user
   * goes home. Without an order the outcome rests on the record alone: a payOrder with PAID_FAIL
   * then shows as failed.
   */
  async setup(): Promise<void> {
    const record = await firstValueFrom(
      this.pageData.get<FlightOperationResult>(this.urlsAndKeys.operationKeys.success),
    );
    if (!record) return this.goToHomePage();
    this.record.set(record);
    const order = await firstValueFrom(this.getOrderDetails(record.orderId));
    // The user may have left the page. Otherwise, the app would later ask about an order that is paid.
    if (order) this.unconfirmedOrders.markKnown(order.id, isSettled(paymentStateOf(order)));
    // The user has left the page: no overlay may open on the next one.
    if (this.destroyRef.destroyed) return;
    // Must be set before the polling starts, because showResult reads this signal.
    this.order.set(order);
    this.outcome.set(operationOutcome(record, order));
    // needsPayment is checked first because a change that is still to be paid also has the image
    // "wait"; the other way round, the page would poll for a payment that nobody has made. It is
    // set only when an order was given, so order can't be null here.
    if (this.outcome().needsPayment) this.loadRestPayTime(order!);
    else if (this.outcome().img === 'wait') await this.pollingResult(record);
    // Runs only after the polling has ended. Refunds are left out, as a returned ticket needs no
    // check-in.
    if (order && record.operation !== OrderOperation.returnOrder) this.checkCanHelpNetCheckIn(order.id);
  }

  /**
   * Runs when the countdown ends. The new outcome has no needsPayment, so the amount and the
   * countdown disappear with it.
   */
  payTimeUp(): void {
    this.outcome.set(lapsedChange);
    this.refresh.refreshAfterDeadline();
  }

  /**
   * Leaving is allowed first, so that leaveConfirm() has its answer when the navigation starts.
   */
  goToHomePage(): void {
    this.pageLeave.allowLeave();
    void this.router.navigateRoot(this.urlsAndKeys.home);
  }

  /**
   * After a payment the order page becomes the new root; after other operations backToOrder()
   * returns to it.
   */
  async goToOrderDetail(): Promise<void> {
    this.pageLeave.allowLeave();
    const { orderId = '', operation } = this.record() ?? {};
    const orderUrl = this.urlsAndKeys.orderUrl(orderId);
    if (operation === OrderOperation.payOrder) await this.router.navigateRoot(orderUrl);
    else await this.router.backToOrder(orderUrl);
  }

  /** Opens the page where the user asks customer service for check-in and seats. */
  async netCheckin(): Promise<void> {
    // Both values are needed by the seat page, so nothing happens until both have loaded.
    const [order, netCheckInData] = [this.order(), this.netCheckInData()];
    if (!order || !netCheckInData) return;
    this.pageLeave.allowLeave();
    const params: SelectSeatParams = { netCheckInData, order };
    // Awaited, so that the parameters are stored before the seat page opens.
    await firstValueFrom(this.pageData.set(this.urlsAndKeys.operationKeys.selectSeat, params));
    await this.router.navigateRoot(`${this.urlsAndKeys.orderUrl(order.id)}/select-seat`);
  }

  /**
   * Hands the waiting to PaymentWaitService, which gets the order's own payment state besides the
   * payment's identifiers, since the payment result may lag behind the order. Error popups are off
   * for these repeated order requests.
   */
  private async pollingResult(record: FlightOperationResult): Promise<void> {
    const { orderId, transactionId, status } = record;
    const showResult = (result: AwaitedResult) => {
      this.refresh.refresh();
      this.unconfirmedOrders.savePaymentStatus(orderId, result.status);
      // Fields of the result replace those of the record, while the transactionId stays unless the
      // result has its own. With PAID_POLLING in the record and PAID_SUCCESS in the result, the
      // page shows success even though the order signal still holds the unpaid order.
      this.outcome.set(operationOutcome({ ...record, ...result }, this.order()));
    };
    const result = await this.payments.wait({
      bizType: 'Flight',
      orderId,
      transactionId,
      status,
      pollIntervalMs,
      limitMs: this.payVariant.resultPollingMs,
      order$: this.orders
        .getFlightOrderDetail(orderId, undefined, undefined, skipErrorPopup('all'))
        .pipe(map(paymentStateOf)),
      message: this.outcome().message,
      endsLater: showResult,
    });
    // Without a result the current outcome stays; one that arrives later comes through endsLater
    // and is handled in the same way.
    if (result) showResult(result);
  }

  /**
   * Turns a missing order and a failed request into null, after telling the user or reporting the
   * error, so that setup() can go on and show an outcome.
   */
  private getOrderDetails(orderId: string): Observable<FlightOrderDetail | null> {
    return this.orders.getFlightOrderDetail(orderId).pipe(
      map(order => {
        if (!order) void this.toast.show({ message: '未找到该订单...' });
        return order ?? null;
      }),
      catchError((error: unknown) => {
        BusinessErrorHandler.handleError(error, 'getOrderDetails', this.logger);
        return of(null);
      }),
    );
  }

  /**
   * A failed request gives 0, which the page treats as an unknown time. The DestroyRef is passed
   * explicitly because this runs after an await, outside the injection context that
   * takeUntilDestroyed() would otherwise need.
   */
  private loadRestPayTime({ id, bigOrderId }: FlightOrderDetail): void {
    this.timer
      .getPaymentRestTime({ bigOrderId, orderId: id, bizType: 'Flight' })
      .pipe(
        catchError(() => of(0)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(seconds => this.restPayTime.set(seconds));
  }

  /** The page only offers help with the check-in, so it shows nothing if the status doesn't load. */
  private checkCanHelpNetCheckIn(orderId: string): void {
    this.checkIn
      .getNetCheckInStatus(orderId, undefined, undefined, skipErrorPopup('all'))
      .pipe(
        catchError(() => of(null)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(status => this.netCheckInData.set(status));
  }
}
