import { type Observable, defer, retry, throwError, timer } from 'rxjs';
import type { RequestOptions } from './api-http-client';
import { AppError, ErrorCode } from './app-error';
import { skipErrorPopup } from './skip-error-popup';

const isOffline = (error: unknown): boolean => error instanceof AppError && error.code === ErrorCode.offline;

/**
 * Loads data again because the user has returned to the app. A failure opens no error popup. The request is
 * repeated, since phones often have no connection in the first seconds after they wake up.
 */
export const loadSilently = <T>(load: (options: RequestOptions) => Observable<T>): Observable<T> =>
  defer(() => load(skipErrorPopup('all'))).pipe(
    retry({ count: 2, delay: error => (isOffline(error) ? timer(3000) : throwError(() => error)) }),
  );

/** Like `loadSilently`, or like a plain call of `load` if `isSilent` is false. */
export const loadSilentlyIf = <T>(
  isSilent: boolean,
  load: (options?: RequestOptions) => Observable<T>,
): Observable<T> => (isSilent ? loadSilently(load) : load());
