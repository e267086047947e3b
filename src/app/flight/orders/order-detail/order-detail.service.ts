import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { Subscription, tap, timer } from 'rxjs';
import { OrderPageState } from '@app/booking/order-page-state';
import { isOrderInPhase } from '@app/core/constants/order-states';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { OrderTimerService } from '@app/payment/order-timer.service';
import { FlightOrderNetCheckInHttpService } from '../flight-order-net-check-in-http.service';
import { FlightOrderOperationHttpService } from '../flight-order-operation-http.service';
import { FlightOrderQueryHttpService } from '../flight-order-query-http.service';
import type { FlightOrderDetail, NetCheckInStatusResult } from '../../shared/order-records';
import { paymentStateOf } from '../../shared/payment-state';
import { allowedActionsOf } from './allowed-actions';
import { FlightAuthorizationService, authorizationOf } from './flight-authorization.service';

/** For this many milliseconds at most, the buttons of an unpaid order wait for the time left to pay. */
const longestWait = 2000;

/** The order of the detail page and the actions that it allows. Provided by the page. */
@Injectable()
export class OrderDetailService {
  private readonly http = inject(FlightOrderQueryHttpService);
  private readonly operations = inject(FlightOrderOperationHttpService);
  private readonly checkInHttp = inject(FlightOrderNetCheckInHttpService);
  private readonly timer = inject(OrderTimerService);
  private readonly authorizations = inject(FlightAuthorizationService);
  private readonly logger = getLogger('OrderDetailsPageComponent');

  readonly orderPage = new OrderPageState<FlightOrderDetail>({
    getOrder: orderId =>
      this.http.getFlightOrderDetail(orderId).pipe(tap(order => this.loadFurtherData(order))),
    statusOf: ({ status }) => status,
    payableOf: paymentStateOf,
    isBeingPlaced: ({ status }) => isOrderInPhase('Flight', status, 'new'),
    cancelOrder: orderId => this.operations.cancelApply(orderId),
    cancelText: '正在取消订单...',
  });
  readonly record = this.orderPage.record;
  readonly order = this.record.value;
  private readonly payTime = signal<number | undefined>(undefined);
  private readonly isWaitOver = signal(false);
  /** Seconds left to pay; infinite for an order without a deadline, and while the deadline loads slowly. */
  readonly restPayTime = computed(() => this.payTime() ?? (this.isWaitOver() ? Infinity : 0));
  /**
   * False at first, while the time left to pay an unpaid order is loading. The page shows its buttons only then:
   * the button to cancel the order would stand where the pay button appears.
   */
  readonly areButtonsKnown = computed(() => this.payTime() !== undefined || this.isWaitOver());
  readonly hasDeadline = computed(() => Number.isFinite(this.restPayTime()));
  /** Whether the page has a line for the time left to pay. While the time is loading, the line is blank. */
  readonly hasPayLine = computed(() =>
    this.isPayTimeLoading()
      ? !!this.order()?.flightOrderOperation.canBePaid
      : !!this.flags()?.canBePaid && this.hasDeadline(),
  );
  readonly isPayTimeLoading = computed(() => this.payTime() === undefined);
  readonly checkIn = signal<NetCheckInStatusResult | null>(null);
  private readonly authorizers = signal('');
  /** Says whose authorisation the paid order waits for. Empty if it waits for none. */
  readonly awaited = computed(() => {
    const order = this.order();
    const authorization = order && authorizationOf(order);
    return authorization && (this.authorizers() || authorization);
  });
  readonly flags = computed(() => {
    const order = this.order();
    return order && allowedActionsOf(order, this.restPayTime(), this.checkIn());
  });

  private further = Subscription.EMPTY;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.further.unsubscribe());
  }

  /**
   * Called when the countdown is at 0. Removes the pay button, and reloads the order. If that still has a
   * second left, the countdown starts again.
   */
  timeUp(): void {
    this.payTime.set(0);
    this.orderPage.timeUp();
  }

  handleError(error: unknown, operation: string): void {
    BusinessErrorHandler.handleError(error, operation, this.logger);
  }

  /**
   * Loads the check-in status, the time left to pay and other data that the order lacks. If one request
   * fails, the others still work.
   */
  private loadFurtherData(order: FlightOrderDetail): void {
    const { id, bigOrderId, paymentStatus } = order;
    // The time to pay starts now. If it fails to load, an old 0 would hide the pay button.
    if (order.flightOrderOperation.canBePaid && !this.order()?.flightOrderOperation.canBePaid) {
      this.payTime.set(undefined);
    }
    this.further.unsubscribe();
    // All requests are added to an empty subscription. If `further` were the subscription of one request,
    // the end of that request would cancel the others.
    this.further = new Subscription();
    this.further.add(
      this.checkInHttp.getNetCheckInStatus(id).subscribe({
        next: status => this.checkIn.set(status),
        error: (error: unknown) => this.handleError(error, 'getNetCheckInStatus'),
      }),
    );
    this.further.add(this.authorizations.find(order).subscribe(text => this.authorizers.set(text)));
    if (paymentStatus !== 'UnPaid') {
      this.payTime.set(0);
      return;
    }
    this.further.add(timer(longestWait).subscribe(() => this.isWaitOver.set(true)));
    const deadline = this.timer.getPaymentRestTime({ bigOrderId, orderId: id, bizType: 'Flight' });
    this.further.add(
      deadline.subscribe({
        next: seconds => this.payTime.set(seconds),
        error: (error: unknown) => {
          this.handleError(error, 'getPaymentRestTime');
          // The user can still pay: the gateway refuses payments that come too late.
          this.payTime.update(seconds => seconds ?? Infinity);
        },
      }),
    );
  }
}
