import { Component, DestroyRef, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { type Observable, firstValueFrom } from 'rxjs';
import type { ProductType } from '@app/core/constants';
import { StorageKeys, wechatOpenidCacheKey } from '@app/core/constants/storage-keys';
import { takeOutOfUrl } from '@app/core/common/url-query';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, failureKindOf, isExpiredLogin } from '@app/core/http/app-error';
import { skipSignInRedirect } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { PlatformService } from '@app/core/navigation/platform.service';
import { RouterService } from '@app/core/navigation/router.service';
import { Analytics } from '@app/core/reporting/analytics';
import { WechatAppId } from '@app/core/session/auth.service';
import type { AccountLoginResult } from '@app/core/session/records';
import { StorageService } from '@app/core/session/storage.service';
import { WechatBinder } from '@app/core/session/wechat-binder.service';
import { WechatCodeService } from '@app/core/session/wechat-code.service';
import { WechatConfigService } from '@app/core/wechat/wechat-config.service';
import { EmployeeHttpService } from '../employee-http.service';
import { resolveLinkLoginTarget } from '../link-login-target';
import { LoginChangeService } from '../login-change.service';
import { SessionStartService } from '../session-start.service';
import { SignInSplashComponent } from '../sign-in-splash/sign-in-splash.component';
import { WechatLoginHttpService } from './wechat-login-http.service';

/**
 * Returns the user's WeChat id (`openId`) from an error of the gateway. If no account is connected with this
 * WeChat user yet, the gateway refuses the sign-in, and the error contains the id.
 */
const openIdOfRefusal = (error: unknown): string | undefined =>
  error instanceof AppError ? (error.data as { openId?: string } | undefined)?.openId : undefined;

