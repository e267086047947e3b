import { HttpResponse } from '@angular/common/http';
import type { HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { Injectable } from '@angular/core';
import { Observable, map, merge, takeWhile, timer } from 'rxjs';

const defaultLimit = 60_000;

export class RequestTimeout extends Error {
  constructor(readonly url: string) {
    super('The request took too long.');
  }
}

/** Cancels a request that gets no response in time. The request header "timeout" sets the limit in ms. */
@Injectable()
export class TimeoutInterceptor implements HttpInterceptor {
  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    const limit = Number(request.headers.get('timeout')) || defaultLimit;
    const expiry = timer(limit).pipe(
      map((): never => {
        throw new RequestTimeout(request.url);
      }),
    );
    // Stop the timer only when the gateway has responded (`HttpResponse`). The first event only says that the
    // request was sent.
    return merge(next.handle(request), expiry).pipe(
      takeWhile(event => !(event instanceof HttpResponse), true),
    );
  }
}
