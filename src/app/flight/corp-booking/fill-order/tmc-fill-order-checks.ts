import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, map, of, switchMap, tap } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isBusinessError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { policyCheckOf } from '../../shared/policy-violations';
import { protocolsOf } from '../../booking/fill-order/booking-request';
import { FillOrderChecks } from '../../booking/fill-order/fill-order-checks';
import { FlightFillOrderService } from '../../booking/fill-order/flight-fill-order.service';
import {
  BookingConflictService,
  type OrderSubmission,
} from '../../booking/fill-order/booking-conflict.service';
import { FlightOverrunCheckService } from './flight-overrun-check.service';
import { FlightFillOrderPassengerService } from './flight-fill-order-passenger.service';

/**
 * Before a corporate order is sent, checks the travel policy, other bookings of the passengers, and whether
 * they may use the fares that their company has agreed with an airline.
 */
@Injectable()
export class TmcFillOrderChecks extends FillOrderChecks {
  private readonly logger = getLogger('FlightFillOrderPage');
  private readonly bookingForm = inject(FlightFillOrderService);
  private readonly passengers = inject(FlightFillOrderPassengerService);
  private readonly overrun = inject(FlightOverrunCheckService);
  private readonly conflicts = inject(BookingConflictService);
  private readonly alert = inject(AlertService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);

  preOrderChecks(submission: OrderSubmission): (() => Observable<boolean>)[] {
    return [
      () => defer(() => this.loading.show({ message: '正在检查参数...' })).pipe(map(() => true)),
      () => this.checkWhitelist(submission),
      () => this.checkPolicy(submission),
    ];
  }

  checkBookings(submission: OrderSubmission): Observable<boolean> {
    return this.conflicts.checkConflicts(submission);
  }

  private checkWhitelist(submission: OrderSubmission): Observable<boolean> {
    return this.passengers.checkTravellersInWhiteList(protocolsOf(submission.flightRoutes)).pipe(
      tap(isCovered => {
        // The passenger cards also show this error, but may be out of view.
        if (!isCovered) void this.toast.showToast('有乘机人无法预订协议价机票');
      }),
      catchError((error: unknown) => this.showError('checkTravellersInWhiteList', error)),
    );
  }

  /**
   * Emits true if the trip keeps the travel policy. Otherwise the page `overrun` opens, which asks for the
   * reasons and sends the order itself.
   */
  private checkPolicy(submission: OrderSubmission): Observable<boolean> {
    const { request: bookingParams } = submission;
    if (!this.bookingForm.isOnBusiness()) return of(true);
    const query = policyCheckOf(this.passengers.selectedPassengers(), bookingParams.routes);
    return this.overrun.checkOverrun(query).pipe(
      switchMap(async result => {
        if (result.wasOverrun) await this.loading.dismiss();
        return result;
      }),
      // A step of its own: if the user opens another page while the overlay closes, `overrun` must not open.
      switchMap(async result => {
        if (!result.wasOverrun) return true;
        const { overrunInfo } = result;
        this.bookingForm.overrunRequest = bookingParams;
        await this.router.push('overrun', {
          queryParams: {
            overrunInfo,
            bookingParams,
            flightRoutes: this.bookingForm.flightRoutes(),
            policyConfig: this.bookingForm.policyConfig(),
          },
        });
        return false;
      }),
      catchError((error: unknown) => this.showError('checkOverrun', error)),
    );
  }

  /** Shows why the gateway has refused a check. The order isn't sent. */
  private showError(check: string, error: unknown): Observable<boolean> {
    this.logger.warn(check, error);
    if (isBusinessError(error))
      void this.alert.showAlertWithSingleButton({ message: escapeHtml(error.message) });
    return of(false);
  }
}