/** The page that WeChat opens with a one-time code. The code signs the user in. */
@Component({
  selector: 'app-wechat',
  imports: [IonContent, SignInSplashComponent],
  template: `<ion-content><app-sign-in-splash text="微信登录加载中" /></ion-content>`,
})
export class WechatPage {
  private readonly http = inject(WechatLoginHttpService);
  private readonly employees = inject(EmployeeHttpService);
  private readonly binder = inject(WechatBinder);
  private readonly codes = inject(WechatCodeService);
  private readonly wechat = inject(WechatConfigService);
  private readonly session = inject(SessionStartService);
  private readonly change = inject(LoginChangeService);
  private readonly storage = inject(StorageService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('WechatPage');

  constructor() {
    Analytics.trackPageBegin('WechatLogin');
    inject(DestroyRef).onDestroy(() => Analytics.trackPageEnd('WechatLogin'));
    const { queryParamMap } = inject(ActivatedRoute).snapshot;
    const code = queryParamMap.get('code');
    // Remove the code from the address, because WeChat accepts it only once.
    takeOutOfUrl('code');
    takeOutOfUrl('state');
    // WeChat opens this page in its own browser. In any other browser, the link was copied, and the code may
    // sign in the wrong person.
    if (code && inject(PlatformService).isInWechat) void this.take(code, queryParamMap.get('state'));
    else void this.showSignInError();
  }

  private async showSignInError(): Promise<void> {
    if (await this.storage.hasLogin()) return void this.router.navigateRoot('/tabs');
    await this.alert.showAlertWithSingleButton({
      message: '没有获取到登录code，即将转到登录页面',
      backdropDismiss: false,
      okCallback: () => void this.router.navigateRoot('/auth/login'),
    });
  }

  private async take(code: string, state: string | null): Promise<void> {
    const purpose = await this.codes.takePurpose(state);
    if (!purpose) return this.login(code);
    if (purpose.kind === 'pay') return this.backToPayment(code, purpose.bizType, purpose.orderId);
    await this.router.navigateRoot('/tabs');
    await this.binder.tryBinding(code);
  }

  /**
   * The user has tapped "pay", but the app first needs their WeChat id (`openId`). So WeChat has opened this
   * page with a code. This method exchanges the code for the id and opens the order, where the user can now
   * pay. Unlike `login`, it doesn't sign in the owner of the WeChat account: the same user stays signed in.
   */
  private async backToPayment(code: string, bizType: ProductType, orderId: string): Promise<void> {
    let openId: string | undefined;
    try {
      openId = (await firstValueFrom(this.signIn(code)))?.openId;
      this.codes.isIdUnavailable = !openId;
    } catch (error) {
      openId = openIdOfRefusal(error);
      this.codes.isIdUnavailable = !openId && !['lost', 'unsent'].includes(failureKindOf(error));
    }
    if (openId) await this.storage.saveValue(wechatOpenidCacheKey, openId);
    this.codes.receivedId = openId;
    const user = await this.storage.getCurrentUser();
    const order = resolveLinkLoginTarget(`${bizType}Detail`, orderId, user?.corpConfig?.corpType);
    // The order's page doesn't open if a guard's request gets no response.
    if (!(await this.router.navigateRoot(order))) await this.router.navigateRoot('/tabs');
    void this.toast.show({
      message: openId ? '微信授权成功，请继续支付' : '微信授权失败，尚未付款，请再试一次',
    });
  }

  /** Signs in the owner of the WeChat account. If another user is signed in, that user must agree first. */
  private async login(code: string): Promise<void> {
    Analytics.trackEvent('WechatLogin');
    const isSignedIn = await this.storage.hasLogin();
    try {
      const result = await firstValueFrom(this.signIn(code));
      if (!isSignedIn || (await this.mayReplace(result))) {
        await this.storage.clearUserToken();
        if (!(await this.session.storeSession(result))) return;
        // Payments now use the id in the session. The stored id may belong to an earlier WeChat account.
        await this.storage.remove(wechatOpenidCacheKey);
        this.codes.receivedId = result.openId;
        if (!result.employeeToken) {
          await this.router.navigateRoot('/auth/wechat/login/invitation-process');
          return;
        }
      }
    } catch (error) {
      this.logger.warn('loginWechat', error);
      if (!isSignedIn || (await this.hasExpired())) return this.retryOrOfferBinding(error);
    }
    await this.router.navigateRoot('/tabs');
  }

  private signIn(code: string): Observable<AccountLoginResult> {
    const request = { appId: WechatAppId, code, operateSource: 'WechatH5' } as const;
    return this.http.loginWechat(request, undefined, skipSignInRedirect());
  }

  /**
   * Asks the signed-in user whether to sign in with the WeChat account instead. An account without
   * `employeeToken` has no identity yet and can't use the app: then no question appears, and the current user
   * stays signed in.
   */
  private async mayReplace({ employeeToken }: AccountLoginResult): Promise<boolean> {
    return !!employeeToken && this.change.confirmLoginChange(employeeToken);
  }

  /** True if the current session has expired. The user then has to sign in again to bind the WeChat account. */
  private async hasExpired(): Promise<boolean> {
    const request = this.employees.getEmployeeInfo(undefined, undefined, skipSignInRedirect('lost'));
    const error = await firstValueFrom(request).then(
      () => undefined,
      (reason: unknown) => reason,
    );
    return isExpiredLogin(error);
  }

  /**
   * Requests a new code if the old session shows that the WeChat account is bound: WeChat reopens pages, for
   * example from 浮窗, with their first code, which is valid only once. Otherwise opens the sign-in by SMS code,
   * after which the user can bind the account.
   */
  private async retryOrOfferBinding(error: unknown): Promise<void> {
    const session = await this.storage.getAccountLoginCache();
    // With the tokens of an old session, the gateway would also refuse the next sign-in. Without the session, there
    // is only one retry.
    await this.storage.clearUserToken();
    const isBound = !!session?.openId && !openIdOfRefusal(error);
    // WeChat's edition for companies refuses to give codes.
    if (isBound && this.wechat.isInWechat) return this.codes.requestCode();
    await this.storage.saveValue(StorageKeys.wechatShouldBind, true);
    await this.router.navigateRoot('/auth/wechat/login');
  }
}
