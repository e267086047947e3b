import { Injectable, inject } from '@angular/core';
import {
  Observable,
  catchError,
  defer,
  filter,
  map,
  of,
  repeat,
  switchMap,
  take,
  tap,
  throwError,
} from 'rxjs';
import { AppError, isExpiredLogin, isBusinessError, mayHaveSucceeded } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import type { FlightBookingRequest, FlightBookingResult } from '../shared/booking-records';
import { FlightBookingHttpService } from './flight-booking-http.service';
import { FlightBookingStatus } from '../shared/flight-codes';

const pauseMs = 1000;
/** For how long the answers may stay away before the user is sent to the order. */
const silenceMs = 60_000;

const isFinal = (error: unknown): boolean => isBusinessError(error) || isExpiredLogin(error);

/** Places a flight order and waits for its seats, for all lines. */
@Injectable({ providedIn: 'root' })
export class FillInService {
  private readonly http = inject(FlightBookingHttpService);

  /**
   * The caller tells of a lost answer. `ifRefused` runs when there is no order, and before the user of an expired login
   * is gone; a refused question about its seats says nothing of the kind.
   */
  placeOrder(
    request: FlightBookingRequest,
    ifRefused?: () => Promise<unknown>,
  ): Observable<FlightBookingResult> {
    return this.http.placeOrder(request, undefined, skipErrorPopup('lost', ifRefused)).pipe(
      tap({
        error: error => {
          this.mark(error, 'placeOrder');
          if (!mayHaveSucceeded(error) && !isExpiredLogin(error)) void ifRefused?.();
        },
      }),
      switchMap(orderId => this.pollingQueryBookingResult(orderId)),
    );
  }

  /**
   * Yields one result. The order exists: a query without an answer is sent again, never the order. When the gateway
   * stays silent the result still says "Booking"; then only the order's own page can tell how it went.
   */
  pollingQueryBookingResult(orderId: string): Observable<FlightBookingResult> {
    return defer(() => {
      // Who repeats a request with the same context sees one error window at most, and none of a lost answer.
      const options = skipErrorPopup();
      let silentSince: number | undefined;
      return defer(() => this.http.queryBookingResult(orderId, undefined, undefined, options)).pipe(
        tap(() => (silentSince = undefined)),
        catchError((error: unknown) => {
          this.mark(error, 'pollingQueryBookingResult');
          if (isFinal(error)) return throwError(() => error);
          silentSince ??= Date.now();
          return of({ status: FlightBookingStatus.Booking });
        }),
        repeat({ delay: pauseMs }),
        filter(
          ({ status }) =>
            status !== FlightBookingStatus.Booking ||
            (silentSince !== undefined && Date.now() - silentSince >= silenceMs),
        ),
        take(1),
        map(answer => ({ ...answer, orderId })),
      );
    });
  }

  private mark(error: unknown, method: string): void {
    if (error instanceof AppError) error.setCallStack('FillInService', method);
  }
}
