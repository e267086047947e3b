import { HttpResponse } from '@angular/common/http';
import type { HttpEvent, HttpInterceptorFn, HttpRequest } from '@angular/common/http';
import { map } from 'rxjs';
import { errorReport } from '../../reporting/error-report';
import { AppError, ErrorCode, ErrorType, lostConnection, refusedRequest } from '../app-error';
import { isEnvelope, isRecord } from '../envelope';
import { isGatewayUrl } from '../gateway-url';
import { withoutNulls } from '../without-nulls';
import { withoutSecrets } from '../without-secrets';

const systemCodes: readonly number[] = [
  ErrorCode.businessError,
  ErrorCode.databaseError,
  ErrorCode.wrongParameter,
  ErrorCode.serverError,
];

/** Emits the `data` of a successful response, and turns an error code into an `AppError`. */
export const BusinessResponseInterceptor: HttpInterceptorFn = (request, next) =>
  next(request).pipe(
    map(event => {
      if (!isEnvelope(event)) {
        if (isBroken(request, event)) throw unreadable(event);
        return event;
      }
      const { code, message, data } = event.body!;
      // The new body is null if the response has no `data`. With `undefined`, `clone` would keep the old
      // body.
      if (code === 0) return event.clone({ body: withoutNulls(data ?? null) });
      if (typeof code !== 'number') throw unreadable(event);
      const isFault = systemCodes.includes(code);
      const type = isFault ? ErrorType.system : ErrorType.business;
      const isRefused = !isFault || code === ErrorCode.businessError;
      const words = message || (isRefused ? refusedRequest : lostConnection);
      const error = new AppError(type, code, words, data, event.url ?? request.url);
      logGatewayError(request, error);
      throw error;
    }),
  );

/**
 * Checks a response without `code`. Returns true if the gateway should have sent a `code`: the response is
 * empty, or it has `message` and `data`.
 */
function isBroken(request: HttpRequest<unknown>, event: HttpEvent<unknown>): event is HttpResponse<unknown> {
  if (!(event instanceof HttpResponse) || event.status !== 200 || request.responseType !== 'json')
    return false;
  if (!isGatewayUrl(request.url)) return false;
  const body = event.body;
  return body === null || (isRecord(body) && 'message' in body && 'data' in body);
}

const unreadable = ({ url }: HttpResponse<unknown>): AppError =>
  new AppError(ErrorType.unknown, ErrorCode.empty, '服务器响应异常，请稍后重试', undefined, url ?? undefined);

function logGatewayError(request: HttpRequest<unknown>, error: AppError): void {
  const names = request.headers.keys().filter(name => !/^(AccountToken|Authorization)$/i.test(name));
  const headers = Object.fromEntries(names.map(name => [name, request.headers.get(name)]));
  console.error('请求头:', JSON.stringify(headers));
  console.error('请求体:', JSON.stringify(withoutSecrets(request.body, request.url)));
  console.error('请求错误:', error);
  errorReport.captureException(error, { url: error.url, code: error.code });
}
