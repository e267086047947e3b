import { Injectable } from '@angular/core';
import { Capacitor, registerPlugin } from '@capacitor/core';

export interface MiniProgram {
  userName: string;
  path: string;
  miniprogramType: number;
}

/** What the native shells implement under the name "WechatApp". */
interface WechatAppPlugin {
  isInstalled(): Promise<{ installed: boolean }>;
  openMiniProgram(program: MiniProgram): Promise<void>;
}
const plugin = registerPlugin<WechatAppPlugin>('WechatApp');

/** The WeChat app beside ours on the phone; taken to be installed where we can't ask. */
@Injectable({ providedIn: 'root' })
export class WechatApp {
  private readonly present = Capacitor.isPluginAvailable('WechatApp');

  async isInstalled(): Promise<boolean> {
    return !this.present || (await plugin.isInstalled()).installed;
  }

  async openMiniProgram(program: MiniProgram): Promise<void> {
    if (this.present) await plugin.openMiniProgram(program);
  }
}
