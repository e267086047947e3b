import { Injectable, inject } from '@angular/core';
import { EMPTY, catchError } from 'rxjs';
import { WechatApp } from '../device/wechat-app';
import { WechatJsSdk } from '../device/wechat-js-sdk';
import { WechatAppId } from '../session/auth.service';
import { SignService } from './sign.service';

@Injectable({ providedIn: 'root' })
export class WechatJsSdkService {
  private readonly signing = inject(SignService);
  private readonly page = inject(WechatJsSdk);
  private readonly app = inject(WechatApp);

  /** Lets the page use WeChat's functions; the signature holds for the current address only. */
  async config(): Promise<void> {
    const sdk = await this.page.load();
    if (!sdk) return;
    const url = document.location.href.split('#')[0];
    // The HTTP chain shows a failure; the page then does without WeChat's functions.
    this.signing
      .sign({ url, appId: WechatAppId })
      .pipe(catchError(() => EMPTY))
      .subscribe(signature => {
        const settings = {
          debug: false,
          jsApiList: ['getLocation', 'onMenuShareTimeline', 'onMenuShareAppMessage'],
          openTagList: ['wx-open-launch-weapp', 'wx-open-subscribe'],
          appId: WechatAppId,
          ...signature,
        };
        console.log('微信配置', settings);
        sdk.config(settings);
      });
    sdk.ready(detail => console.log('微信配置成功:', detail));
    sdk.error(detail => console.log('微信配置失败:', detail));
  }

  isInstalled(): Promise<boolean> {
    return this.app.isInstalled();
  }

  async openMiniProgram(userName: string, path: string, miniprogramType = 0): Promise<void> {
    if (await this.isInstalled()) await this.app.openMiniProgram({ userName, path, miniprogramType });
  }
}

export { WechatJsSdkService as WechatSDK };
