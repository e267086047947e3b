/*
 * Registers a mobile number with an SMS code and starts a session from the result. The `entry`
 * query parameter chooses between two kinds of registration, and `choose` keeps that choice both
 * in the form, which is sent, and in a signal, from which the page derives its state. The service
 * numbers are loaded separately and don't hold up the registration. `register` goes on to the tabs
 * only after the session has been stored.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { catchError, firstValueFrom, map, of } from 'rxjs';
import { CommonHttpService } from '@app/core/common/common-http.service';
import { environment } from '@app/core/config/environment';
import { CorpType } from '@app/core/constants';
import { LoadingService } from '@app/core/feedback/loading.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { errorReport } from '@app/core/reporting/error-report';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { InputValidationComponent } from '@app/shared/ui/input-validation/input-validation.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { AccountRegisterHttpService } from '../account-register-http.service';
import { ConsentLineComponent } from '../consent-line.component';
import { FrontVerificationCodeHttpService } from '../front-verification-code-http.service';
import { RegisterScene } from '../records';
import { SessionStartService } from '../session-start.service';
import { codeControl, mobileControl } from '../sign-in-controls';
import { SmsCodeFieldComponent } from '../sms-code-field/sms-code-field.component';

/**
 * The page on which private persons and civil servants register a personal membership, with which they book
 * trips for themselves. It also shows where organisations can register.
 */
@Component({
  selector: 'app-gp-register',
  imports: [
    ConsentLineComponent,
    InputValidationComponent,
    IonButton,
    IonContent,
    IonFooter,
    OrvoInputComponent,
    ReactiveFormsModule,
    SmsCodeFieldComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './gp-register.page.html',
  styleUrl: './gp-register.page.scss',
})
export class GpRegisterPage {
  private readonly codes = inject(FrontVerificationCodeHttpService);
  private readonly http = inject(AccountRegisterHttpService);
  private readonly session = inject(SessionStartService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly logger = getLogger('GpRegisterPage');

  /**
   * The raw value of this form is the request itself. `operateSource` and `registerScene` are
   * therefore controls too, and a control added here is sent along.
   */
  protected readonly form = new FormGroup({
    mobile: mobileControl(),
    verificationCode: codeControl(),
    operateSource: new FormControl(environment.operateSource, { nonNullable: true }),
    registerScene: new FormControl<RegisterScene>('SK', { nonNullable: true }),
  });
  /**
   * Mirrors the control of the same name, so that computed values can follow it. Change both
   * through `choose`, or the page shows one kind and registers the other.
   */
  protected readonly registerScene = signal<RegisterScene>('SK');
  protected readonly isCivilServant = computed(() => this.registerScene() === 'GovernmentSK');
  /**
   * Is undefined until the form first reports a status, which `isReady` counts as not ready.
   */
  private readonly status = toSignal(this.form.statusChanges);
  protected readonly isReady = computed(() => this.status() === 'VALID');
  protected readonly mobileMessages = { pattern: '请输入1开头的11位号码' };

  /**
   * Starts as an empty list, so the numbers derived from it are undefined until the answer
   * arrives, and stay so if it fails.
   */
  private readonly numbers = toSignal(
    inject(CommonHttpService)
      .getCommonInfoAllCorpType()
      .pipe(
        map(info => info?.numbers ?? []),
        // If the phone numbers of customer service can't be loaded, the page shows its text without them.
        catchError(() => of([])),
      ),
    { initialValue: [] },
  );
  protected readonly civilServantNumber = computed(() => this.numberOf(CorpType.gpSk));
  protected readonly corporationNumber = computed(() => this.numberOf(CorpType.tmc));

  protected readonly codeField = viewChild.required(SmsCodeFieldComponent);
  /**
   * An arrow function keeps `this` when the function is handed on as a value. The request is sent
   * when the returned observable is subscribed to.
   */
  protected readonly requestCode = (mobile: string) =>
    this.codes.sendVerificationCode({ mobile, scene: 'Login' });
  /**
   * A required view child can't be read before the view exists, so it is read in `register` and
   * not in the constructor.
   */
  private readonly consent = viewChild.required(ConsentLineComponent);
  private isBusy = false;

  constructor() {
    // Angular can keep the same page when only the query parameters change. Subscribing, instead
    // of reading a snapshot, makes a new `entry` take effect in that case too.
    inject(ActivatedRoute)
      .queryParams.pipe(takeUntilDestroyed())
      .subscribe(({ entry }) => {
        // The reset must come before `choose`. It puts the `registerScene` control back to "SK"
        // but doesn't touch the signal, so in the other order the civil servants' entry would show
        // their page and still send "SK".
        this.form.reset();
        // A missing or unknown `entry` falls back to `SK`.
        this.choose(entry === RegisterScene.GovernmentSK ? entry : RegisterScene.SK);
      });
  }

  protected choose(scene: RegisterScene): void {
    this.registerScene.set(scene);
    this.form.controls.registerScene.setValue(scene);
  }

  protected async register(): Promise<void> {
    // The consent is checked last, so it isn't asked for while a request is running or the form is
    // still invalid.
    if (this.isBusy || this.form.invalid || !this.consent().check()) return;
    this.isBusy = true;
    try {
      const request = this.http.registerVerificationCode(this.form.getRawValue());
      const result = await firstValueFrom(this.loading.cover('正在注册', request));
      // If no session could be stored, the user stays on the page with their input. `finally`
      // still runs after this return and allows another attempt.
      if (!(await this.session.storeSession(result, false))) return;
      errorReport.captureMessage('GP注册');
      await this.router.navigateRoot('tabs');
    } catch (error) {
      this.logger.warn('registerVerificationCode', error);
      BusinessErrorHandler.handleError(error, 'registerVerificationCode', this.logger);
    } finally {
      // Is reached only after the navigation has ended, so a second click during the change of
      // page has no effect.
      this.isBusy = false;
    }
  }

  private numberOf(corpType: string): string | undefined {
    // Takes the first entry of that type. Because it reads the `numbers` signal, the computed
    // values that call it are worked out again once the list has loaded.
    return this.numbers().find(entry => entry.corpType === corpType)?.serviceNumber;
  }
}
