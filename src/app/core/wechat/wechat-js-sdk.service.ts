import { Injectable, inject } from '@angular/core';
import { WechatApp } from '../device/wechat-app';
import { WechatConfigService } from './wechat-config.service';

/** What the app does with WeChat besides paying. */
@Injectable({ providedIn: 'root' })
export class WechatJsSdkService {
  private readonly page = inject(WechatConfigService);
  private readonly app = inject(WechatApp);

  /** Lets the page use WeChat's functions, where it is shown in WeChat. */
  config(): void {
    this.page.config().subscribe();
  }

  isInstalled(): Promise<boolean> {
    return this.app.isInstalled();
  }

  async openMiniProgram(userName: string, path: string, miniprogramType = 0): Promise<void> {
    if (await this.isInstalled()) await this.app.openMiniProgram({ userName, path, miniprogramType });
  }
}
