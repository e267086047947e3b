import { Component, OnInit, inject, input, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { NavService } from '@app/core/navigation/nav.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { EyeButtonComponent } from '@app/shared/ui/eye-button/eye-button.component';
import { InputValidationComponent } from '@app/shared/ui/input-validation/input-validation.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { TrainAccount } from '../rail-account-records';
import { type RailLoginOptions, TrainAccountLoginService } from './train-account-login.service';

/** Returns the characters that the user has entered between `before` and `after`. */
function typedText(value: string, before: string, after: string, inputType = ''): string {
  if (/^(delete|history)/.test(inputType)) return '';
  // A password manager replaces the whole text, wherever the cursor stands.
  if (!value.startsWith(before) || !value.endsWith(after)) return value;
  return value.slice(before.length, value.length - after.length);
}

/**
 * The login page for a 12306 account. Closes with `loginSuccess` if the booking can continue: after a login,
 * or if the user lets customer service buy the tickets.
 */
@Component({
  selector: 'app-train-account-login',
  imports: [
    CustomBackButtonComponent,
    EyeButtonComponent,
    InputValidationComponent,
    IonButton,
    IonCheckbox,
    IonContent,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './train-account-login.page.html',
  styleUrl: './train-account-login.page.scss',
  providers: [TrainAccountLoginService],
})
export class TrainAccountLoginPage implements OnInit {
  readonly options = input<RailLoginOptions>();

  protected readonly service = inject(TrainAccountLoginService);
  private readonly stack = inject(NavService);
  protected readonly close = injectCloseWindow();
  protected readonly form = this.service.form;
  protected readonly passwordShown = signal(false);
  /**
   * The text before and after the part of a stored password that the user is changing. Undefined if the field
   * contains no stored password.
   */
  private rest?: { before: string; after: string };

  ngOnInit(): void {
    void this.service.start(this.options());
  }

  protected async login(): Promise<void> {
    await this.leaveAfter(this.service.login());
  }

  protected async loginWith(account: TrainAccount): Promise<void> {
    await this.leaveAfter(this.service.loginWithExistAccount(account));
  }

  protected async showAgreement(): Promise<void> {
    const { SpecialStatementComponent } =
      await import('@app/shared/ui/statement/special-statement.component');
    await this.stack.push(this.stack.nav, SpecialStatementComponent, { type: 'protocol', mode: 'modal' });
  }

  /** Called before each change of the password field by the user. */
  protected beforeEdit({ target }: Event): void {
    const { value, selectionStart, selectionEnd } = target as HTMLInputElement;
    this.rest = this.service.isPasswordStored()
      ? { before: value.slice(0, selectionStart ?? 0), after: value.slice(selectionEnd ?? 0) }
      : undefined;
  }

  /**
   * Called after each change of the password field by the user. The first change removes all of a stored
   * password, because the rest of it could be shown as text. Only the characters that the user has typed
   * stay.
   */
  protected afterEdit(event: Event): void {
    const { rest } = this;
    if (!rest) return;
    this.rest = undefined;
    const field = event.target as HTMLInputElement;
    field.value = typedText(field.value, rest.before, rest.after, (event as InputEvent).inputType);
    this.form.patchValue({ password: field.value });
  }

  private async leaveAfter(login: Promise<boolean>): Promise<void> {
    if (await login) await this.close({ loginSuccess: true });
  }
}
