/*
 * Shows the field and the send button, while the parent owns both form controls and supplies the
 * call that requests a code. The typed mobile number flows from its control into the `typedMobile`
 * signal, which enables the button and becomes the argument of `request`. The outcome goes back to
 * the button through `codeResult`, after a failure too.
 */
import { Component, computed, inject, input, output, signal, viewChild } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { Observable, firstValueFrom, startWith, switchMap } from 'rxjs';
import { AppRegex } from '@app/core/constants/patterns';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { InputValidationComponent } from '@app/shared/ui/input-validation/input-validation.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { SmsCodeButtonComponent } from '@app/shared/ui/sms-code-btn/sms-code-button.component';
import type { VerificationCodeResult } from '../records';

/** Field for an SMS code, with the button that sends a code to `mobile`. */
@Component({
  selector: 'app-sms-code-field',
  imports: [InputValidationComponent, OrvoInputComponent, ReactiveFormsModule, SmsCodeButtonComponent],
  template: `
    <div class="mvr-field">
      <app-orvo-input
        type="tel"
        inputmode="numeric"
        autocomplete="one-time-code"
        enterkeyhint="go"
        [formControl]="code()"
        [placeholder]="placeholder()"
        [maxlength]="6"
        (keydown.enter)="enter.emit()"
      />
      <app-sms-code-btn
        [codeResult]="codeResult()"
        [disabled]="!isMobileValid()"
        [account]="typedMobile()"
        (send)="sendCode()"
      />
    </div>
    <app-input-validation [control]="code()" [errors]="messages" />
  `,
  styles: `
    :host {
      display: block;
    }
    app-input-validation {
      display: block;
      min-height: 20px;
      padding-left: 16px;
    }
  `,
})
export class SmsCodeFieldComponent {
  readonly mobile = input.required<FormControl<string>>();
  readonly code = input.required<FormControl<string>>();
  readonly placeholder = input.required<string>();
  readonly request = input.required<(mobile: string) => Observable<VerificationCodeResult>>();
  readonly enter = output<void>();

  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('SmsCodeFieldComponent');
  /**
   * A required query throws if it is read before the view exists, so `setFocus` must not be called
   * earlier than that.
   */
  private readonly field = viewChild.required(OrvoInputComponent);

  /**
   * A form control isn't a signal, so `computed` would miss its changes. `startWith` delivers a
   * number that was entered before this subscription, and `switchMap` leaves the old control if
   * the parent passes another.
   */
  protected readonly typedMobile = toSignal(
    toObservable(this.mobile).pipe(switchMap(mobile => mobile.valueChanges.pipe(startWith(mobile.value)))),
    { initialValue: '' },
  );
  protected readonly isMobileValid = computed(() => AppRegex.mobile.test(this.typedMobile()));
  protected readonly codeResult = signal<VerificationCodeResult | undefined>(undefined);
  protected readonly messages = { pattern: '验证码为六位数字' };

  setFocus(): void {
    this.field().setFocus();
  }

  protected async sendCode(): Promise<void> {
    try {
      // The copy is a new object even if `request` returns the same one again, so the button is
      // told of each send. An observable that completes without a value rejects here and is
      // handled as a failure.
      this.codeResult.set({ ...(await firstValueFrom(this.request()(this.typedMobile()))) });
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'sendVerificationCode', this.logger);
      // No wait came from the gateway, so the button gets 10 seconds. The return below skips the
      // toast and leaves the focus where it is.
      this.codeResult.set({ coolDownTime: 10 });
      return;
    }
    void this.toast.show({ message: '验证码已发送' });
    this.setFocus();
  }
}
