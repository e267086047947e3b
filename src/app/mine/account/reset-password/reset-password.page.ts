/*
 * Resets the password of the account by means of a code sent to a mobile number. `account` loads
 * the account and copies its number into the form; `sendCode$` and `submit` both read the number
 * from there, so it has to arrive before either is used. `submit` sends the whole form through
 * `BlockingRequest` and leaves the page only after a success. The two password fields depend on
 * each other through `differs`, which needs the subscription in the constructor to stay up to
 * date.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { defer, map, tap } from 'rxjs';
import { FrontVerificationCodeHttpService } from '@app/auth/front-verification-code-http.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { AccountService } from '@app/core/session/account.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormValidationUtils } from '@app/shared/format/forms/form-utils';
import { FormValidators } from '@app/shared/format/forms/form-validators';
import { passwordRules } from '@app/shared/format/forms/text-checks';
import { MobileEncryptPipe } from '@app/shared/format/pipes/mobile-encrypt.pipe';
import { ButtonSmscodeComponent } from '@app/shared/ui/button-smscode/button-smscode.component';
import { EyeButtonComponent } from '@app/shared/ui/eye-button/eye-button.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { BlockingRequest } from '../../blocking-request.service';
import { FrontPasswordHttpService } from '../front-password-http.service';

/** Sets a new password for the account; a code verifies the user instead of the old password. */
@Component({
  selector: 'app-reset-password',
  imports: [
    ButtonSmscodeComponent,
    EyeButtonComponent,
    FormItemComponent,
    IonButton,
    IonContent,
    LoadedRecordComponent,
    MobileEncryptPipe,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './reset-password.page.html',
  styleUrl: '../account-form.scss',
})
export class ResetPasswordPage {
  private readonly http = inject(FrontPasswordHttpService);
  private readonly codes = inject(FrontVerificationCodeHttpService);
  private readonly accounts = inject(AccountService);
  private readonly toast = inject(ToastService);
  private readonly request = inject(BlockingRequest);
  private readonly leavePage = injectLeavePage();

  protected readonly passwordRules = passwordRules;
  protected readonly pwdShown = signal(false);
  protected readonly reenterPwdShown = signal(false);
  /**
   * The controls are named like the fields of `ResetPasswordRequest`, because `submit` sends the
   * raw value of the form as the request. Renaming a control changes what is sent.
   */
  protected readonly form = new FormGroup({
    verificationCode: new FormControl('', { nonNullable: true, validators: FormValidators.required }),
    mobile: new FormControl('', { nonNullable: true, validators: FormValidators.required }),
    password: new FormControl('', {
      nonNullable: true,
      validators: [FormValidators.required, FormValidators.password],
    }),
    reenterPassword: new FormControl('', {
      nonNullable: true,
      validators: [FormValidators.required, FormValidators.password, control => this.differs(control)],
    }),
  });
  /**
   * Fills the form as a side effect of loading. The default keeps the control's value a string if
   * the account has no `mobile`.
   */
  protected readonly account = new LoadedRecord(() =>
    this.accounts.getKnownAccountInfo().pipe(tap(({ mobile = '' }) => this.form.patchValue({ mobile }))),
  );
  /** Sends a new request for each tap on the button. */
  protected readonly sendCode$ = defer(() =>
    this.codes.sendVerificationCode(
      { scene: 'ResetPassword', mobile: this.form.controls.mobile.value },
      undefined,
      skipErrorPopup('all'),
    ),
  ).pipe(map(result => result?.coolDownTime));

  constructor() {
    const { password, reenterPassword } = this.form.controls;
    // Angular doesn't validate a control again when its sibling changes. If both fields hold
    // "abc12345" and the first becomes "abc12346", the second would stay valid without this. The
    // new value is already set when `valueChanges` emits, so `differs` compares with "abc12346".
    password.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => {
      // A second field that the user hasn't edited yet is skipped, so that typing the first
      // password doesn't give it a mismatch error.
      if (reenterPassword.dirty) reenterPassword.updateValueAndValidity();
    });
    this.account.load();
  }

  /**
   * Stays on the page if the form is invalid or the request fails, so that the user can correct
   * the entries and try again.
   */
  protected async submit(): Promise<void> {
    if (!FormValidationUtils.validate(this.form)) return;
    const done = await this.request.send(
      '提交中',
      options => this.http.resetPassword(this.form.getRawValue(), undefined, options),
      // After a lost response, the request can't be repeated, since the code is used up. Only signing in
      // shows which password is valid.
      {
        name: 'resetPassword',
        unknownOutcomeText: '密码可能已重置，请用新密码登录确认；无法登录时，请重新获取验证码再试',
      },
    );
    // A success is an object around the response, so this check also holds for an empty response;
    // `undefined` means that the request failed or another one was running.
    if (!done) return;
    // Not awaited, so that the message doesn't delay leaving the page.
    void this.toast.show({ message: '密码已重置', position: 'middle' });
    await this.leavePage();
  }

  /**
   * Compares with the current value of the first password. Returns `null` if they match, otherwise
   * the message under the key `reenter`.
   */
  private differs({ value }: AbstractControl): { reenter: string } | null {
    // The validator first runs while the form is being created, when `form` isn't set yet.
    const password = this.form?.controls.password.value ?? '';
    return value === password ? null : { reenter: '两次密码输入不一致' };
  }
}
