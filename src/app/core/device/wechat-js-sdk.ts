import { Injectable } from '@angular/core';
import { loadScript } from './load-script';

export interface JsSdk {
  config(settings: Record<string, unknown>): void;
  ready(done: (detail?: unknown) => void): void;
  error(failed: (detail?: unknown) => void): void;
}

/** WeChat's JavaScript SDK. It works in WeChat's browser only. */
@Injectable({ providedIn: 'root' })
export class WechatJsSdk {
  private loading?: Promise<unknown>;

  /** Returns undefined outside WeChat, or if the script can't be loaded. */
  async load(): Promise<JsSdk | undefined> {
    if (navigator.userAgent.includes('MicroMessenger')) {
      await (this.loading ??= loadScript('https://res.wx.qq.com/open/js/jweixin-1.6.0.js'));
    }
    return (globalThis as { wx?: JsSdk }).wx;
  }
}
