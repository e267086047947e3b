import { Component, computed, inject, input, signal } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { type Observable, catchError, firstValueFrom, map, of, throwError } from 'rxjs';
import { isAndroidPlatform, isApplePlatform } from '@app/core/config/environment';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, isBusinessError, mayHaveSucceeded } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { NoticeCardComponent } from '@app/shared/ui/alert-window/notice-card.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import type { TrainLoginRequest, TrainLoginResult } from '../rail-account-records';
import { Train12306AccountService } from '../train-12306-account.service';
import { TrainAccount12306HttpService } from '../train-account-12306-http.service';
import { TrainLoginHttpService } from '../train-login-http.service';

export interface MobileValidationOptions extends Pick<
  TrainLoginRequest,
  'identity' | 'password' | 'autoLoginNextTime'
> {
  /** The step that the 12306 account needs after a failed login: "NeedCaptcha" or "NeedVerifyMobile". */
  operationOnLoginFail?: string;
}

/**
 * Modal that verifies the phone number of a 12306 account. After a success, it closes and returns
 * `verificationSuccess: true`.
 */
@Component({
  selector: 'app-train-account-validation-modal',
  imports: [NoticeCardComponent, OrvoInputComponent],
  templateUrl: './train-account-validation-modal.component.html',
  styleUrl: './train-account-validation-modal.component.scss',
  host: { class: 'mvr-overlay' },
})
export class TrainAccountValidationModalComponent {
  readonly options = input<MobileValidationOptions>();

  private readonly loginHttp = inject(TrainLoginHttpService);
  private readonly accountHttp = inject(TrainAccount12306HttpService);
  private readonly accounts = inject(Train12306AccountService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly logger = getLogger('TrainAccountValidationModalComponent');
  protected readonly close = injectCloseWindow();

  protected readonly captcha = signal('');
  private readonly isLogin = computed(() => this.options()?.operationOnLoginFail === 'NeedCaptcha');
  protected readonly sendMessageCode = computed(() => (this.isLogin() ? '666' : '999'));
  /**
   * Link that opens the phone's messages app with the text filled in. Angular blocks `sms:` links by default.
   * This one is safe, because its text is always "666" or "999".
   */
  protected readonly smsLink = computed(() => {
    const separator = isApplePlatform() && !isAndroidPlatform() ? '&' : '?';
    return this.sanitizer.bypassSecurityTrustUrl(`sms:12306${separator}body=${this.sendMessageCode()}`);
  });

  private isBusy = false;

  protected async verify(): Promise<void> {
    const options = this.options();
    const captcha = this.captcha().trim();
    if (!captcha) return void this.toast.showToast('请输入验证码');
    if (!options || this.isBusy) return;
    this.isBusy = true;
    try {
      const result = await firstValueFrom(this.loading.cover('核验中···', this.send(options, captcha)));
      if (result?.success) await this.close({ verificationSuccess: true });
      void this.toast.showToast(result?.success ? '核验成功' : result?.description || '核验未通过');
    } catch (error) {
      this.logger.warn('verify', error);
      // Show only business errors and lost responses. The HTTP interceptors have already shown all other
      // errors.
      if (error instanceof AppError && (isBusinessError(error) || mayHaveSucceeded(error))) {
        void this.toast.showToast(error.message);
      }
    } finally {
      this.isBusy = false;
    }
  }

  private send(options: MobileValidationOptions, captcha: string): Observable<TrainLoginResult | null> {
    const { identity, password, autoLoginNextTime } = options;
    const request = { mobile: identity, password, captcha, identity, autoLoginNextTime };
    const call = this.isLogin() ? this.loginHttp.login : this.accountHttp.verifyAccountMobile;
    return call(request, undefined, skipErrorPopup()).pipe(
      catchError((error: unknown) =>
        mayHaveSucceeded(error) ? this.verifyOutcome(identity, error) : throwError(() => error),
      ),
    );
  }

  /**
   * Called when the response to the code that the user typed was lost. Emits a success if the 12306 account
   * is logged in now, otherwise throws `error`. Sending the code again wouldn't help, because each code works
   * only once.
   */
  private verifyOutcome(identity: string, error: unknown): Observable<TrainLoginResult> {
    return this.accounts.getTrainCurrentAccountInfo(skipErrorPopup()).pipe(
      catchError(() => of(undefined)),
      map(account => {
        if (account?.loginUsername !== identity) throw error;
        return { success: true };
      }),
    );
  }
}
