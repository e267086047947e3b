/*
 * Changes a mobile number in two steps. `checkMobile` validates the number alone and asks the
 * gateway about it; if that succeeds, `mobileChecked` is set and the first code is sent. `submit`
 * then validates the whole form and sends the change. After a success it leaves the page, reloads
 * the employee record and shows the result, in this order. Both steps send their request through
 * `BlockingRequest` and stop if it returns nothing.
 */
import { Component, Injector, afterNextRender, inject, signal, viewChild } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { map } from 'rxjs';
import { FrontVerificationCodeHttpService } from '@app/auth/front-verification-code-http.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { AccountService } from '@app/core/session/account.service';
import { AuthService } from '@app/core/session/auth.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormValidationUtils } from '@app/shared/format/forms/form-utils';
import { FormValidators } from '@app/shared/format/forms/form-validators';
import { MobileEncryptPipe } from '@app/shared/format/pipes/mobile-encrypt.pipe';
import { ButtonSmscodeComponent } from '@app/shared/ui/button-smscode/button-smscode.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { BlockingRequest } from '../../blocking-request.service';
import {
  AccountModifyMobileHttpService,
  type ModifyMobileResult,
} from '../account-modify-mobile-http.service';

/**
 * Changes the mobile number with which the user signs in. First the gateway checks the new number, then a
 * code confirms it.
 */
@Component({
  selector: 'app-change-mobile',
  imports: [
    ButtonSmscodeComponent,
    FormItemComponent,
    IonButton,
    IonCheckbox,
    IonContent,
    LoadedRecordComponent,
    MobileEncryptPipe,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './change-mobile.page.html',
  styleUrl: '../account-form.scss',
})
export class ChangeMobilePage {
  private readonly http = inject(AccountModifyMobileHttpService);
  private readonly codes = inject(FrontVerificationCodeHttpService);
  private readonly accounts = inject(AccountService);
  private readonly auth = inject(AuthService);
  private readonly alert = inject(AlertService);
  private readonly request = inject(BlockingRequest);
  private readonly injector = inject(Injector);
  private readonly leavePage = injectLeavePage();
  /**
   * Undefined as long as the template doesn't render the button, which is why `checkMobile` waits
   * for the next rendering before it uses it.
   */
  private readonly smsButton = viewChild(ButtonSmscodeComponent);

  protected readonly account = new LoadedRecord(() => this.accounts.getKnownAccountInfo());
  protected readonly mobileChecked = signal(false);
  /**
   * `submit` sends the raw value of this form as the request, so the controls must keep the names
   * of the fields in `ModifyMobileRequest`. The option to update the employee records, too, is on
   * from the start.
   */
  protected readonly form = new FormGroup({
    verificationCode: new FormControl('', { nonNullable: true, validators: FormValidators.required }),
    newMobile: new FormControl('', {
      nonNullable: true,
      validators: [FormValidators.required, FormValidators.mobile],
    }),
    synchronizeModifyEmployeeMobile: new FormControl(true, { nonNullable: true }),
  });
  /**
   * An arrow function, so that it keeps `this` when it is passed on as a value. It reads the
   * number at the time of each call, and emits the cool-down time from the response, or undefined
   * if there is no result.
   */
  protected readonly sendCode = () =>
    this.codes
      .sendVerificationCode(
        { scene: 'ModifyMobile', mobile: this.newMobile },
        undefined,
        skipErrorPopup('all'),
      )
      .pipe(map(result => result?.coolDownTime));

  private get newMobile(): string {
    return this.form.controls.newMobile.value;
  }

  constructor() {
    this.account.load();
  }

  protected async checkMobile(): Promise<void> {
    // Validates this control only: the code is still empty in this step, and the required rule on
    // it would make the whole form fail.
    if (!FormValidationUtils.validate(this.form.controls.newMobile)) return;
    const checked = await this.request.send('验证中', options =>
      this.http.checkMobileModifiable(this.newMobile, undefined, undefined, options),
    );
    // Keeps the form in its first step, so the user can correct the number and try again.
    if (!checked) return;
    this.mobileChecked.set(true);
    // Sends the first code through the button, as if the user had tapped it. Only then does the button count
    // down until the user can request another code.
    afterNextRender(() => void this.smsButton()?.send(), { injector: this.injector });
  }

  protected async submit(): Promise<void> {
    // Covers the number again together with the code.
    if (!FormValidationUtils.validate(this.form)) return;
    const changed = await this.request.send(
      '提交中',
      options => this.http.modifyMobile(this.form.getRawValue(), undefined, options),
      {
        name: 'modifyMobile',
        // Finds out from the account itself whether the change took effect. If the account now has
        // the new number, the result is null, which is also a possible answer of `modifyMobile`;
        // otherwise it is undefined. So an account that still has the old number isn't taken for a
        // success.
        verifyOutcome: options =>
          this.accounts
            .getAccountBasicInfo(options)
            .pipe(map(({ mobile }) => (mobile === this.newMobile ? null : undefined))),
      },
    );
    // Tests the wrapper and not `changed.answer`, because the answer may be null even though the
    // change succeeded.
    if (!changed) return;
    // Leaves the page first, since each navigation closes the alerts.
    await this.leavePage();
    // The account has a new mobile number now. If the user has ticked the box for it, so has their employee
    // record. So load that record again.
    this.auth.refreshEmployeeInfo().subscribe({ error: () => undefined });
    // Not awaited, as nothing here follows the alert.
    void this.showResult(changed.answer);
  }

  private showResult(result: ModifyMobileResult | null): Promise<void> {
    // The names go into a message with markup, so each is escaped before they are joined. Two
    // organisations A and B give "A，B"; a null result or a missing list gives an empty string.
    const names = (result?.failedCorpNames ?? []).map(escapeHtml).join('，');
    const memo = `<br><br><div class="memo">注：${names}存在重复的联系手机号， 无法同步更新</div>`;
    // The note is added only if there are names: when `names` is empty, `names && memo` is empty
    // as well, and the message ends after the request to sign in with the new number.
    return this.alert.showAlertWithSingleButton({
      message: `绑定手机已修改<br>请使用修改后的绑定手机号进行登录${names && memo}`,
      okText: '知道了',
      backdropDismiss: false,
      cssClass: 'account-change',
    });
  }
}
