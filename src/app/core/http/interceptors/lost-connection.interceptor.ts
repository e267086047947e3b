import { type HttpEvent, type HttpHandlerFn, HttpRequest, HttpResponse } from '@angular/common/http';
import { Injectable } from '@angular/core';
import {
  BehaviorSubject,
  type Observable,
  Subscription,
  catchError,
  concat,
  defer,
  filter,
  finalize,
  first,
  ignoreElements,
  last,
  mergeMap,
  of,
  share,
  switchMap,
  take,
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
  // Text messages with a code: the second code may replace the first one, which the user is typing.
  'sendVerificationCode',
  'send',
  // Codes from 12306 work only once. The app checks the result if the response gets lost, but not after a refusal.
  'login',
  'verifyAccountMobile',
]);

const isSentOnce = (url: string): boolean => sentOnce.has(url.split('?')[0].split('/').at(-1)!);

/** Two seconds less than the silence after which Chromium sends a request again. */
const maxSilenceMs = 8000;

/** An order that has waited longer isn't sent: the phone was locked, and the user may have booked elsewhere. */
const maxDelayMs = 60_000;

/** How often the app asks a silent gateway for the time before an order, and how many times at most: for 25 s. */
const askEveryMs = 2500;
const maxAsks = 10;

/**
 * How often the app asks for the time after 2.5 s of waiting for another response, and how many times at most. With
 * more requests, thousands of waiting users could keep a slow gateway from recovering.
 */
const askWaitingEveryMs = 10_000;
const maxAsksWaiting = 3;

/** A request that fails later may have reached the gateway. */
const failsAtOnceMs = 2000;

function unsent({ url }: HttpRequest<unknown>): AppError {
  const error = new AppError(ErrorType.http, ErrorCode.unknown, lostConnection, undefined, url);
  error.isUnsent = true;
  return error;
}

/**
 * Handles connections that have died while the app sent nothing.
 *
 * An order must not reach the gateway twice. But Chromium sends a request again, without telling the app, in three
 * cases:
 * - The connection was silent for 10 s before the request, and no response comes. So after a silence of the gateway,
 *   this interceptor first asks it for the time. If the connection is dead, Chromium repeats only these requests. One
 *   of them may not be enough: the 10 s begin anew with each file of the app.
 * - The order has got no response yet, and the app sends another request after 10 s of silence. If the connection is
 *   dead, Chromium repeats both. So what the app sends by itself, such as the check for updates when the user returns,
 *   waits for the order.
 * - The connection breaks while the gateway works on the request. For this case, the request has an id, by which the
 *   web server refuses the second one (docs/nginx.conf).
 *
 * All other requests may be repeated, and should be, soon. But if the connection has been silent for less than 10 s,
 * Chromium doesn't notice that it is dead before the app sends another request. So while the user waits for a response
 * and the gateway is silent, this interceptor asks for the time, too, unless an order is running.
 *
 * iPhones don't send a request again. If the server has closed the connection during a silence, the next request fails
 * at once. So this interceptor repeats it, unless it is one that must not reach the gateway twice.
 */
@Injectable({ providedIn: 'root' })
export class LostConnectionInterceptor {
  /** Time of the gateway's latest response. */
  private respondedAt = 0;
  /** How many requests that must not reach the gateway twice are waiting for their response. */
  private readonly running = new BehaviorSubject(0);
  /** Asks for the time while the user waits for responses. All requests that wait share it. */
  private asks?: Observable<unknown>;

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    if (!isGatewayUrl(request.url)) return next(request);
    if (!isSentOnce(request.url)) {
      const mustWait = this.mayBeCutOff() && isBackgroundRequest(request);
      const isFree$ = this.running.pipe(first(count => !mustWait || !count));
      return isFree$.pipe(switchMap(() => this.sendUpToTwice(request, next)));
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

  /** Sends a request, and once more if the connection turns out to be closed. */
  private sendUpToTwice(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    // Before the first response, there is no old connection.
    const mayBeCutOff = !!this.respondedAt && this.mayBeCutOff();
    const isUserWaiting = !!this.respondedAt && !isBackgroundRequest(request);
    const asks = isUserWaiting ? this.askWhileSilent(request, next).subscribe() : Subscription.EMPTY;
    const sentAt = Date.now();
    return this.send(request, next).pipe(
      catchError((error: unknown) => {
        const hasFailedAtOnce = Date.now() - sentAt < failsAtOnceMs;
        if (mayBeCutOff && hasFailedAtOnce && error instanceof AppError && error.isCutOff)
          return this.send(request, next);
        throw error;
      }),
      finalize(() => asks.unsubscribe()),
    );
  }

  /** Asks the gateway for the time while it is silent, so that Chromium notices a dead connection. */
  private askWhileSilent(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<unknown> {
    return (this.asks ??= timer(askEveryMs, askWaitingEveryMs).pipe(
      filter(() => this.mayBeCutOff() && !this.running.value),
      take(maxAsksWaiting),
      switchMap(() => this.askForTime(request, next)),
      finalize(() => (this.asks = undefined)),
      share(),
    ));
  }

  /** Completes with a value once a response has come or the request has failed. */
  private askForTime({ headers }: HttpRequest<unknown>, next: HttpHandlerFn): Observable<unknown> {
    const url = completeUrl('/front/v1/common/getServerDateTime');
    return this.send(new HttpRequest('POST', url, null, { headers }), next).pipe(
      last(),
      catchError(() => of(undefined)),
    );
  }

  /**
   * Asks the gateway for the time until a response has come or a request has failed. Emits nothing, and completes
   * after 25 s at the latest. While the phone is locked, these seconds don't count.
   */
  private checkConnection(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<never> {
    return timer(0, askEveryMs).pipe(
      mergeMap(count => (count < maxAsks ? this.askForTime(request, next) : of(undefined))),
      take(1),
      ignoreElements(),
    );
  }
}
