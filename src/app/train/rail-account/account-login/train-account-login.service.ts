import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup } from '@angular/forms';
import { type Observable, firstValueFrom, map } from 'rxjs';
import { railLoginOptionsKey } from '@app/core/constants/cache-keys';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { reportLoadFailure } from '@app/core/feedback/reload-offer';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { PageDataService } from '@app/core/session/page-data.service';
import { required, trimmed } from '@app/shared/format/forms/blanks';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { AlertWindowService } from '@app/shared/ui/alert-window/alert-window.service';
import type { TrainAccount, TrainLoginResult } from '../rail-account-records';
import { Train12306AccountService } from '../train-12306-account.service';
import { TrainLoginHttpService } from '../train-login-http.service';
import { TrainTurnManualService } from '../train-turn-manual.service';

/**
 * Options of the login page. For a refund or a change, `loginUsername` is the 12306 account that bought the
 * tickets.
 */
export type RailLoginOptions = Pick<TrainAccount, 'loginUsername'>;

/**
 * Results of a failed login after which the user has to verify the phone number. For that, the user sends a
 * text message to 12306 and receives a code.
 */
const solvedBySms: readonly unknown[] = ['NeedCaptcha', 'NeedVerifyMobile'];
/** Results of a failed login that the user can only solve outside the app, for example at a station. */
const solvedOutsideApp: readonly unknown[] = ['CheckIdentity', 'VerifyInTrainStationWithDoc'];

const filled = () => new FormControl('', { nonNullable: true, validators: required });
const ticked = () => new FormControl(true, { nonNullable: true });

/** Logs in to a 12306 account. The methods return true if the booking can continue. */
@Injectable() // provided by the page
export class TrainAccountLoginService {
  private readonly accounts = inject(Train12306AccountService);
  private readonly http = inject(TrainLoginHttpService);
  private readonly agents = inject(TrainTurnManualService);
  private readonly pageData = inject(PageDataService);
  private readonly windows = inject(PopWindowService);
  private readonly alerts = inject(AlertWindowService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('TrainAccountLoginPage');

  readonly form = new FormGroup({
    identity: filled(),
    password: filled(),
    isAgree: ticked(),
    autoLoginNextTime: ticked(),
  });
  readonly accountList = signal<readonly TrainAccount[]>([]);
  readonly loginErrorMessage = signal('');
  /** The stored password of the account that the user has chosen from the list. */
  private readonly storedPassword = signal('');
  private readonly password = toSignal(this.form.controls.password.valueChanges);
  /**
   * True while the password field contains a stored password, which is never shown as text. That includes a
   * user who has edited it and then undone the change.
   */
  readonly isPasswordStored = computed(
    () => !!this.storedPassword() && this.password() === this.storedPassword(),
  );
  private options?: RailLoginOptions;
  private isBusy = false;

  constructor() {
    this.form.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.loginErrorMessage.set(''));
  }

  async start(options?: RailLoginOptions): Promise<void> {
    this.options =
      (await firstValueFrom(this.pageData.get<RailLoginOptions>(railLoginOptionsKey))) ?? options;
    this.preset(this.options);
    await this.loadAccounts();
  }

  async login(): Promise<boolean> {
    if (!this.form.controls.isAgree.value) {
      void this.toast.showToast('请先同意账号授权协议');
      return false;
    }
    if (this.form.invalid) {
      FormUtils.markFormAsTouched(this.form);
      void this.toast.showToast('请填写完整!');
      return false;
    }
    return this.logIn(this.http.login(trimmed(this.form.getRawValue())));
  }

  loginWithExistAccount({ id, loginUsername, loginPassword = '' }: TrainAccount): Promise<boolean> {
    this.storedPassword.set(loginPassword);
    this.form.patchValue({ identity: loginUsername, password: loginPassword });
    return this.logIn(this.http.loginWithExistAccount({ id }));
  }

