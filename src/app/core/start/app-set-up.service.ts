import { Injectable, Injector, inject } from '@angular/core';
import { AppStatusService } from '../common/app-status.service';
import { environment, getBaseUrl } from '../config/environment';
import { AppExit } from '../device/app-exit';
import { DeviceInfo } from '../device/device-info';
import { DeviceKeyboard } from '../device/keyboard';
import { NetworkInfo } from '../device/network';
import { DeviceOrientation } from '../device/screen-orientation';
import { DeviceStatusBar } from '../device/status-bar';
import { ToastService } from '../feedback/toast.service';
import { getLogger, setLogFields } from '../logging/logger';
import { PlatformService } from '../navigation/platform.service';
import { RouterService } from '../navigation/router.service';
import { errorReport } from '../reporting/error-report';
import { consentGiven } from '../session/consent';
import { PrivacyConsent } from '../session/privacy-consent';
import { BrowserTabSessionService } from '../session/browser-tab-session.service';
import { WechatJsSdkService } from '../wechat/wechat-js-sdk.service';
import { loadUpgradeService } from './load-upgrade-service';

/** Sets up the HTML document, the device features and the logging when the app starts. */
@Injectable({ providedIn: 'root' })
export class AppSetUpService {
  private readonly logger = getLogger('AppSetUpService');
  private readonly injector = inject(Injector);
  private readonly platform = inject(PlatformService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);
  private readonly status = inject(AppStatusService);
  private readonly wechat = inject(WechatJsSdkService);
  private readonly device = inject(DeviceInfo);
  private readonly network = inject(NetworkInfo);
  private readonly keyboard = inject(DeviceKeyboard);
  private readonly statusBar = inject(DeviceStatusBar);
  private readonly orientation = inject(DeviceOrientation);
  private readonly exit = inject(AppExit);
  private readonly browserTab = inject(BrowserTabSessionService);
  private readonly consent = inject(PrivacyConsent);

  /** Time of the last press of the back button on the first page of a tab. */
  private lastBackPress = 0;

  async setup(): Promise<void> {
    this.logger.info('currentVersion:', environment.version);
    this.upgradeRequests();
    await this.platform.platform.ready();
    this.fitFontToScreen();
    setLogFields({ platform: environment.platform, operateSource: environment.operateSource });
    this.consent.restore();
    if (this.platform.isMobile) return this.setUpPhone();
    this.browserTab.watch();
    if (this.platform.isInWechat) this.wechat.config();
  }

  /** Android's back button: goes back a page. On the first page of a tab, two quick presses close the app. */
  async pressBack(): Promise<void> {
    if (location.hash.replace('#', '').split('/').length >= 4) return this.router.back();
    const isSecondPress = Date.now() - this.lastBackPress < 2000;
    this.lastBackPress = Date.now();
    if (isSecondPress) await this.exit.exitApp();
    else await this.toast.show({ message: '再按一次退出' });
  }

  /**
   * Makes the browser request `https:` where the gateway returns an address with `http:`, such as that of the
   * picture store: a secure page can't upload pictures to it. Does nothing if the app or the gateway itself has
   * no https, as with `npm start`.
   */
  private upgradeRequests(): void {
    if ([location.href, getBaseUrl()].some(url => url.startsWith('http:'))) return;
    const rule = document.createElement('meta');
    rule.httpEquiv = 'Content-Security-Policy';
    rule.content = 'upgrade-insecure-requests';
    document.head.append(rule);
  }

  private fitFontToScreen(): void {
    const root = document.documentElement;
    const fit = () => {
      const width = Math.min(root.clientWidth, 750);
      if (width) root.style.fontSize = `${(width / 375) * 10}px`;
    };
    fit();
    // After turning the phone, the new width is known only at this event.
    window.addEventListener('resize', fit);
  }

  private setUpPhone(): void {
    void consentGiven.then(() => this.logDevice());
    void this.orientation.lockPortrait();
    void this.statusBar.useDefaultStyle();
    if (this.platform.isAndroid()) void this.statusBar.overlayWebView(true);
    void import('./keyboard-room').then(({ makeRoomForKeyboard }) =>
      makeRoomForKeyboard(this.keyboard, this.platform.isAndroid()),
    );
    this.status.onResume().subscribe(() => void this.checkUpgrade());
    this.status.startWatchAppStatus();
    void this.checkUpgrade();
  }

  private async checkUpgrade(): Promise<void> {
    (await loadUpgradeService(this.injector)).checkUpgrade();
  }

  private async logDevice(): Promise<void> {
    const [device, network] = await Promise.all([this.device.get(), this.network.getType()]);
    this.logger.warn('logBasicInfo', `网络信息:${network}。`, `设备信息:${JSON.stringify(device)}`);
    const upgrade = await loadUpgradeService(this.injector);
    const appCoreVersion = (await upgrade.getAppVersionInfo().catch(() => undefined))?.appVersion;
    const core = appCoreVersion ? { appCoreVersion } : {};
    setLogFields({
      ...core,
      phoneModel: device.model,
      systemVersion: device.version,
      appVersion: environment.version,
      deviceUdid: device.uuid,
    });
    errorReport.setContext('App版本信息', { appVersion: environment.version, ...core });
  }
}
