import { Component, DestroyRef, ElementRef, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { debounceTime, filter, firstValueFrom, map } from 'rxjs';
import { environment } from '@app/core/config/environment';
import { AppRegex } from '@app/core/constants';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, isBusinessError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { errorReport } from '@app/core/reporting/error-report';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { codeIn } from '@app/shared/format/forms/sms-code';
import { InputValidationComponent } from '@app/shared/ui/input-validation/input-validation.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { SmsCodeButtonComponent } from '@app/shared/ui/sms-code-btn/sms-code-button.component';
import { AccountLoginHttpService } from '../account-login-http.service';
import { FrontLoginHttpService } from '../front-login-http.service';
import type { LoginScene, VerificationCodeResult } from '../records';
import { SessionStartService } from '../session-start.service';
import { codeControl, mobileControl } from '../sign-in-controls';

const codeLength = 6;
/**
 * The gateway's error code for a user who can't sign in on this page. The ordinary sign-in page then opens.
 */
const useOrdinaryLogin = 1101;

/**
 * The page on which a user of WeChat signs in for the first time, with an SMS code. The app offers to bind
 * WeChat later.
 */
@Component({
  selector: 'app-wechat-login',
  imports: [
    InputValidationComponent,
    IonButton,
    IonContent,
    OrvoInputComponent,
    ReactiveFormsModule,
    SmsCodeButtonComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './wechat-login.page.html',
  styleUrl: './wechat-login.page.scss',
})
export class WechatLoginPage {
  private readonly front = inject(FrontLoginHttpService);
  private readonly http = inject(AccountLoginHttpService);
  private readonly session = inject(SessionStartService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly page = inject(DestroyRef);
  private readonly logger = getLogger('WechatLoginPage');

  protected readonly form = new FormGroup({
    mobile: mobileControl(),
    verificationCode: codeControl(),
    operateSource: new FormControl(environment.operateSource, { nonNullable: true }),
    loginScene: new FormControl<LoginScene>('Normal', { nonNullable: true }),
  });
  protected readonly isInputingMobileNumber = signal(true);
  protected readonly codeResult = signal<VerificationCodeResult | undefined>(undefined);
  protected readonly mobile = toSignal(this.form.controls.mobile.valueChanges, { initialValue: '' });
  protected readonly isMobileValid = computed(() => AppRegex.mobile.test(this.mobile()));
  private readonly code = signal('');
  protected readonly boxes = computed(() =>
    Array.from({ length: codeLength }, (_, i) => this.code()[i] ?? ''),
  );
  protected readonly nextBox = computed(() => this.code().length);
  protected readonly mobileMessages = { pattern: '请输入1开头的11位手机号' };
  protected readonly background = `url(assets/imgs/wechat/wechat_login_bg_${
    (Math.round(10 * Math.random()) % 5) + 1
  }.png)`;

  private readonly mobileInput = viewChild<OrvoInputComponent>('mobileInput');
  private readonly codeInput = viewChild<ElementRef<HTMLInputElement>>('codeInput');
  /**
   * Marks the running request for an SMS code. If the user corrects the mobile number, `correctMobile`
   * removes the mark, and the response for the wrong number is ignored.
   */
  private sending?: object;
  private isLoggingIn = false;

  constructor() {
    const { verificationCode } = this.form.controls;
    verificationCode.valueChanges
      .pipe(
        map(typed => {
          // The user may paste the whole text message: take only the code from it.
          const code = codeIn(typed).replace(/\D/g, '').slice(0, codeLength);
          if (code !== typed) verificationCode.setValue(code, { emitEvent: false });
          this.code.set(code);
          return code;
        }),
        debounceTime(50),
        filter(code => code.length === codeLength),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.login());
  }

  protected async sendCode(): Promise<void> {
    if (this.sending) return;
    if (!this.isMobileValid()) {
      this.form.controls.mobile.markAsDirty();
      this.form.controls.mobile.updateValueAndValidity();
      return;
    }
    const request = {};
    this.sending = request;
    this.form.controls.verificationCode.setValue('');
    try {
      const result = await firstValueFrom(this.front.sendVerificationCode({ mobile: this.mobile() }));
      if (this.sending !== request) return;
      this.codeResult.set({ ...result });
      this.isInputingMobileNumber.set(false);
      this.focusCode();
    } catch (error) {
      if (this.sending !== request) return;
      this.codeResult.set({ coolDownTime: 10 });
      this.handle(error, 'sendVerificationCode');
    } finally {
      if (this.sending === request) this.sending = undefined;
    }
  }

  /** Goes back to the field for the mobile number. A late response for the wrong number is ignored. */
  protected correctMobile(): void {
    this.sending = undefined;
    this.isInputingMobileNumber.set(true);
    setTimeout(() => this.mobileInput()?.setFocus(), 100);
  }

  protected focusCode(): void {
    setTimeout(() => this.codeInput()?.nativeElement.focus(), 100);
  }

  private async login(): Promise<void> {
    if (this.isLoggingIn) return;
    this.isLoggingIn = true;
    try {
      const request = this.http.loginVerificationCode(this.form.getRawValue());
      const result = await firstValueFrom(this.loading.cover('正在登录', request));
      if (!(await this.session.storeSession(result, false))) return;
      if (result.employeeToken) {
        errorReport.captureMessage('微信登录');
        await this.router.navigateRoot('tabs');
      } else {
        await this.router.push('invitation-process');
      }
    } catch (error) {
      this.handle(error, 'loginVerificationCode');
    } finally {
      this.isLoggingIn = false;
    }
  }

  private handle(error: unknown, tag: string): void {
    // The page is closed if the user has signed in with an earlier SMS code. Don't show them that the request
    // for a new code failed.
    if (this.page.destroyed) return;
    if (isBusinessError(error)) {
      this.logger.warn(tag, error);
      // Keep the keyboard open, so that the user can type the code again.
      void this.toast.show({ message: error.message, keyboardClose: false });
    }
    if (error instanceof AppError && error.code === useOrdinaryLogin) {
      void this.router.navigateRoot('/auth/login');
      return;
    }
    this.form.controls.verificationCode.setValue('');
    this.focusCode();
  }
}
