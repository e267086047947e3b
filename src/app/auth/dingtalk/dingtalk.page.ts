/*
 * Exchanges a DingTalk code for a session token, loads the user and opens the home tab that fits
 * the type of their company. `enter` checks the surroundings and the company id, then gets the
 * code; `login` does the rest in a fixed order, since each step needs the session left by the one
 * before. Failures end in `hasFailed`, with which the splash offers to call `enter` again. Without
 * a usable company id, the user goes to the normal login page instead.
 */
import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { firstValueFrom } from 'rxjs';
import { getHomeTabPath } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { isExpiredLogin } from '@app/core/http/app-error';
import { skipSignInRedirect } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { AccountLoginHttpService } from '../account-login-http.service';
import { LinkSessionService } from '../link-session.service';
import { SignInSplashComponent } from '../sign-in-splash/sign-in-splash.component';
import { DingtalkService } from './dingtalk.service';

const DingTalkAppType = { InternalApp: 'InternalApp', ThirdPartyApp: 'ThirdPartyApp' } as const;

/** The first page when the app is opened inside DingTalk. Signs the user in with a code from DingTalk. */
@Component({
  selector: 'app-dingtalk',
  imports: [IonContent, SignInSplashComponent],
  template: `
    <ion-content>
      <app-sign-in-splash text="钉钉登录加载中" [hasFailed]="hasFailed()" (retry)="enter()" />
    </ion-content>
  `,
})
export class DingTalkPage {
  private readonly dingtalk = inject(DingtalkService);
  private readonly http = inject(AccountLoginHttpService);
  private readonly session = inject(LinkSessionService);
  private readonly auth = inject(AuthService);
  private readonly policy = inject(CorpPolicyService);
  private readonly storage = inject(StorageService);
  private readonly alert = inject(AlertService);
  private readonly router = inject(RouterService);
  private readonly logger = getLogger('DingTalkPage');
  /**
   * Read once when the page is created, so a retry uses the same company id.
   */
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  protected readonly hasFailed = signal(false);

  constructor() {
    void this.enter();
  }

  protected async enter(): Promise<void> {
    this.hasFailed.set(false);
    if (!this.dingtalk.isDingTalk()) return this.fail('请在钉钉里打开');
    this.logger.info('queryParams', this.params);
    const { corpId } = this.params;
    // In a link from a message, `corpId` is still "$CORPID$": only DingTalk's workbench replaces that text.
    if (corpId && !corpId.includes('$')) {
      // The result only tells whether a code arrived. `login` runs on its own after that and
      // reports its own failures.
      const hasCode = await this.dingtalk.getDingTalkCode(corpId, code => void this.login(corpId, code));
      // The service has already shown a message, so only the flag is set here; `fail` would show a
      // second one.
      if (!hasCode) this.hasFailed.set(true);
      return;
    }
    await this.router.navigateRoot('/auth/login');
    this.showMessage('没有获取到登录corpId，即将转到登录页面');
  }

  private async login(dingCorpId: string, authCode: string): Promise<void> {
    const { InternalApp: appType } = DingTalkAppType;
    let token: string;
    try {
      // `as const` keeps the literal types of the fixed texts, which would otherwise widen to
      // string.
      const request = { dingCorpId, authCode, operateSource: 'Ding', appType } as const;
      token = await firstValueFrom(this.http.getLoginToken(request, undefined, skipSignInRedirect()));
    } catch (error) {
      this.logger.warn('loginByDingtalkCode', error);
      // Without the old session, the next attempt can succeed.
      if (isExpiredLogin(error)) await this.storage.clearUserToken();
      // An error with an empty message gets the general text, so the alert is never blank.
      return this.fail((error as Error).message || '登录失败，请重试');
    }
    // Removes what an earlier session has stored. This has to happen before the new token is
    // stored, or it could be wiped as well.
    await this.storage.clear();
    await this.session.storeSession(token);
    this.policy.refreshCorpPolicy();
    // Both requests need the stored token but not each other, so they run side by side. Only the
    // user is used here. The reason for a missing user is shown through the callback.
    const [user] = await Promise.all([
      this.session.loadEmployee(reason => this.showMessage(reason)),
      this.session.loadMap(),
    ]);
    if (!user) return this.hasFailed.set(true);
    // Set only once the user has loaded, so a failed attempt leaves the earlier value in place.
    this.auth.dingtalkCorpId = dingCorpId;
    await this.session.publish(user, true, token, { isLinkLogin: true });
    await this.router.navigateRoot(getHomeTabPath(user.corpConfig.corpType), false, {
      queryParams: { isLinkLogin: true },
    });
  }

  private fail(message: string): void {
    this.hasFailed.set(true);
    this.showMessage(message);
  }

  private showMessage(message: string): void {
    // The message can contain text from a caught error. Escaping shows characters such as "<" as
    // they are instead of reading them as HTML.
    this.alert.show({ message: escapeHtml(message), buttons: ['确定'] });
  }
}
