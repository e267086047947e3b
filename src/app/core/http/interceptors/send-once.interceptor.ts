import { type HttpEvent, type HttpHandlerFn, HttpRequest, HttpResponse } from '@angular/common/http';
import { Injectable } from '@angular/core';
import {
  BehaviorSubject,
  EMPTY,
  type Observable,
  catchError,
  concat,
  defer,
  finalize,
  first,
  ignoreElements,
  switchMap,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { getBaseUrl } from '../../config/environment';
import { randomId } from '../../reporting/report-envelope';
import { AppError, ErrorCode, ErrorType, lostConnection } from '../app-error';
import { completeUrl, isGatewayUrl } from '../gateway-url';
import { isBackgroundRequest } from './error-popup.interceptor';

/**
 * Requests that must not reach the gateway twice: all that place, pay, change, cancel or refund an order, apply for
 * something, decide on it, or create a record. Each name is the last part of a path.
 */
const sentOnce = new Set([
  // Orders and payments
  'placeOrder',
  'preBill',
  'orderPrebilling',
  'prePay',
  'smsPay',
  'cancelOrder',
  'cancelApply',
  // Refunds, changes and check-ins
  'applyReturn',
  'applyReturnForTurnToManualBooking',
  'returnApply',
  'changeApply',
  'applyChange',
  'confirmChange',
  'netCheckInApply',
  // Vouchers of flight orders
  'applyReimbursement',
  // Travel approvals and authorisations
  'createApprovalRequest',
  'cancelApproval',
  'auditApproval',
  'auditAuthorizeSheet',
  // Invoice titles, addresses, travellers and feedback; employees and accounts
  'create',
  'addEmployee',
  'addEmployeeWithoutCheck',
  'registerRole',
  'registerVerificationCode',
  // Mobile number, password and deletion of an account: the gateway refuses the second request, and the user would
  // read that nothing has changed.
  'modifyMobile',
  'reset',
  'cancelAccount',
]);

const isSentOnce = (url: string): boolean => sentOnce.has(url.split('?')[0].split('/').at(-1)!);

/** Two seconds less than the silence after which Chromium sends a request again. */
const maxSilenceMs = 8000;

/** An order that has waited longer isn't sent: the phone was locked, and the user may have booked elsewhere. */
const maxDelayMs = 60_000;

function unsent({ url }: HttpRequest<unknown>): AppError {
  const error = new AppError(ErrorType.http, ErrorCode.unknown, lostConnection, undefined, url);
  error.isUnsent = true;
  return error;
}

/**
 * Keeps browsers from repeating a request that must not reach the gateway twice, such as an order. Chromium sends a
 * request again, without telling the app, in three cases:
 * - The connection was silent for 10 s before the request, and no response comes. So after a silence, this interceptor
 *   first asks the gateway for the time. If the connection is dead, Chromium repeats only that request.
 * - The order has got no response yet, and the app sends another request after 10 s of silence. If the connection is
 *   dead, Chromium repeats both. So what the app sends by itself, such as the check for updates when the user returns,
 *   waits for the order.
 * - The connection breaks while the gateway works on the request. For this case, the request has an id, by which the
 *   web server refuses the second one (docs/nginx.conf).
 */
@Injectable({ providedIn: 'root' })
export class SendOnceInterceptor {
  /** Time of the gateway's latest response. */
  private respondedAt = 0;
  /** How many requests that must not reach the gateway twice are waiting for their response. */
  private readonly running = new BehaviorSubject(0);

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    if (!isGatewayUrl(request.url)) return next(request);
    if (!isSentOnce(request.url)) {
      const mustWait = this.mayBeCutOff() && isBackgroundRequest(request);
      const isFree$ = this.running.pipe(first(count => !mustWait || !count));
      return isFree$.pipe(switchMap(() => this.send(request, next)));
    }
    // Phone apps don't use our web server, and the gateway may refuse requests of other sites with an unknown header.
    const setHeaders: Record<string, string> = getBaseUrl() ? {} : { 'X-Request-Id': randomId() };
    const startedAt = Date.now();
    const request$ = defer(() => {
      if (Date.now() - startedAt > maxDelayMs) throw unsent(request);
      this.running.next(this.running.value + 1);
      return this.send(request.clone({ setHeaders }), next).pipe(
        finalize(() => this.running.next(this.running.value - 1)),
      );
    });
    return this.mayBeCutOff() ? concat(this.checkConnection(request, next), request$) : request$;
  }

  /** Whether the connection may be dead: the gateway hasn't responded to anything for a while. */
  private mayBeCutOff(): boolean {
    // `abs`: the clock of the phone may have been set back.
    return Math.abs(Date.now() - this.respondedAt) >= maxSilenceMs;
  }

  private send(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    return next(request).pipe(
      tap(event => {
        if (event instanceof HttpResponse) this.respondedAt = Date.now();
      }),
    );
  }

  /** Emits nothing, and completes once the gateway has responded, the request has failed, or 20 s have passed. */
  private checkConnection({ headers }: HttpRequest<unknown>, next: HttpHandlerFn): Observable<never> {
    const url = completeUrl('/front/v1/common/getServerDateTime');
    return this.send(new HttpRequest('POST', url, null, { headers }), next).pipe(
      ignoreElements(),
      catchError(() => EMPTY),
      takeUntil(timer(20_000)),
    );
  }
}
