import { Injectable, inject } from '@angular/core';
import { BehaviorSubject, type Observable, combineLatest, defer, map, of, switchMap } from 'rxjs';
import { type JsSdk, WechatJsSdk } from '../device/wechat-js-sdk';
import { skipSignInRedirect } from '../http/skip-error-popup';
import { getLogger } from '../logging/logger';
import { PlatformService } from '../navigation/platform.service';
import { WechatAppId } from '../session/wechat-app-id';
import { SignService } from './sign.service';

export enum WechatConfigStatus {
  /** The page may use WeChat's functions and its HTML elements, such as `<wx-open-launch-weapp>`. */
  Ready,
  Error,
  Unset,
  Signing,
}

const withoutHash = (url: string): string => url.split('#')[0];
/**
 * The URL that opened the app. On iPhones, WeChat's functions work only if the gateway has signed exactly
 * this URL. The sign-in removes the code or token from the page's URL, so keep the original here.
 */
const entryUrl = withoutHash(document.location.href);

/**
 * Lets the app use functions of WeChat, such as sharing. The gateway has to sign the app's URL for this, but
 * only once for all pages.
 */
@Injectable({ providedIn: 'root' })
export class WechatConfigService {
  private readonly logger = getLogger('WechatConfigService');
  private readonly signing = inject(SignService);
  private readonly sdkLoader = inject(WechatJsSdk);
  private readonly platform = inject(PlatformService);
  private readonly status = new BehaviorSubject(WechatConfigStatus.Unset);
  private readonly lacksElements = new BehaviorSubject(false);

  constructor() {
    // If WeChat can't show its HTML elements, such as `<wx-open-launch-weapp>`, it sends this event once.
    document.addEventListener('WeixinOpenTagsError', () => this.lacksElements.next(true));
  }

  /**
   * True in WeChat's browser. False in the browser of its edition for companies ("wxwork"), which can't draw
   * WeChat's HTML elements.
   */
  get isInWechat(): boolean {
    const agent = navigator.userAgent.toLowerCase();
    return agent.includes('micromessenger') && !agent.includes('wxwork');
  }

  config(): Observable<WechatConfigStatus> {
    return defer(() => this.sdkLoader.load()).pipe(
      switchMap(sdk => {
        if (!sdk || !this.isInWechat) return of(WechatConfigStatus.Error);
        const { value } = this.status;
        if (value === WechatConfigStatus.Unset || value === WechatConfigStatus.Error) this.sign(sdk);
        return this.status;
      }),
    );
  }

  /** Whether WeChat draws its HTML elements on this page, such as the button `<wx-open-launch-weapp>`. */
  drawsElements(): Observable<boolean> {
    return combineLatest([this.config(), this.lacksElements]).pipe(
      map(([status, isLacking]) => status === WechatConfigStatus.Ready && !isLacking),
    );
  }

  private sign(sdk: JsSdk): void {
    this.status.next(WechatConfigStatus.Signing);
    const url = this.signedUrl();
    // If the session has expired, this request must not remove it: the page that signs in through WeChat reads it
    // to decide whether to request a new code.
    this.signing.sign({ url, appId: WechatAppId }, undefined, skipSignInRedirect()).subscribe({
      // The signature is for the URL without its hash, so it is valid on all pages. But the sign-in page may
      // have removed WeChat's code from this URL in the meantime. Then request a new signature.
      next: signature => (url === this.signedUrl() ? this.apply(sdk, signature) : this.sign(sdk)),
      // The HTTP interceptors have shown the error, unless the session has expired. The page works without
      // WeChat's functions.
      error: (error: unknown) => {
        this.status.next(WechatConfigStatus.Unset);
        this.logger.warn('微信配置时调用sign接口出错', error);
      },
    });
  }

  /** Returns the URL that the gateway has to sign. On iPhones, WeChat checks the URL that opened the app. */
  private signedUrl(): string {
    return this.platform.isIos() ? entryUrl : withoutHash(document.location.href);
  }

  private apply(sdk: JsSdk, signature: Record<string, unknown>): void {
    const settings = {
      debug: false,
      jsApiList: ['getLocation', 'onMenuShareTimeline', 'onMenuShareAppMessage'],
      openTagList: ['wx-open-launch-weapp', 'wx-open-subscribe'],
      appId: WechatAppId,
      ...signature,
    };
    console.log('微信配置', settings);
    sdk.config(settings);
    // WeChat also calls `ready` after a refusal. It then calls it at once at each later attempt, before it has
    // checked the signature.
    let isChecking = false;
    sdk.ready(detail => {
      if (!isChecking) return;
      console.log('微信配置成功:', detail);
      this.logger.info('微信配置完成，可尝试调用微信发放能力');
      this.status.next(WechatConfigStatus.Ready);
    });
    sdk.error(detail => {
      isChecking = false;
      this.status.next(WechatConfigStatus.Error);
      this.logger.warn('微信配置失败:', detail);
    });
    isChecking = true;
  }
}
