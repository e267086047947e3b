import { Injectable, inject } from '@angular/core';
import { BehaviorSubject, type Observable, defer, of, switchMap } from 'rxjs';
import { type JsSdk, WechatJsSdk } from '../device/wechat-js-sdk';
import { getLogger } from '../logging/logger';
import { WechatAppId } from '../session/wechat-app-id';
import { SignService } from './sign.service';

export enum WechatConfigStatus {
  /** The page may use WeChat's functions and its own elements. */
  Ready,
  Error,
  Unset,
  Signing,
}

/** Lets the page use WeChat's functions, once for the whole run of the app. */
@Injectable({ providedIn: 'root' })
export class WechatConfigService {
  private readonly logger = getLogger('WechatConfigService');
  private readonly signing = inject(SignService);
  private readonly page = inject(WechatJsSdk);
  private readonly status = new BehaviorSubject(WechatConfigStatus.Unset);

  /** The browser of WeChat itself; that of its sister for companies has no such elements. */
  get isInWechat(): boolean {
    const agent = navigator.userAgent.toLowerCase();
    return agent.includes('micromessenger') && !agent.includes('wxwork');
  }

  config(): Observable<WechatConfigStatus> {
    return defer(() => this.page.load()).pipe(
      switchMap(sdk => {
        if (!sdk || !this.isInWechat) return of(WechatConfigStatus.Error);
        const { value } = this.status;
        if (value === WechatConfigStatus.Unset || value === WechatConfigStatus.Error) this.sign(sdk);
        return this.status;
      }),
    );
  }

  private sign(sdk: JsSdk): void {
    this.status.next(WechatConfigStatus.Signing);
    // The signature holds for the address without its hash, which stays the same for all pages.
    const url = document.location.href.split('#')[0];
    this.signing.sign({ url, appId: WechatAppId }).subscribe({
      next: signature => this.apply(sdk, signature),
      // The HTTP chain has told the user; the page does without WeChat's functions.
      error: (error: unknown) => {
        this.status.next(WechatConfigStatus.Unset);
        this.logger.warn('微信配置时调用sign接口出错', error);
      },
    });
  }

  private apply(sdk: JsSdk, signature: Record<string, unknown>): void {
    const settings = {
      debug: false,
      jsApiList: ['getLocation', 'onMenuShareTimeline', 'onMenuShareAppMessage'],
      openTagList: ['wx-open-launch-weapp', 'wx-open-subscribe'],
      appId: WechatAppId,
      ...signature,
    };
    this.logger.info('微信配置', settings);
    sdk.config(settings);
    sdk.ready(() => {
      this.logger.info('微信配置完成，可尝试调用微信发放能力');
      this.status.next(WechatConfigStatus.Ready);
    });
    sdk.error(detail => {
      this.status.next(WechatConfigStatus.Error);
      this.logger.warn('微信配置失败:', detail);
    });
  }
}