  async deleteAccount({ id }: TrainAccount): Promise<void> {
    if (!(await this.ask('您确认要删除该账号吗？', '取消', '删除'))) return;
    const deletion = this.accounts.deleteTrainAccountById({ id }).pipe(map(() => true));
    if (await this.send('删除中···', deletion)) void this.toast.showToast('删除成功');
    // Reload the accounts even if the request to delete one failed. If only its response was lost, the
    // account is deleted.
    await this.loadAccounts();
  }

  private async loadAccounts(): Promise<void> {
    const answer = await this.send('请求中···', this.accounts.getTrainAccountsAndCurrentAccount());
    if (!answer) return;
    this.accountList.set(answer.accounts ?? []);
    this.preset(this.options ?? answer.lastLoginAccount);
  }

  private preset(account?: RailLoginOptions): void {
    if (account) this.form.patchValue({ identity: account.loginUsername });
  }

  private async logIn(request: Observable<TrainLoginResult | null>): Promise<boolean> {
    const result = await this.send('登录中···', request);
    if (!result) return false;
    if (result.success) {
      void this.toast.showToast('登录成功');
      return this.goOnBySelf();
    }
    const { description = '', operationOnLoginFail } = result;
    this.loginErrorMessage.set(description);
    if (solvedBySms.includes(operationOnLoginFail)) return this.proveMobile(operationOnLoginFail);
    const reason = description || '12306登录失败';
    if (this.options || solvedOutsideApp.includes(operationOnLoginFail)) {
      // Show only the error. With `options`, the login is for a refund or a change: customer service can't
      // refund or change tickets that the user's own account has bought.
      this.loginErrorMessage.set(reason);
      return false;
    }
    const offer = this.agents.showModal(reason);
    return (await firstValueFrom(offer, { defaultValue: undefined }))?.turnToManualBooking ?? false;
  }

  private async proveMobile(operationOnLoginFail?: string): Promise<boolean> {
    const rule = '根据铁路局规定，你的账号需要先完成短信核验。';
    if (!(await this.ask(rule, '用其他账号登录', '去核验'))) return false;
    const { TrainAccountValidationModalComponent } = await reportLoadFailure(
      import('../mobile-validation/train-account-validation-modal.component'),
    );
    const { identity, password, autoLoginNextTime } = trimmed(this.form.getRawValue());
    const { data } = await this.windows.show<{ verificationSuccess?: boolean }>({
      component: TrainAccountValidationModalComponent,
      componentProps: { options: { identity, password, autoLoginNextTime, operationOnLoginFail } },
      backdropDismiss: false,
      htmlAttributes: { 'aria-label': '手机短信核验' },
    });
    return !!data?.verificationSuccess && this.goOnBySelf();
  }

  /**
   * Called after a successful login: the user's own 12306 account buys the tickets now. After an earlier,
   * failed login, the user may have asked customer service to buy them. That no longer counts. Returns true,
   * since the booking can continue.
   */
  private goOnBySelf(): true {
    this.agents.updateTurnToManualBooking(false);
    return true;
  }

  private async ask(message: string, no: string, yes: string): Promise<boolean> {
    let isWanted = false;
    await firstValueFrom(
      this.alerts.alert({
        title: '温馨提示',
        message,
        iconPath: 'assets/icon/flight/booking-confirm.svg',
        buttons: [{ title: no }, { title: yes, action: () => (isWanted = true) }],
      }),
    );
    return isWanted;
  }

  /** Sends a request if no other one is running. If it fails, shows the error and returns undefined. */
  private async send<T>(message: string, request: Observable<T>): Promise<T | undefined> {
    if (this.isBusy) return undefined;
    this.isBusy = true;
    try {
      return await firstValueFrom(this.loading.cover(message, request));
    } catch (error) {
      BusinessErrorHandler.handleError(error, message, this.logger);
      return undefined;
    } finally {
      this.isBusy = false;
    }
  }
}
