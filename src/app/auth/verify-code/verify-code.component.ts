/*
 * Keeps the typed characters and the token of their picture in one form, so that a result always
 * pairs the two. The first token comes from the caller and `renew` fetches later ones; both go
 * through `show`, which updates the form and the picture's address together. `confirm` closes the
 * window with the form's value if it is valid, and otherwise puts the focus back in the field.
 */
import { Component, OnInit, inject, input, signal, viewChild } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { getBaseUrl } from '@app/core/config/environment';
import { AppRegex } from '@app/core/constants';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { required } from '@app/shared/format/forms/blanks';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { InputValidationComponent } from '@app/shared/ui/input-validation/input-validation.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { CaptchaHttpService, captchaImagePath } from './captcha-http.service';

/**
 * Both values belong to the same picture: characters read from one must not be combined with the
 * token of another.
 */
export interface CaptchaResult {
  captchaCode: string;
  captchaToken: string;
}

/** Modal with a captcha: the user types the characters of a picture. Closes with a `CaptchaResult`. */
@Component({
  selector: 'app-verify-code',
  imports: [
    InputValidationComponent,
    IonButton,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
  ],
  templateUrl: './verify-code.component.html',
  styleUrl: './verify-code.component.scss',
})
export class VerifyCodeComponent implements OnInit {
  private readonly http = inject(CaptchaHttpService);
  private readonly logger = getLogger('VerifyCodeComponent');

  readonly captchaToken = input('');

  /**
   * The token is required as well, so without one the window can't close with a result.
   */
  protected readonly form = new FormGroup({
    captchaCode: new FormControl('', {
      nonNullable: true,
      validators: [required, Validators.pattern(AppRegex.verifyCodeRegx)],
    }),
    captchaToken: new FormControl('', { nonNullable: true, validators: required }),
  });
  protected readonly messages = {
    required: '验证码不能为空',
    pattern: '只能是四位英文字母或数字组合',
  };
  protected readonly imageUrl = signal('');
  protected readonly close = injectCloseWindow();
  private readonly codeInput = viewChild.required(OrvoInputComponent);

  constructor() {
    // Set the focus only after the modal has opened, because the modal takes it while opening.
    const modal = inject(IonModalToken, { optional: true });
    // Outside a modal the injected value is null and no focus is set. `codeInput` is read only
    // when the event fires, since reading it in the constructor, before the view exists, would
    // throw.
    modal?.addEventListener('ionModalDidPresent', () => this.codeInput().setFocus(), { once: true });
  }

  /**
   * The input has no value from the parent yet in the constructor. It is read once here, so
   * changing it later doesn't change the picture.
   */
  ngOnInit(): void {
    this.show(this.captchaToken());
  }

  /**
   * If the request fails, the picture, its token and the typed characters all stay, and the user
   * can still confirm them.
   */
  protected renew(): void {
    this.http.getCaptchaToken().subscribe({
      next: token => {
        this.show(token);
        // There is a new picture: clear the characters that the user typed for the previous one.
        this.form.controls.captchaCode.reset();
        this.codeInput().setFocus();
      },
      error: (error: unknown) => BusinessErrorHandler.handleError(error, 'getCaptchaToken', this.logger),
    });
  }

  /**
   * Touching the controls first brings up the message even for a field that the user never
   * entered.
   */
  protected confirm(): void {
    FormUtils.markFormAsTouched(this.form);
    // `satisfies` makes the compiler reject a form whose fields no longer fit `CaptchaResult`.
    if (this.form.valid) void this.close(this.form.getRawValue() satisfies CaptchaResult);
    else this.codeInput().setFocus();
  }

  /**
   * For the token `second` the address ends in `getImage?captchaToken=second`. Change token and
   * address only together, or the user's answer is sent with the wrong token.
   */
  private show(token: string): void {
    this.form.controls.captchaToken.setValue(token);
    this.imageUrl.set(getBaseUrl() + captchaImagePath(token));
  }
}
