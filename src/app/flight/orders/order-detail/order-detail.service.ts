import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subscription, tap } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { OrderTimerService } from '@app/payment/order-timer.service';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { FlightOrderNetCheckInHttpService } from '../flight-order-net-check-in-http.service';
import { FlightOrderQueryHttpService } from '../flight-order-query-http.service';
import type { FlightOrderDetail, NetCheckInStatusResult } from '../../shared/order-records';
import { flagsOf } from './order-flags';

/** The order of a detail page with what may be done with it. Provided by the page. */
@Injectable()
export class OrderDetailService {
  private readonly http = inject(FlightOrderQueryHttpService);
  private readonly checkInHttp = inject(FlightOrderNetCheckInHttpService);
  private readonly timer = inject(OrderTimerService);
  private readonly logger = getLogger('OrderDetailsPageComponent');

  readonly record = new LoadedRecord(
    () => this.http.getFlightOrderDetail(this.orderId).pipe(tap(order => this.askFurther(order))),
    { onError: error => this.handleError(error, 'getOrderDetails') },
  );
  readonly order = this.record.value;
  /** Seconds; infinite for an order without a deadline. */
  readonly restPayTime = signal(0);
  readonly hasDeadline = computed(() => Number.isFinite(this.restPayTime()));
  readonly checkIn = signal<NetCheckInStatusResult | null>(null);
  readonly flags = computed(() => {
    const order = this.order();
    return order && flagsOf(order, this.restPayTime(), this.checkIn());
  });

  private orderId = '';
  private isInFront = false;
  private further = Subscription.EMPTY;

  constructor() {
    // While another page covers this one, the return to it loads anyway.
    inject(RefreshService)
      .getRefresh()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.isInFront && this.record.load());
    inject(DestroyRef).onDestroy(() => this.further.unsubscribe());
  }

  enter(orderId: string): void {
    this.orderId = orderId;
    this.isInFront = true;
    this.record.load();
  }

  leave(): void {
    this.isInFront = false;
  }

  handleError(error: unknown, operation: string): void {
    BusinessErrorHandler.handleError(error, operation, this.logger);
  }

  /** Check-in and payment stand by themselves: either may fail without closing the way to the other. */
  private askFurther({ id, bigOrderId, paymentStatus }: FlightOrderDetail): void {
    this.further.unsubscribe();
    // One of its own: a request that has answered would take with it what was added to it.
    this.further = new Subscription();
    this.further.add(
      this.checkInHttp.getNetCheckInStatus(id).subscribe({
        next: status => this.checkIn.set(status),
        error: (error: unknown) => this.handleError(error, 'getNetCheckInStatus'),
      }),
    );
    if (paymentStatus !== 'UnPaid') {
      this.restPayTime.set(0);
      return;
    }
    const deadline = this.timer.getPaymentRestTime({ bigOrderId, orderId: id, bizType: 'Flight' });
    this.further.add(
      deadline.subscribe({
        next: seconds => this.restPayTime.set(seconds),
        error: (error: unknown) => this.handleError(error, 'getPaymentRestTime'),
      }),
    );
  }
}
