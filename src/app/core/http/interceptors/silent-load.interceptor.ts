import { HttpContextToken } from '@angular/common/http';
import type { HttpInterceptorFn } from '@angular/common/http';
import { retry, throwError, timer } from 'rxjs';
import { AppError, ErrorType } from '../app-error';
import { emitSilently, isLoadingSilently } from '../load-silently';

/** True for requests that the user hasn't asked for (see `loadSilently`). */
export const isSilentRequest = new HttpContextToken(() => false);

const isLost = (error: unknown): boolean => error instanceof AppError && error.errorType === ErrorType.http;

/**
 * Marks the requests of `loadSilently`. It repeats a lost one twice, since phones often have no connection in
 * the first seconds after they wake up.
 */
export const SilentLoadInterceptor: HttpInterceptorFn = (request, next) => {
  // A caller may repeat a request: it has the same context then.
  request.context.set(isSilentRequest, isLoadingSilently());
  if (!isLoadingSilently()) return next(request);
  return next(request).pipe(
    retry({ count: 2, delay: error => (isLost(error) ? timer(3000) : throwError(() => error)) }),
    emitSilently,
  );
};
