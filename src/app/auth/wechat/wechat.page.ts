import { Component, DestroyRef, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { firstValueFrom } from 'rxjs';
import { wechatOpenidCacheKey } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { AppError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { Analytics } from '@app/core/reporting/analytics';
import { WechatAppId } from '@app/core/session/auth.service';
import { StorageKeys, StorageService } from '@app/core/session/storage.service';
import { SessionStartService } from '../session-start.service';
import { SignInSplashComponent } from '../sign-in-splash/sign-in-splash.component';
import { WechatLoginHttpService } from './wechat-login-http.service';

/** WeChat sends its users here with a one-time code that signs them in. */
@Component({
  selector: 'app-wechat',
  imports: [IonContent, SignInSplashComponent],
  template: `<ion-content><app-sign-in-splash text="微信登录加载中" /></ion-content>`,
})
export class WechatPage {
  private readonly http = inject(WechatLoginHttpService);
  private readonly session = inject(SessionStartService);
  private readonly storage = inject(StorageService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly logger = getLogger('WechatPage');

  constructor() {
    Analytics.trackPageBegin('WechatLogin');
    inject(DestroyRef).onDestroy(() => Analytics.trackPageEnd('WechatLogin'));
    const { code } = inject(ActivatedRoute).snapshot.queryParams;
    if (code) void this.login(code);
    else void this.explain();
  }

  private explain(): Promise<void> {
    return this.alert.showAlertWithSingleButton({
      message: '没有获取到登录code，即将转到登录页面',
      backdropDismiss: false,
      okCallback: () => void this.router.navigateRoot('/auth/login'),
    });
  }

  private async login(code: string): Promise<void> {
    Analytics.trackEvent('WechatLogin');
    // Should the sign-in fail, the account can be bound with it later.
    await this.storage.saveValue(StorageKeys.wechatCode, code);
    try {
      const request = { appId: WechatAppId, code, operateSource: 'WechatH5' } as const;
      const result = await firstValueFrom(this.http.loginWechat(request));
      if (!(await this.session.keep(result))) return;
      await this.storage.saveValue(wechatOpenidCacheKey, result.openId);
      await this.router.navigateRoot('/tabs');
    } catch (error) {
      this.logger.warn('loginWechat', error);
      await this.offerBinding(error);
    }
  }

  private async offerBinding(error: unknown): Promise<void> {
    await this.storage.saveValue(StorageKeys.wechatShouldBind, true);
    const openId = error instanceof AppError && (error.data as { openId?: string } | undefined)?.openId;
    if (openId) await this.storage.saveValue(wechatOpenidCacheKey, openId);
    await this.router.navigateRoot('/auth/wechat/login');
  }
}
