/*
 * Decides whether a government user's order may be sent, with one class for the business form and
 * one for private trips. Both keep no results of their own: they combine services for policy,
 * cards, tickets and conflicts, and answer with observables of true for "continue" and false for
 * "stop". `missing` differs from the other checks in that it reads the current state at once and
 * sends no request.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, of } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { protocolsOf } from '../../booking/fill-order/booking-request';
import { FillOrderChecks } from '../../booking/fill-order/fill-order-checks';
import {
  BookingConflictService,
  type OrderSubmission,
} from '../../booking/fill-order/booking-conflict.service';
import { IdentityVerifyStatus } from '../../shared/flight-codes';
import { GpFlightFillOrderPassengerService } from '../passengers/gp-flight-fill-order-passenger.service';
import { GpSkFlightFillOrderPassengerService } from '../passengers/gp-sk-flight-fill-order-passenger.service';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';
import { IdentityCheckService } from './identity-check.service';
import { UnusedTicketService } from './unused-ticket.service';

/**
 * The checks of the form for business trips, which also takes private trips that replace a
 * cancelled order. For a trip that isn't on business, the policy service has no request to send:
 * `prepare` emits true at once and no reasons are missing.
 */
@Injectable()
export class GpFillOrderChecks extends FillOrderChecks {
  private readonly passengers = inject(GpFlightFillOrderPassengerService);
  private readonly overrun = inject(FlightFillOrderOverrunService);
  private readonly identity = inject(IdentityCheckService);
  private readonly unused = inject(UnusedTicketService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);

  override prepare = () => this.overrun.waitForCheck();
  /**
   * Meaningful only after `prepare` has emitted. While the policy check is running there are no
   * violations yet, so nothing would be reported as missing.
   */
  override missing = () => ({ reasons: !this.overrun.isOverrunValid() });
  /**
   * Includes the reasons filled in for green-channel users, not just those that the user has
   * entered.
   */
  override reasons = () => this.overrun.overrunReason();

  /**
   * Returns functions instead of observables, so the caller decides when each check starts. The
   * identity check, for example, reads the passengers as soon as it is called.
   */
  preOrderChecks(submission: OrderSubmission): (() => Observable<boolean>)[] {
    return [
      () => this.checkWhitelist(submission),
      // Only the official cards of passengers without a paying unit are checked.
      () => this.identity.check(this.passengers, ({ budgetUnitCode }) => !budgetUnitCode),
    ];
  }

  checkBookings(submission: OrderSubmission): Observable<boolean> {
    return this.unused.check(submission);
  }

  private checkWhitelist({ flightRoutes }: OrderSubmission): Observable<boolean> {
    const protocols = protocolsOf(flightRoutes);
    // Without protocols there is nothing to compare, so the order continues without a request or a
    // loading cover.
    if (!protocols.length) return of(true);
    // A failed request counts as "no": the toast asks the user to try again and the order stops.
    // Without `catchError`, the failure would reach the subscriber as an error instead of an
    // answer.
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

  /**
   * Reports only cards that were refused. A passenger who hasn't been checked yet isn't reported
   * here, but makes `preOrderChecks` open the window for the cards.
   */
  override missing = () => ({
    identity: this.passengers
      .selectedPassengers()
      .some(({ verifyStatus }) => verifyStatus === IdentityVerifyStatus.Failure),
  });

  preOrderChecks(): (() => Observable<boolean>)[] {
    // No filter is passed, so the card of each passenger who isn't verified yet is checked,
    // whatever their paying unit.
    return [() => this.identity.check(this.passengers)];
  }

  checkBookings(submission: OrderSubmission): Observable<boolean> {
    return this.conflicts.checkConflicts(submission);
  }
}
