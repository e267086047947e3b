/*
 * Connects the sign-in template to `MobileLoginService`, which owns the form and sends the
 * requests. The component provides that service itself, so a newly opened page starts with a fresh
 * form and mode. A sign-in passes two gates here, the validity of the form and the consent line,
 * before the service takes over. The page also looks for an invitation at the start and after each
 * resume, moves the focus between fields, and reports its opening and closing to the analytics.
 */
import { Component, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { Title } from '@angular/platform-browser';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { AppStatusService } from '@app/core/common/app-status.service';
import { CompanyService } from '@app/core/common/company.service';
import { DebugConsoleService } from '@app/core/common/debug-console.service';
import { environment } from '@app/core/config/environment';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { Analytics } from '@app/core/reporting/analytics';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { EyeButtonComponent } from '@app/shared/ui/eye-button/eye-button.component';
import { InputValidationComponent } from '@app/shared/ui/input-validation/input-validation.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { ConsentLineComponent } from '../consent-line.component';
import { FrontLoginHttpService } from '../front-login-http.service';
import { SmsCodeFieldComponent } from '../sms-code-field/sms-code-field.component';
import { MobileLoginService } from './mobile-login.service';
import { PasswordLoginService } from './password-login.service';
import { RegisterLinksComponent } from './register-links.component';

const { isOnline, version, serverName, serverNo } = environment;

/** The sign-in page. The user types a mobile number and either an SMS code or a password. */
@Component({
  selector: 'app-mobile-login',
  imports: [
    ConsentLineComponent,
    EyeButtonComponent,
    InputValidationComponent,
    IonButton,
    IonContent,
    IonFooter,
    OrvoInputComponent,
    ReactiveFormsModule,
    RegisterLinksComponent,
    SmsCodeFieldComponent,
    ThrottleClickDirective,
  ],
  providers: [MobileLoginService, PasswordLoginService],
  templateUrl: './mobile-login.page.html',
  styleUrl: './mobile-login.page.scss',
})
export class MobileLoginPage {
  private readonly service = inject(MobileLoginService);
  private readonly front = inject(FrontLoginHttpService);
  private readonly popWindow = inject(PopWindowService);
  private readonly debugConsole = inject(DebugConsoleService);
  protected readonly company = inject(CompanyService);
  /** The app's name, read from the title: `CompanyService` can add the name of a partner company there. */
  protected readonly product = inject(Title).getTitle();

  protected readonly form = this.service.form;
  protected readonly isPasswordLogin = this.service.isPasswordLogin;
  protected readonly isInVitation = this.service.isInVitation;
  /**
   * An arrow function, so `this` stays the page when the function is passed on as a value.
   */
  protected readonly requestCode = (mobile: string) => this.front.sendVerificationCode({ mobile });
  protected readonly passwordShown = signal(false);
  /**
   * Tells testers which build and server they use; empty if `isOnline` is set. With version 1.2,
   * server name "test" and number 3 it gives "1.2 test-3", and without a number "1.2 test".
   */
  protected readonly currentMode = isOnline
    ? ''
    : `${version} ${serverName}${serverNo ? `-${serverNo}` : ''}`;
  protected readonly mobileMessages = { pattern: '请输入1开头的11位手机号' };

  /**
   * A required view query throws if it is read before the view exists, so read these fields only
   * in handlers, not in the constructor.
   */
  private readonly mobileField = viewChild.required<OrvoInputComponent>('mobileField');
  /** The input field for the password or the SMS code. The page shows only one of them. */
  private readonly secretField = viewChild.required<OrvoInputComponent | SmsCodeFieldComponent>(
    'secretField',
  );
  private readonly consent = viewChild.required(ConsentLineComponent);
  private logoTaps = 0;
  private lastLogoTap = 0;

  constructor() {
    this.service.readInvitation();
    // A link can bring the app back to the front while this page is already open, so the first
    // read is not enough. `takeUntilDestroyed()` without an argument needs an injection context,
    // which is why the subscription is made in the constructor.
    inject(AppStatusService)
      .onResume()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.service.readInvitation());
    Analytics.trackPageBegin('登录页');
    inject(DestroyRef).onDestroy(() => Analytics.trackPageEnd('登录页'));
  }

  protected switchMode(): void {
    // Hides the characters again, so that a password typed after switching back does not start out
    // readable.
    this.passwordShown.set(false);
    this.service.switchMode();
  }

  protected toSecretField(): void {
    this.secretField().setFocus();
  }

  protected login(): void {
    // Angular leaves disabled controls out of the validity check, so the field of the other
    // sign-in mode can't block this one.
    if (this.form.invalid) {
      FormUtils.markFormAsTouched(this.form);
      // Moves the focus to the first field that needs a correction: the mobile number if it is
      // wrong, otherwise the password or SMS code.
      (this.form.controls.mobile.valid ? this.secretField() : this.mobileField()).setFocus();
    } else if (this.consent().check()) {
      void this.service.login();
    }
  }

  protected async showServiceNumbers(): Promise<void> {
    // Imported on demand, so the component is loaded only when a user asks for the numbers.
    const { ServerNumbersComponent } = await import('@app/mine/tel/server-numbers/server-numbers.component');
    await this.popWindow.show({
      component: ServerNumbersComponent,
      showBackdrop: true,
      backdropDismiss: true,
    });
  }

  /** Three quick taps on the logo open the debug console. Customer support asks users to do this. */
  protected tapLogo(): void {
    const now = Date.now();
    // Measures the gap to the previous tap, not to the first one: taps at 0, 900 and 1800 ms count
    // as 1, 2, 3. A pause of 1000 ms or more starts again at 1.
    this.logoTaps = now - this.lastLogoTap < 1000 ? this.logoTaps + 1 : 1;
    this.lastLogoTap = now;
    // Compares with exactly 3, so a fourth quick tap does not open a second console.
    if (this.logoTaps === 3) void this.debugConsole.create();
  }
}
