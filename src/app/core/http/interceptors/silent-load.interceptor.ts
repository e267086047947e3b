import { HttpContextToken } from '@angular/common/http';
import type { HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { Injectable } from '@angular/core';
import { Observable, retry, throwError, timer } from 'rxjs';
import { AppError, ErrorType } from '../app-error';
import { emitSilently, isLoadingSilently } from '../load-silently';

/** True for requests that the user hasn't asked for (see `loadSilently`). */
export const isSilentRequest = new HttpContextToken(() => false);

const isLost = (error: unknown): boolean => error instanceof AppError && error.errorType === ErrorType.http;

/**
 * Marks the requests of `loadSilently`. It repeats a lost one twice, since phones often have no connection in
 * the first seconds after they wake up.
 */
@Injectable()
export class SilentLoadInterceptor implements HttpInterceptor {
  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    // A caller may repeat a request: it has the same context then.
    request.context.set(isSilentRequest, isLoadingSilently());
    if (!isLoadingSilently()) return next.handle(request);
    return next
      .handle(request)
      .pipe(
        retry({ count: 2, delay: error => (isLost(error) ? timer(3000) : throwError(() => error)) }),
        emitSilently,
      );
  }
}
