import { Injectable, inject } from '@angular/core';
import { WechatApp } from '../device/wechat-app';
import { WechatConfigService } from './wechat-config.service';

/**
 * Enables the functions that WeChat offers to web pages, such as sharing, and opens mini programs. Payments
 * have their own service.
 */
@Injectable({ providedIn: 'root' })
export class WechatJsSdkService {
  private readonly wechatConfig = inject(WechatConfigService);
  private readonly app = inject(WechatApp);

  /** Enables WeChat's functions if the page is open in WeChat. */
  config(): void {
    this.wechatConfig.config().subscribe();
  }

  isInstalled(): Promise<boolean> {
    return this.app.isInstalled();
  }

  async openMiniProgram(userName: string, path: string, miniprogramType = 0): Promise<void> {
    if (await this.isInstalled()) await this.app.openMiniProgram({ userName, path, miniprogramType });
  }
}
