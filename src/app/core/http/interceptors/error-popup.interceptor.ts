import type { HttpContext, HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { Injectable, Injector, inject } from '@angular/core';
import {
  Observable,
  Subject,
  catchError,
  from,
  groupBy,
  mergeMap,
  switchMap,
  throttleTime,
  throwError,
} from 'rxjs';
import { GlobalErrorComponent } from '../../feedback/global-error/global-error.component';
import { PopWindowService } from '../../feedback/pop-window.service';
import { errorReport } from '../../reporting/error-report';
import { AuthService } from '../../session/auth.service';
import { StorageService } from '../../session/storage.service';
import { AppError, ErrorType, isExpiredLogin, mayHaveSucceeded } from '../app-error';
import { beforeExpiry, expiryHandledByCaller, errorPopupSkipped } from '../skip-error-popup';
import { sessionHeaders } from './auth-header.interceptor';

/** Requests in the background, whose failure only their callers handle. */
const exempt = [
  'getAppUpdateOperation',
  'fetchInvitation',
  'getInvitationCodes',
  'getEmployeeRoles',
  'getBaiduMapInitScript',
  // The device has forgotten the user already.
  'employee/logout',
];

type Reaction = 'sign-in' | 'window' | 'caller';

const reactionTo = ({ errorType }: AppError): Reaction => {
  if (errorType === ErrorType.auth) return 'sign-in';
  return errorType === ErrorType.business ? 'caller' : 'window';
};

/** Decides what the user sees of a failed request. */
@Injectable()
export class ErrorPopupInterceptor implements HttpInterceptor {
  // Resolved when needed: these services send requests themselves.
  private readonly injector = inject(Injector);
  private readonly storage = inject(StorageService);
  private readonly emitError$ = new Subject<AppError>();
  /** Requests that have failed before, known by their context: who repeats one need not be told again. */
  private readonly failed = new WeakSet<HttpContext>();
  /** Messages on the screen: they must not pile up window upon window. */
  private readonly shown = new Set<string>();

  constructor() {
    // One window for each reaction: a refusal must not hide an expired login right behind it.
    this.emitError$
      .pipe(
        groupBy(reactionTo),
        mergeMap(errors => errors.pipe(throttleTime(500))),
      )
      .subscribe(error => this.present(error));
  }

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    if (exempt.some(name => request.url.includes(name))) return next.handle(request);
    return next.handle(request).pipe(
      catchError((error: unknown) => {
        const failed$ = throwError(() => error);
        if (!(error instanceof AppError)) return failed$;
        const emitted = this.emit(request, error);
        // The caller goes on once the login has ended for everybody: what it does then is no longer done for its user.
        return isExpiredLogin(error) ? from(emitted).pipe(switchMap(() => failed$)) : failed$;
      }),
    );
  }

  private async emit(request: HttpRequest<unknown>, error: AppError): Promise<void> {
    if (isExpiredLogin(error) && request.context.get(expiryHandledByCaller)) return;
    const ownWords = request.context.get(errorPopupSkipped);
    const isExplained = ownWords === 'all' || (ownWords === 'lost' && mayHaveSucceeded(error));
    const isTold = this.failed.has(request.context) || isExplained;
    this.failed.add(request.context);
    if (!isExpiredLogin(error)) {
      if (!isTold) this.emitError$.next(error);
    } else if (await this.isOfSession(request)) {
      await request.context.get(beforeExpiry)?.();
      this.emitError$.next(error);
    }
  }

  /** A late answer to somebody who has signed out must not end the session of the next one. */
  private async isOfSession(request: HttpRequest<unknown>): Promise<boolean> {
    const current = sessionHeaders(await this.storage.getAccountLoginCache())['Authorization'];
    return request.headers.get('Authorization') === (current ?? null);
  }

  private present(error: AppError): void {
    console.error('请求错误:', error);
    errorReport.captureException(error, { url: error.url, code: error.code });
    const reaction = reactionTo(error);
    if (reaction === 'sign-in') {
      this.injector.get(AuthService).notifyAuthInvalid();
    } else if (reaction === 'window' && !this.shown.has(error.message)) {
      void this.showWindow(error);
    }
  }

  private async showWindow(error: AppError): Promise<void> {
    this.shown.add(error.message);
    try {
      await this.injector
        .get(PopWindowService)
        .show({ component: GlobalErrorComponent, componentProps: { error } });
    } finally {
      this.shown.delete(error.message);
    }
  }
}
