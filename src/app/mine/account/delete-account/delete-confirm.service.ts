import { Injectable, inject } from '@angular/core';
import { BehaviorSubject, Observable, catchError, map, of, throwError } from 'rxjs';
import { FrontVerificationCodeHttpService } from '@app/auth/front-verification-code-http.service';
import type { VerificationCodeResult } from '@app/auth/records';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { isExpiredLogin, isBusinessError } from '@app/core/http/app-error';
import { skipSignInRedirect } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { AuthService } from '@app/core/session/auth.service';
import { BlockingRequest } from '../../blocking-request.service';
import { AccountCancelHttpService } from '../account-cancel-http.service';
import { AccountInfoHttpService } from '../account-info-http.service';

export const DeleteAccountStep = { tip: 'tip', check: 'check', confirm: 'confirm', done: 'done' } as const;
export type DeleteAccountStep = keyof typeof DeleteAccountStep;

const scene = 'CancelAccount';

/**
 * The steps from verifying the user to deleting the account. Provided by the page: each visit starts fresh.
 */
@Injectable()
export class DeleteConfirmService {
  private readonly codes = inject(FrontVerificationCodeHttpService);
  private readonly http = inject(AccountCancelHttpService);
  private readonly accountHttp = inject(AccountInfoHttpService);
  private readonly auth = inject(AuthService);
  private readonly alert = inject(AlertService);
  private readonly request = inject(BlockingRequest);
  private readonly logger = getLogger('DeleteConfirmService');
  private readonly step = new BehaviorSubject<DeleteAccountStep>('check');

  readonly currentStep = this.step.asObservable();
  /** The mobile number of the employee, which may differ from that of the account. */
  readonly confirmMobile = this.auth.loginUserInfo.pipe(map(user => user.mobile ?? ''));

  sendSms(mobile: string): Observable<VerificationCodeResult> {
    return this.codes.sendVerificationCode({ mobile, scene }).pipe(this.showRefusal('sendSms'));
  }

  async checkSmsCode(mobile: string, verificationCode: string): Promise<void> {
    const checked = await this.request.send('验证中', options =>
      this.codes.checkVerificationCode({ mobile, verificationCode, scene }, undefined, options),
    );
    if (checked) this.step.next('confirm');
  }

  async deleteAccount(): Promise<void> {
    const deleted = await this.request.send(
      '正在注销账户...',
      options => this.http.cancelAccount(undefined, undefined, options),
      // The gateway may always refuse the account's data to users who came by a link or DingTalk.
      { verifyOutcome: this.auth.isTokenLogin ? undefined : () => this.isAccountGone() },
    );
    if (!deleted) return;
    this.logger.error('账户注销');
    // Ends the session now, not when the user leaves the page: the user may close the app here, and must not
    // be signed in when it opens again.
    this.auth.endSession();
    this.step.next('done');
  }

  logOut(): void {
    this.auth.toLoginPage();
  }

  /**
   * Emits true if the account has been deleted. Loads the account's data: the session was
   * valid a moment ago, so if the gateway calls it expired now, the account no longer exists.
   */
  private isAccountGone(): Observable<true | undefined> {
    return this.accountHttp.getAccountBasicInfo(undefined, skipSignInRedirect('all')).pipe(
      map(() => undefined),
      catchError((error: unknown) => (isExpiredLogin(error) ? of(true as const) : throwError(() => error))),
    );
  }

  private showRefusal(operation: string) {
    return <T>(source: Observable<T>): Observable<T> =>
      source.pipe(
        catchError((error: unknown) => {
          this.logger.warn(operation, error);
          if (isBusinessError(error)) {
            void this.alert.showAlertWithSingleButton({ message: escapeHtml(error.message) });
          }
          return throwError(() => error);
        }),
      );
  }
}
