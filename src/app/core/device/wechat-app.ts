import { Injectable } from '@angular/core';
import { Capacitor, registerPlugin } from '@capacitor/core';
import type { CapacitorWechatPlugin } from '@capgo/capacitor-wechat';
import { getLogger } from '../logging/logger';
import { WechatMobileAppId, WechatUniversalLink } from '../session/wechat-app-id';
import { pluginAnswer } from './plugin-answer';

export interface MiniProgram {
  userName: string;
  path: string;
  miniprogramType: number;
}

/** Payment request with WeChat's field names. */
export interface WechatAppPayRequest {
  mch_id: string;
  nonce: string;
  prepay_id: string;
  appid: string;
  sign: string;
  timestamp: string;
}

/** The field `package` of all payments with the WeChat app. It is signed, and WeChat checks the signature. */
export const wechatPayPackage = 'Sign=WXPay';

const plugin = registerPlugin<CapacitorWechatPlugin>('CapacitorWechat');

/**
 * The WeChat app on the phone. If the app can't find out whether WeChat is installed, `isInstalled` returns
 * true.
 */
@Injectable({ providedIn: 'root' })
export class WechatApp {
  private readonly present = Capacitor.isPluginAvailable('CapacitorWechat');
  private readonly logger = getLogger('WechatApp');
  private isStarted = false;

  async isInstalled(): Promise<boolean> {
    if (!this.present) return true;
    const answer = this.start().then(() => plugin.isInstalled());
    return (await pluginAnswer(answer, { installed: true })).installed;
  }

  /** Opens a mini program. Resolves when the mini program returns to our app, which may never happen. */
  async openMiniProgram({ userName, path, miniprogramType }: MiniProgram): Promise<void> {
    if (!this.present) return;
    try {
      await this.start();
      await plugin.openMiniProgram({ username: userName, path, type: miniprogramType });
    } catch (error) {
      this.logger.warn('openMiniProgram', error);
    }
  }

  /** Returns "OK" after the payment. Fails if the user cancels it, or if WeChat refuses it. */
  async pay(request: WechatAppPayRequest): Promise<string> {
    if (!this.present) throw new Error('WeChat pays only where the app runs on a phone.');
    await this.start();
    await plugin.sendPaymentRequest({
      // The gateway may send a number, which the plug-in refuses.
      partnerId: String(request.mch_id),
      prepayId: request.prepay_id,
      nonceStr: request.nonce,
      timeStamp: request.timestamp,
      package: wechatPayPackage,
      sign: request.sign,
    });
    return 'OK';
  }

  /**
   * Starts WeChat's SDK before its first use. At the first start of the app, the user hasn't accepted the privacy
   * policy yet, and the SDK collects personal data. From the start after this call on, the plug-in starts the SDK
   * with the app.
   */
  private async start(): Promise<void> {
    if (this.isStarted) return;
    await plugin.initialize({ appId: WechatMobileAppId, universalLink: WechatUniversalLink });
    this.isStarted = true;
  }
}
