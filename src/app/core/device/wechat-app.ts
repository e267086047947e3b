import { Injectable } from '@angular/core';
import { Capacitor, registerPlugin } from '@capacitor/core';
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

/** Interface of the native plug-in "WechatApp". */
interface WechatAppPlugin {
  isInstalled(): Promise<{ installed: boolean }>;
  openMiniProgram(program: MiniProgram): Promise<void>;
  /** Resolves when the user returns to the app. "OK" means that the payment is complete. */
  pay(request: WechatAppPayRequest): Promise<{ result: string }>;
}
const plugin = registerPlugin<WechatAppPlugin>('WechatApp');

/**
 * The WeChat app on the phone. If the app can't find out whether WeChat is installed, `isInstalled` returns
 * true.
 */
@Injectable({ providedIn: 'root' })
export class WechatApp {
  private readonly present = Capacitor.isPluginAvailable('WechatApp');

  async isInstalled(): Promise<boolean> {
    return !this.present || (await pluginAnswer(plugin.isInstalled(), { installed: true })).installed;
  }

  async openMiniProgram(program: MiniProgram): Promise<void> {
    if (this.present) await plugin.openMiniProgram(program);
  }

  async pay(request: WechatAppPayRequest): Promise<string> {
    if (!this.present) throw new Error('WeChat pays only where the app runs on a phone.');
    return (await plugin.pay(request)).result;
  }
}
