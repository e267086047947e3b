import type { HttpInterceptorFn } from '@angular/common/http';
import { throwError, timeout } from 'rxjs';
import { AppError, ErrorType } from '../app-error';

const defaultLimit = 60_000;

/** Cancels a request that gets no response in time. The request header "timeout" sets the limit in ms. */
export const TimeoutInterceptor: HttpInterceptorFn = (request, next) => {
  // `first` wouldn't do: the first event only says that the request was sent.
  const each = Number(request.headers.get('timeout')) || defaultLimit;
  const expiry = () => new AppError(ErrorType.http, ErrorType.timeout, '请求超时', undefined, request.url);
  return next(request).pipe(timeout({ each, with: () => throwError(expiry) }));
};
