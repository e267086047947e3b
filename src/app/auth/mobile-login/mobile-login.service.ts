/*
 * Holds the form and mode of the sign-in page and carries a sign-in from the request to the next
 * page. `login()` chooses the SMS or the password path, and both go through `run`, which allows
 * one sign-in at a time and sorts the errors. After a success, `enter` stores the session and then
 * navigates. A password sign-in may need a second round: `run` returns a status instead of
 * entering, the user solves a captcha, and the request is sent again with the code.
 */
import { Injectable, inject, signal } from '@angular/core';
import { FormControl, FormGroup } from '@angular/forms';
import { Observable, firstValueFrom } from 'rxjs';
import { environment } from '@app/core/config/environment';
import { StorageKeys, inviteTokenKey } from '@app/core/constants/storage-keys';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { Analytics } from '@app/core/reporting/analytics';
import { errorReport } from '@app/core/reporting/error-report';
import { AuthService } from '@app/core/session/auth.service';
import type { AccountLoginResult } from '@app/core/session/records';
import { StorageService } from '@app/core/session/storage.service';
import { trimmed } from '@app/shared/format/forms/blanks';
import { maskMobile } from '@app/shared/format/text-masks';
import { AccountLoginHttpService } from '../account-login-http.service';
import type { AccountLoginRequest, LoginScene, PasswordLoginStatus } from '../records';
import { SessionStartService } from '../session-start.service';
import { codeControl, mobileControl, passwordControl } from '../sign-in-controls';
import type { CaptchaResult } from '../verify-code/verify-code.component';
import { PasswordLoginService } from './password-login.service';

