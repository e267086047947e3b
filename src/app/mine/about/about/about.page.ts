/*
 * Lists version lines that depend on the environment, and opens support tools after repeated taps.
 * Outside the online environment, the constructor also reads the version of the installed app,
 * which adds a line once it arrives. `countTap` leads to an alert with the device and settings,
 * and then to the debug console. `hasConsole` mirrors the console service for the template, so it
 * has to be set again after the console is created or destroyed.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DebugConsoleService } from '@app/core/common/debug-console.service';
import { environment } from '@app/core/config/environment';
import { DeviceInfo } from '@app/core/device/device-info';
import { HotUpdate } from '@app/core/device/hot-update';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { getLogger } from '@app/core/logging/logger';
import { PlatformService } from '@app/core/navigation/platform.service';
import { RouterService } from '@app/core/navigation/router.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { MenuRowComponent } from '../../menu-row/menu-row.component';

const tapsForDetails = 3;
/** The CSS class of alerts whose text has its own line breaks. */
const cssClass = 'name-tip-class';

/**
 * The name and version of the app. Three taps on the logo or the version show the details that support needs,
 * and start the debug console.
 */
@Component({
  selector: 'app-about',
  imports: [IonContent, MenuRowComponent, TitleBarComponent],
  templateUrl: './about.page.html',
  styleUrl: './about.page.scss',
})
export class AboutPageComponent {
  private readonly hotUpdate = inject(HotUpdate);
  private readonly device = inject(DeviceInfo);
  private readonly platform = inject(PlatformService);
  private readonly alert = inject(AlertService);
  private readonly router = inject(RouterService);
  private readonly console = inject(DebugConsoleService);
  private readonly logger = getLogger('AboutPageComponent');
  /**
   * Taps since the last time the tools were opened. They add up without a time limit.
   */
  private taps = 0;

  protected readonly appName = '澄岚商旅';
  protected readonly icpNumber = environment.icpNumber;
  private readonly storeVersion = signal('');
  /**
   * Computed again when `storeVersion` is set. Until then, or if the version can't be read, that
   * line is left out. In the online environment only the line with `version` remains.
   */
  protected readonly versions = computed(() => {
    const { isOnline, version, serverName, serverNo } = environment;
    return [
      ...(this.storeVersion() ? [`应用市场版本号 ${this.storeVersion()}`] : []),
      `版本号 ${version}`,
      ...(isOnline ? [] : [`服务器环境  ${serverName}-${serverNo}`]),
    ];
  });
  protected readonly hasConsole = signal(this.console.hasConsole);

  constructor() {
    if (!environment.isOnline) void this.readStoreVersion();
  }

  protected open(path: string, type?: string): void {
    void this.router.push(path, { queryParams: { type } });
  }

  protected countTap(): void {
    // The first and second tap end here. The third resets the counter and opens the tools, so the
    // fourth counts as the first of a new round.
    if (++this.taps < tapsForDetails) return;
    this.taps = 0;
    void this.openSupportTools();
  }

  protected removeConsole(): void {
    this.console.destroy();
    this.hasConsole.set(false);
  }

  private async readStoreVersion(): Promise<void> {
    this.storeVersion.set((await this.versionOfShell()) ?? '');
  }

  /**
   * Turns a failure into undefined after logging it, so neither caller has to handle a rejection.
   */
  private async versionOfShell(): Promise<string | undefined> {
    try {
      return (await this.hotUpdate.getVersionInfo())?.appVersion;
    } catch (error) {
      this.logger.warn('getVersionInfo', error);
      return undefined;
    }
  }

  private async openSupportTools(): Promise<void> {
    // The catch comes before the console is created, so a failure to read the device details
    // doesn't prevent the console from starting.
    await this.showVersions().catch((error: unknown) => this.logger.warn('showVersions', error));
    await this.console.create();
    this.hasConsole.set(this.console.hasConsole);
  }

  private async showVersions(): Promise<void> {
    const settings = JSON.stringify(environment);
    // Outside a mobile device, the alert has the settings alone, and neither the device nor the
    // app version is queried.
    if (!this.platform.isMobile) {
      return this.alert.show({ header: '配置信息', message: escapeHtml(settings), cssClass });
    }
    // Neither query depends on the other, so they run at the same time.
    const [{ manufacturer, model, platform, version }, appVersion] = await Promise.all([
      this.device.get(),
      this.versionOfShell(),
    ]);
    // Without an app version this alert is skipped; `openSupportTools` still goes on to the
    // console.
    if (!appVersion) return;
    const name = this.platform.getDeviceName(model) ?? '';
    const message = `设备型号:${manufacturer} ${name}; 操作系统:${platform} ${version}
; APP应用市场版本号:${appVersion},
          配置信息:${settings}`;
    // Escaped as a whole, so that characters such as "<" in the device name or the settings appear
    // as text.
    this.alert.show({ header: '设备信息', message: escapeHtml(message), cssClass });
  }
}
