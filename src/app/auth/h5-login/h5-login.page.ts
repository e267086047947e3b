import { Component, DestroyRef, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { takeOutOfUrl } from '@app/core/common/url-query';
import { getHomeTabPath } from '@app/core/constants';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorType, isExpiredLogin, isBusinessError } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService, isSendable } from '@app/core/session/storage.service';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { productOfPage, resolveLinkLoginTarget } from '../link-login-target';
import { LinkSessionService } from '../link-session.service';
import { LoginChangeService } from '../login-change.service';
import { SignInSplashComponent } from '../sign-in-splash/sign-in-splash.component';

/**
 * The page that a login link from another system opens. Signs the user in with the token in the link, then
 * opens the page that the link names. Until then, the token stays in the browser's address: after a reload, the
 * sign-in starts again.
 */
@Component({
  selector: 'app-h5-login',
  imports: [IonContent, SignInSplashComponent],
  template: `
    <ion-content>
      <app-sign-in-splash [hasFailed]="hasFailed()" [reason]="refusal()" (retry)="enter()" />
    </ion-content>
  `,
})
export class H5LoginPage {
  private readonly session = inject(LinkSessionService);
  private readonly change = inject(LoginChangeService);
  private readonly loginInfo = inject(EmployeeLoginInfoService);
  private readonly policy = inject(CorpPolicyService);
  private readonly storage = inject(StorageService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);
  private readonly route = inject(ActivatedRoute).snapshot.queryParamMap;
  protected readonly hasFailed = signal(false);
  protected readonly refusal = signal('');

  constructor() {
    // For the case that the alert about an expired link has closed this page.
    inject(DestroyRef).onDestroy(() => takeOutOfUrl('token'));
    void this.enter();
  }

  protected async enter(): Promise<void> {
    this.hasFailed.set(false);
    this.refusal.set('');
    const token = this.param('token');
    if (!token) {
      await this.router.navigateRoot('/auth/login');
      return;
    }
    if (!(await this.mayEnter(token))) return;
    await this.storage.clearUserToken();
    await this.session.storeSession(token);
    this.policy.refreshCorpPolicy();
    const initPage = this.param('initPage');
    const [user, info] = await Promise.all([
      this.session.loadEmployee(reason => this.refusal.set(reason)),
      this.session.orNothing(this.loginInfo.getInfo(productOfPage(initPage), true), 10_000),
      this.session.loadMap(),
    ]);
    if (!user) {
      this.hasFailed.set(true);
      return;
    }
    const approval = info?.approval;
    const isLinkLogin = !!approval;
    await this.session.publish(user, isLinkLogin, token, approval && { isLinkLogin: true, approval });
    const { corpType } = user.corpConfig;
    const target = resolveLinkLoginTarget(initPage, this.param('orderId'), corpType);
    takeOutOfUrl('token');
    const options = { queryParams: { isLinkLogin }, replaceUrl: true };
    const isOpen = await this.router.navigateRoot(target, false, options);
    // The link may name a page that the app doesn't have: open the home tab instead.
    if (!isOpen && target !== 'tabs')
      await this.router.navigateRoot(getHomeTabPath(corpType), false, options);
  }

  /**
   * Returns true if the user may be signed in with the token of the link. Otherwise opens the app with the
   * current session, or shows a retry button after a network failure.
   */
  private async mayEnter(token: string): Promise<boolean> {
    let message = '';
    try {
      if (!isSendable(token)) throw new AppError(ErrorType.auth, 0, '');
      if (await this.change.confirmLoginChange(token)) return true;
    } catch (error) {
      if (isBusinessError(error)) {
        message = error.message;
      } else if (isExpiredLogin(error)) {
        message = (await this.storage.hasLogin()) ? '链接已失效，仍使用当前账号' : '登录失效,请重新登录';
      } else {
        // The page shows the button 重试: after a network failure, another try may succeed.
        this.hasFailed.set(true);
        return false;
      }
    }
    takeOutOfUrl('token');
    await this.router.navigateRoot('tabs', false, { replaceUrl: true });
    if (message) void this.toast.show({ message });
    return false;
  }

  /**
   * Reads a parameter of the login link. Some systems write it before the "#" of the address, others after
   * it.
   */
  private param(name: string): string | null {
    return this.route.get(name) ?? new URLSearchParams(location.search).get(name);
  }
}
