import { Injectable } from '@angular/core';

export interface DingTalkClient {
  env: { platform: string };
  ready(done: () => void): void;
  runtime: {
    permission: { requestAuthCode(options: { corpId: string }): Promise<{ code: string }> };
  };
}

const outside = 'notInDingTalk';
const patienceMs = 10_000;

/** Bridge to the DingTalk client that shows the app. Its script loads on demand. */
@Injectable({ providedIn: 'root' })
export class DingTalkBridge {
  private get onPage(): DingTalkClient | undefined {
    return (globalThis as { dd?: DingTalkClient }).dd;
  }

  /** "notInDingTalk" if the app runs outside DingTalk. Inside DingTalk "ios", "dingtalk" or the like. */
  get platform(): string {
    return this.onPage?.env.platform ?? (/DingTalk/i.test(navigator.userAgent) ? 'dingtalk' : outside);
  }

  /** Returns a one-time code that identifies the DingTalk user. Rejects after 10 s without a response. */
  requestAuthCode(corpId: string): Promise<string> {
    const silence = new Promise<never>((_, reject) =>
      setTimeout(() => reject(new Error('钉钉没有响应')), patienceMs),
    );
    return Promise.race([this.requestCode(corpId), silence]);
  }

  private async requestCode(corpId: string): Promise<string> {
    const bridge = this.onPage ?? (await import('./dingtalk-client')).dingTalkClient;
    await new Promise<void>(done => bridge.ready(done));
    return (await bridge.runtime.permission.requestAuthCode({ corpId })).code;
  }
}
