import { Injectable, inject } from '@angular/core';
import { Observable, catchError, defer, filter, map, of, repeat, take, tap, throwError } from 'rxjs';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { AppError, mayHaveSucceeded } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import type { FlightBookingRequest, FlightBookingResult } from '../shared/booking-records';
import { FlightBookingHttpService } from './flight-booking-http.service';
import { FlightBookingStatus } from '../shared/flight-codes';

const pauseMs = 1000;
/** How long the app polls for the booking result, in milliseconds. After that, the order page opens. */
const longestWaitMs = 60_000;

/** Sends flight orders, and polls until their seats are booked. */
@Injectable({ providedIn: 'root' })
export class FillInService {
  private readonly http = inject(FlightBookingHttpService);

  /** Sends the order and emits its id. Call this only through `NewOrderSender`. */
  placeOrder(request: FlightBookingRequest, options?: RequestOptions): Observable<string> {
    return this.http
      .placeOrder(request, undefined, options)
      .pipe(tap({ error: error => this.mark(error, 'placeOrder') }));
  }

  /**
   * Polls until the gateway has booked or refused the seats, then emits the result. After a minute without a
   * result, it has the status "Booking", and the user sees on the order page how the booking went. Fails if
   * the gateway refuses the query; the order exists all the same, and the caller shows the reason.
   */
  pollingQueryBookingResult(orderId: string): Observable<FlightBookingResult> {
    return defer(() => {
      const start = Date.now();
      return defer(() =>
        this.http.queryBookingResult(orderId, undefined, undefined, skipErrorPopup('all')),
      ).pipe(
        map(answer => {
          if (!answer) throw new Error('The gateway has no booking result yet.');
          // Many servers leave out 0, so a missing status means "Success". The pay page checks whether the order
          // can be paid.
          return {
            ...answer,
            status: Number(answer.status ?? FlightBookingStatus.Success) as FlightBookingStatus,
          };
        }),
        catchError((error: unknown) => {
          this.mark(error, 'pollingQueryBookingResult');
          if (!mayHaveSucceeded(error)) return throwError(() => error);
          return of({ status: FlightBookingStatus.Booking });
        }),
        repeat({ delay: pauseMs }),
        filter(({ status }) => status !== FlightBookingStatus.Booking || Date.now() - start >= longestWaitMs),
        take(1),
        map(answer => ({ ...answer, orderId })),
      );
    });
  }

  private mark(error: unknown, method: string): void {
    if (error instanceof AppError) error.setCallStack('FillInService', method);
  }
}
