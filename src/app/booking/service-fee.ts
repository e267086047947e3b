import { type Observable, catchError, defer, map, of, throwError } from 'rxjs';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { isRefusal } from '@app/core/http/app-error';
import { type SkippedErrors, skipErrorPopup } from '@app/core/http/skip-error-popup';

/** The question that the user is asked if `missing`, such as the service fee, can't be loaded. */
export const questionWithout = (missing: string): string => `暂时无法查询${missing}，是否继续提交订单？`;

/** Asked if the service fee can't be loaded: the pay page shows the fee, so the order can be sent without it. */
export const questionWithoutServiceFee = questionWithout('系统使用费');

/**
 * Loads a fee of a booking. The gateway refuses the request if the organisation doesn't pay this fee, so this function
 * emits undefined then, without an error popup. After any other error, the fee is unknown: the request fails, and the
 * booking form has to send it again.
 *
 * By default, no failure opens an error popup. Forms that can't be opened without the fee pass "refused".
 */
export const loadFee = <Fee>(
  send: (options: RequestOptions) => Observable<Fee>,
  skippedErrors: SkippedErrors = 'all',
): Observable<Fee | undefined> =>
  defer(() => send(skipErrorPopup(skippedErrors))).pipe(
    catchError((error: unknown) => (isRefusal(error) ? of(undefined) : throwError(() => error))),
  );

/** Loads the service fee of a booking, in yuan. The fee is 0 if the organisation pays none, see `loadFee`. */
export const loadServiceFee = (
  send: (options: RequestOptions) => Observable<number | string | null | undefined>,
  skippedErrors?: SkippedErrors,
): Observable<number> => loadFee(send, skippedErrors).pipe(map(fee => Number(fee) || 0));
