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
/**
 * How long the app polls for the booking result while the gateway doesn't respond, in milliseconds. After
 * that, the order page opens.
 */
const silenceMs = 60_000;

const isFinal = (error: unknown): boolean => isBusinessError(error) || isExpiredLogin(error);

/** Sends a flight order and polls until its seats are booked. */
@Injectable({ providedIn: 'root' })
export class FillInService {
  private readonly http = inject(FlightBookingHttpService);

  /**
   * Sends the order, then emits whether its seats were booked. `ifRefused` runs if the gateway has created no
   * order. If the response is lost, the caller has to show the error.
   */
  placeOrder(
    request: FlightBookingRequest,
    ifRefused?: () => Promise<unknown>,
  ): Observable<FlightBookingResult> {
    return this.http.placeOrder(request, undefined, skipErrorPopup('lost', ifRefused)).pipe(
      tap({
        error: error => {
          this.mark(error, 'placeOrder');
          // If the login has expired, the HTTP interceptors have already called `ifRefused`, which is in the
          // options of the request.
          if (!mayHaveSucceeded(error) && !isExpiredLogin(error)) void ifRefused?.();
        },
      }),
      switchMap(orderId => this.pollingQueryBookingResult(orderId)),
    );
  }

  /**
   * Polls until the gateway has booked or refused the seats, then emits the result. If the gateway doesn't
   * respond for a minute, the result has the status "Booking", and the user sees on the order page how the
   * booking went.
   */
  pollingQueryBookingResult(orderId: string): Observable<FlightBookingResult> {
    return defer(() => {
      // `skipErrorPopup` only prevents error popups about lost responses. Other failures open one, and this
      // request is repeated every second. So all repetitions share `options`: the HTTP interceptors open at
      // most one popup for them.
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
