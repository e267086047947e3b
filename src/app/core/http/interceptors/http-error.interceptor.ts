import { HttpErrorResponse } from '@angular/common/http';
import type { HttpInterceptorFn } from '@angular/common/http';
import { catchError, throwError } from 'rxjs';
import { AppError, ErrorCode, ErrorType, lostConnection } from '../app-error';
import { isRecord } from '../envelope';

/**
 * The app's error code for each value of the field `status`, which the gateway writes into the body of a
 * failed response. The HTTP status itself isn't used.
 */
const codes: Record<string, ErrorCode> = {
  400: ErrorCode.badRequest,
  402: ErrorCode.notFound,
  404: ErrorCode.notFound,
  500: ErrorCode.serverNoResponse,
  502: ErrorCode.serverNoResponse,
};

/** Turns transport failures into `AppError`. */
export const HttpErrorInterceptor: HttpInterceptorFn = (request, next) => {
  const offlineSince = navigator.onLine ? undefined : Date.now();
  return next(request).pipe(catchError((error: unknown) => throwError(() => convert(error, offlineSince))));
};

/** `offlineSince` is the time of the request, if the phone had no network then. */
function convert(error: unknown, offlineSince?: number): unknown {
  if (!(error instanceof HttpErrorResponse)) return error;
  // If the connection fails, `error.error` comes from the browser. Users must not see its text.
  const body = isRecord(error.error) && !(error.error instanceof Error) ? error.error : {};
  const isOffline = !navigator.onLine;
  const ownMessage = typeof body['message'] === 'string' ? body['message'] : '';
  const message = isOffline ? '客户端网络错误,请检查网络设置! ' : ownMessage || lostConnection;
  const code = codes[String(body['status'])] ?? (isOffline ? ErrorCode.offline : ErrorCode.unknown);
  const failure = new AppError(ErrorType.http, code, message, undefined, error.url ?? undefined);
  // Without a network, a request fails at once. If it failed later, the phone may have had a network meanwhile.
  const failedAtOnce = offlineSince !== undefined && Date.now() - offlineSince < 2000;
  const hasNoResponse = error.status === 0;
  failure.isUnsent = hasNoResponse && isOffline && failedAtOnce;
  failure.isCutOff = hasNoResponse && !isOffline;
  return failure;
}
