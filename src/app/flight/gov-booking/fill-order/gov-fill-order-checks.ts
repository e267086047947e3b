import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, map, of } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isExpiredLogin, isRefusal } from '@app/core/http/app-error';
import { BookingRefusalService, asksForSearch } from '../../booking/fill-order/booking-refusal.service';
import { protocolsOf } from '../../booking/fill-order/booking-request';
import { FillOrderChecks } from '../../booking/fill-order/fill-order-checks';
import {
  BookingConflictService,
  type OrderSubmission,
} from '../../booking/fill-order/booking-conflict.service';
import { FlightFillOrderService } from '../../booking/fill-order/flight-fill-order.service';
import { IdentityVerifyStatus } from '../../shared/flight-codes';
import { GpFlightFillOrderPassengerService } from '../passengers/gp-flight-fill-order-passenger.service';
import { GpSkFlightFillOrderPassengerService } from '../passengers/gp-sk-flight-fill-order-passenger.service';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';
import { IdentityCheckService } from './identity-check.service';
import { UnusedTicketService } from './unused-ticket.service';

@Injectable()
export class GpFillOrderChecks extends FillOrderChecks {
  private readonly passengers = inject(GpFlightFillOrderPassengerService);
  private readonly order = inject(FlightFillOrderService);
  private readonly overrun = inject(FlightFillOrderOverrunService);
  private readonly refusals = inject(BookingRefusalService);
  private readonly identity = inject(IdentityCheckService);
  private readonly unused = inject(UnusedTicketService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  override prepare = () =>
    this.overrun.waitForCheck().pipe(
      map(isDone => {
        const { error } = this.overrun;
        const isSearchExpired = isRefusal(error) && asksForSearch(error);
        if (isSearchExpired) void this.showRefusedCheck(error);
        return isDone && !isSearchExpired && !isExpiredLogin(error);
      }),
    );
  override missing = () => ({ reasons: !this.overrun.isOverrunValid() });
  override reasons = () => this.overrun.overrunReason();

  preOrderChecks(submission: OrderSubmission): (() => Observable<boolean>)[] {
    return [
      () => this.confirmUnchecked(),
      () => this.checkWhitelist(submission),
      // Only the official cards of passengers without a paying unit are checked.
      () => this.identity.check(this.passengers, ({ budgetUnitCode }) => !budgetUnitCode),
    ];
  }

  checkBookings(submission: OrderSubmission): Observable<boolean> {
    return this.unused.check(submission);
  }

  /**
   * If the response to the policy check was lost, asks whether to order without it. If the gateway has refused
   * the check, there is nothing to wait for: the order is sent.
   */
  private confirmUnchecked(): Observable<boolean> {
    const { error } = this.overrun;
    if (!error || isRefusal(error)) return of(true);
    const message = '暂时无法检查差旅标准，是否继续提交订单？';
    return defer(() => this.alert.confirm({ message, okText: '继续' }));
  }

  private showRefusedCheck(error: unknown): Promise<void> {
    return this.refusals.showRefusedCheck(error, {
      trips: this.order.flightRoutes(),
      request: { passengers: this.passengers.selectedPassengers() },
      searchedAt: this.order.search()?.startedAt,
    });
  }

  private checkWhitelist({ trips }: OrderSubmission): Observable<boolean> {
    const protocols = protocolsOf(trips);
    if (!protocols.length) return of(true);
    const check$ = this.passengers.checkTravellersInWhiteList(protocols).pipe(
      catchError(() => {
        void this.toast.showToast('校验失败请重试');
        return of(false);
      }),
    );
    return this.loading.cover('正在检查参数...', check$);
  }
}

/**
 * The checks before a government user's private trip is ordered: whether the official cards prove that the
 * passengers are civil servants, and whether the passengers have other flights at the same time.
 */
@Injectable()
export class GpSkFillOrderChecks extends FillOrderChecks {
  private readonly passengers = inject(GpSkFlightFillOrderPassengerService);
  private readonly identity = inject(IdentityCheckService);
  private readonly conflicts = inject(BookingConflictService);

  override missing = () => ({
    identity: this.passengers
      .selectedPassengers()
      .some(({ verifyStatus }) => verifyStatus === IdentityVerifyStatus.Failure),
  });

  preOrderChecks(): (() => Observable<boolean>)[] {
    return [() => this.identity.check(this.passengers)];
  }

  checkBookings(submission: OrderSubmission): Observable<boolean> {
    return this.conflicts.checkConflicts(submission);
  }
}