/** State of the sign-in page: its form and the sign-in requests. */
@Injectable()
export class MobileLoginService {
  private readonly passwordLogin = inject(PasswordLoginService);
  private readonly http = inject(AccountLoginHttpService);
  private readonly session = inject(SessionStartService);
  private readonly storage = inject(StorageService);
  private readonly auth = inject(AuthService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly popWindow = inject(PopWindowService);
  private readonly logger = getLogger('MobileLoginService');

  /**
   * Exactly one of `verificationCode` and `password` is enabled at a time, matching
   * `isPasswordLogin`. Validation and `form.value` both depend on this.
   */
  readonly form = new FormGroup({
    mobile: mobileControl(),
    verificationCode: codeControl(),
    password: passwordControl(),
    operateSource: new FormControl(environment.operateSource, { nonNullable: true }),
    loginScene: new FormControl<LoginScene>('Normal', { nonNullable: true }),
    invitationCode: new FormControl('', { nonNullable: true }),
  });
  readonly isPasswordLogin = signal(false);
  readonly isInVitation = signal(false);
  private isBusy = false;

  constructor() {
    this.form.controls.password.disable();
    void this.storage.getValue<boolean>(StorageKeys.loginType).then(wasPasswordLogin => {
      // The storage answers later, when the user may already have switched to the password.
      // `switchMode` toggles, so without the second condition it would switch back to the SMS
      // code.
      if (wasPasswordLogin === true && !this.isPasswordLogin()) this.switchMode();
    });
  }

  switchMode(): void {
    const { password, verificationCode } = this.form.controls;
    this.isPasswordLogin.update(isPasswordLogin => !isPasswordLogin);
    // Runs on every switch, in both directions, so no typed password survives a change of mode.
    // The SMS code is kept.
    password.reset();
    if (this.isPasswordLogin()) {
      password.enable();
      verificationCode.disable();
    } else {
      password.disable();
      verificationCode.enable();
    }
  }

  /**
   * If an invitation link has opened the app, writes its token into the sign-in form. Otherwise the form
   * stays as it is.
   */
  readInvitation(): void {
    // May run many times, as the page calls it on each resume. A newer token replaces the older
    // one, while a read without a token leaves an earlier invitation in force.
    this.storage.getNativeItem<{ token?: string }>(inviteTokenKey).subscribe(invitation => {
      if (!invitation?.token) return;
      this.form.patchValue({ loginScene: 'Invitation', invitationCode: invitation.token });
      this.isInVitation.set(true);
    });
  }

  async login(): Promise<void> {
    if (this.isPasswordLogin()) {
      Analytics.trackEvent('PasswordLogin');
      return this.loginByPassword();
    }
    Analytics.trackEvent('CaptchaLogin');
    // Unlike `form.value`, `getRawValue()` includes the disabled controls, so this request also
    // has a `password` field.
    const request = this.form.getRawValue();
    const { mobile, operateSource, loginScene } = request;
    // Only the masked number goes to the analytics, never the SMS code.
    Analytics.trackEventWithParameters('CaptchaLogin', {
      mobile: maskMobile(mobile),
      operateSource,
      loginScene,
    });
    await this.run(this.http.loginVerificationCode(request));
  }

  private async loginByPassword(captcha?: CaptchaResult): Promise<void> {
    // `value` contains only the enabled fields, so the SMS code is left out of a sign-in with a password.
    // Passwords can't contain blanks, but keyboards and copied texts add them at the ends.
    const request = trimmed({ ...this.form.value, ...captcha } as AccountLoginRequest);
    // The first attempt checks the status; the one with a captcha does not, so a single `login()`
    // shows at most one captcha window. An undefined result means there is nothing left to do: the
    // user is signed in, the error was handled, or another sign-in is running.
    const status = await this.run(this.passwordLogin.login(request, !captcha));
    if (!status) return;
    // Reached only if the gateway asked for a captcha. An unregistered number without that demand
    // has already gone through the normal sign-in request.
    if (!status.accountRegistered) {
      void this.toast.show({ message: '手机号暂未注册' });
      return;
    }
    const { VerifyCodeComponent } = await import('../verify-code/verify-code.component');
    const { data } = await this.popWindow.show<CaptchaResult>({
      component: VerifyCodeComponent,
      componentProps: { captchaToken: status.captchaInfo.captchaToken },
    });
    // Without data the user closed the window, and the sign-in ends silently. `run` has reset
    // `isBusy` by now, so the second attempt is not turned away.
    if (data) await this.loginByPassword(data);
  }

  /**
   * Signs the user in. If the gateway requires a captcha first, `login$` throws a `PasswordLoginStatus` with
   * the captcha, and this method returns that status.
   */
  private async run(login$: Observable<AccountLoginResult>): Promise<PasswordLoginStatus | undefined> {
    if (this.isBusy) return undefined;
    this.isBusy = true;
    try {
      const result = await firstValueFrom(this.loading.cover('正在登录...', login$));
      // Inside the `try`, so `isBusy` stays set until the navigation has finished, and errors from
      // storing the session are sorted like those of the request.
      await this.enter(result);
    } catch (error) {
      // The status is thrown as a plain object, which is how it is told apart from real errors.
      // This check must come first, or the status would be thrown on as an unknown error.
      if (!(error instanceof Error)) return error as PasswordLoginStatus;
      if (error instanceof AppError) BusinessErrorHandler.handleError(error, 'login', this.logger);
      else throw error;
    } finally {
      this.isBusy = false;
    }
    return undefined;
  }

  private async enter(result: AccountLoginResult): Promise<void> {
    // If the session was not stored, the user stays on the sign-in page.
    if (!(await this.session.storeSession(result, this.isPasswordLogin()))) return;
    // The account exists but has no identity yet, so the tabs can't be opened; the user goes to
    // the invitations instead.
    if (!result.employeeToken) {
      errorReport.captureMessage('用户邀请');
      await this.router.pushBeside('invitation-process');
      return;
    }
    // Set before the tabs open, because an earlier login link may have left the flag on in the
    // shared `AuthService`.
    this.auth.isTokenLogin = false;
    errorReport.captureMessage('用户密码登录');
    await this.router.navigateRoot('tabs');
  }
}
