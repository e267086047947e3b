import { type Observable, type OperatorFunction, catchError, map, of, throwError } from 'rxjs';
import { isRefusal } from '@app/core/http/app-error';

/**
 * Turns the gateway's response into the service fee of a booking, in yuan. The gateway refuses the request if the
 * organisation pays no service fee, so the fee is 0 then. After any other error, the fee is unknown: the request
 * fails, and the booking form has to send it again.
 *
 * `showRefusal` is called with a refusal, for forms that show its message.
 */
export const asServiceFee =
  (showRefusal?: (error: unknown) => void): OperatorFunction<number | string | null | undefined, number> =>
  (answer$): Observable<number> =>
    answer$.pipe(
      map(fee => Number(fee) || 0),
      catchError((error: unknown) => {
        if (!isRefusal(error)) return throwError(() => error);
        showRefusal?.(error);
        return of(0);
      }),
    );
