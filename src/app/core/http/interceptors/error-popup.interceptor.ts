import type { HttpContext, HttpEvent, HttpHandlerFn, HttpRequest } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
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
import { AppError, ErrorType, isExpiredLogin, isRefusal, mayHaveSucceeded } from '../app-error';
import { beforeExpiry, expiryHandledByCaller, errorPopupSkipped } from '../skip-error-popup';
import { sessionHeaders } from './auth-header.interceptor';
import { isSilentRequest } from './silent-load.interceptor';

/** Parts of the URLs of background requests. Their failures open no error popup. */
const exempt = [
  'getAppUpdateOperation',
  'fetchInvitation',
  'getInvitationCodes',
  'getEmployeeRoles',
  'getBaiduMapInitScript',
  // The request that signs the user out. The device has already removed the session, so the user is signed
  // out even if the request fails, and needs no error message.
  'employee/logout',
];

const report = (error: AppError): void =>
  errorReport.captureException(error, { url: error.url, code: error.code });

/** Whether the app has sent this request by itself. If it fails, no error popup opens. */
export const isBackgroundRequest = ({ context, url }: HttpRequest<unknown>): boolean =>
  context.get(isSilentRequest) || exempt.some(name => url.includes(name));

type Reaction = 'sign-in' | 'window' | 'caller';

const reactionTo = ({ errorType }: AppError): Reaction => {
  if (errorType === ErrorType.auth) return 'sign-in';
  return errorType === ErrorType.business ? 'caller' : 'window';
};

/**
 * Shows the error of a failed request, or ends an expired session. This interceptor is a service because it
 * remembers which errors it has shown.
 */
@Injectable({ providedIn: 'root' })
export class ErrorPopupInterceptor {
  private readonly auth = inject(AuthService);
  private readonly windows = inject(PopWindowService);
  private readonly storage = inject(StorageService);
  private readonly emitError$ = new Subject<AppError>();
  /** Contexts of failed requests. If such a request is repeated and fails again, no second error shows. */
  private readonly failed = new WeakSet<HttpContext>();
  /** Messages of the error popups that are open. The same message doesn't open a second popup. */
  private readonly shown = new Set<string>();

  constructor() {
    // Of several errors within 500 ms, show only the first. Errors with another reaction are counted
    // separately: an expired login must open the sign-in page even right after a system error.
    this.emitError$
      .pipe(
        groupBy(reactionTo),
        mergeMap(errors => errors.pipe(throttleTime(500))),
      )
      .subscribe(error => this.present(error));
  }

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    if (isBackgroundRequest(request)) return next(request);
    return next(request).pipe(
      catchError((error: unknown) => {
        const failed$ = throwError(() => error);
        if (!(error instanceof AppError)) return failed$;
        const emitted = this.emit(request, error);
        // If the login has expired, the app signs the user out before the caller gets the error. Otherwise
        // the caller could continue as if the user were still signed in.
        return isExpiredLogin(error) ? from(emitted).pipe(switchMap(() => failed$)) : failed$;
      }),
    );
  }

  private async emit(request: HttpRequest<unknown>, error: AppError): Promise<void> {
    if (isExpiredLogin(error) && request.context.get(expiryHandledByCaller)) return;
    const skippedErrors = request.context.get(errorPopupSkipped);
    const isShownByCaller =
      skippedErrors === 'all' ||
      (skippedErrors === 'lost' && mayHaveSucceeded(error)) ||
      (skippedErrors === 'refused' && isRefusal(error));
    const isRepeated = this.failed.has(request.context);
    this.failed.add(request.context);
    if (!isExpiredLogin(error)) {
      if (isRepeated) return;
      if (!isShownByCaller) this.emitError$.next(error);
      // Errors that the gateway has returned are already reported. `errorReport` doesn't send them again.
      else report(error);
    } else if (await this.isOfSession(request)) {
      await request.context.get(beforeExpiry)?.();
      this.emitError$.next(error);
    }
  }

  /** False for a late response to a request of the previous user: it must not end the new session. */
  private async isOfSession(request: HttpRequest<unknown>): Promise<boolean> {
    const current = sessionHeaders(await this.storage.getAccountLoginCache())['Authorization'];
    return request.headers.get('Authorization') === (current ?? null);
  }

  private present(error: AppError): void {
    console.error('请求错误:', error);
    report(error);
    const reaction = reactionTo(error);
    if (reaction === 'sign-in') {
      this.auth.notifyAuthInvalid();
    } else if (reaction === 'window' && !this.shown.has(error.message)) {
      void this.showWindow(error);
    }
  }

  private async showWindow(error: AppError): Promise<void> {
    this.shown.add(error.message);
    try {
      await this.windows.show({ component: GlobalErrorComponent, componentProps: { error } });
    } finally {
      this.shown.delete(error.message);
    }
  }
}
