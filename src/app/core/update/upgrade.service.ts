import { ErrorHandler, Injectable, Type, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Subscription, defer } from 'rxjs';
import { CommonHttpService } from '../common/common-http.service';
import type { UpdateOperation } from '../common/records';
import { environment, getHotUpdateConfigUrl } from '../config/environment';
import { DownloadProgress, HotUpdate, ShellVersion } from '../device/hot-update';
import { PopWindowService } from '../feedback/pop-window.service';
import { getLogger } from '../logging/logger';
import { isTab, tabAbove } from '../navigation/paths';
import { persistentWindow } from './persistent-window';
import { retryByPolicy } from './retry-policy';

interface UpdateWindow {
  component: Type<unknown>;
  componentProps: Record<string, unknown>;
  isWanted?: () => boolean;
}

const hasFilledField = (): boolean =>
  [...document.querySelectorAll<HTMLInputElement>('input, textarea')].some(({ value }) => value);

/**
 * Checks on phones for new versions. The user has to install a new phone app, but the app installs new web
 * content itself.
 */
@Injectable({ providedIn: 'root' })
export class UpgradeService {
  private readonly commonHttp = inject(CommonHttpService);
  private readonly popWindow = inject(PopWindowService);
  private readonly errors = inject(ErrorHandler);
  private readonly router = inject(Router);
  private readonly logger = getLogger('UpgradeService');
  readonly hotPush = inject(HotUpdate);
  private listeners = new Subscription();
  /** Components of the open windows: a repeated check or download must not open a second one. */
  private readonly openWindows = new Set<Type<unknown>>();
  /**
   * Read by the progress window: a quick download may end before that window opens. Undefined after a failed
   * download.
   */
  latestProgress?: DownloadProgress;
  /**
   * True after the installation of new web content has failed. The app then doesn't offer this content again
   * until the next start.
   */
  private isBroken = false;
  /** True after the user has closed the progress window: the update then waits for the next start. */
  private isPostponed = false;

  constructor() {
    this.watchPluginErrors();
  }

  checkUpgrade(): void {
    this.commonHttp
      .getAppUpdateOperation({ version: `v${environment.version}` })
      .pipe(retryByPolicy({ times: 3, delayTime: 1000, timeout: 10_000, retryErrorTip: '' }))
      .subscribe({
        next: operation => this.handleUpdate(operation),
        error: (error: unknown) => {
          this.logger.warn('checkUpgrade', error);
          this.errors.handleError(error);
        },
      });
  }

  handleUpdate(operation: UpdateOperation): void {
    const latest = operation?.updateHistory?.at(-1);
    if (!latest) return;
    const notes = latest.content ? latest.content.split('#') : [];
    if (operation.type === 'UpdateShell') void this.forceUpgrade(notes);
    else if (operation.type === 'UpdateWeb' && !this.isBroken) this.fetchUpdate(true, notes);
    else if (operation.type === 'UpdateWebSilence') this.fetchUpdate(false);
    else console.log('无需更新', operation);
  }

  async forceUpgrade(notes: string[]): Promise<void> {
    const { UpgradeWindowComponent } = await import('./upgrade-window/upgrade-window.component');
    await this.showWindow({ component: UpgradeWindowComponent, componentProps: { updateInfo: notes } });
  }

  fetchUpdate(showReload: boolean, notes: string[] = []): void {
    setTimeout(() => {
      this.watchUpgrade(showReload, notes);
      this.startDownload(showReload);
    }, 200);
  }

  watchUpgrade(showReload: boolean, notes: string[]): void {
    // End the subscriptions of the last check. Otherwise the progress window would open twice.
    this.listeners.unsubscribe();
    this.listeners = new Subscription();
    this.listeners.add(
      this.hotPush.progress$.subscribe(progress => {
        const { total, current } = (this.latestProgress = progress);
        const isFirst = Number(total) > 0 && Number(current) === 0;
        if (isFirst && showReload && !this.isPostponed && this.mayReload())
          void this.showLoading(showReload, notes);
        else console.log(`下载进度:${current}/${total}`);
      }),
    );
    this.listeners.add(
      this.hotPush.nothingToUpdate$.subscribe(event => console.log('app无需更新:', JSON.stringify(event))),
    );
    this.listeners.add(
      this.hotPush.loadFailed$.subscribe(event => {
        this.latestProgress = undefined;
        console.log('更新下载失败:', JSON.stringify(event));
      }),
    );
  }

  async showLoading(showReload: boolean, notes: string[]): Promise<void> {
    const { DownloadProgressComponent } = await import('./download-progress/download-progress.component');
    await this.showWindow({
      component: DownloadProgressComponent,
      componentProps: { showReloadAfterInstall: showReload, updateInfo: notes },
      // If the download fails before the window opens, nothing would close the window.
      isWanted: () => !!this.latestProgress,
    });
  }

  startDownload(reload: boolean): void {
    defer(() => this.hotPush.fetchUpdate({ 'config-file': getHotUpdateConfigUrl() }))
      .pipe(retryByPolicy({ times: 3, delayTime: 500, timeout: 10_000, retryErrorTip: '热更新下载重试失败' }))
      .subscribe({
        next: () => {
          console.log('热更新下载完成');
          void this.install(reload && this.mayReload());
        },
        error: (error: unknown) => {
          this.logger.warn('fetchUpdate', `热更新下载失败${JSON.stringify(error ?? '')}`);
        },
      });
  }

  /**
   * Starts to install the downloaded web content. Returns false if the plug-in refuses at once. Later
   * failures arrive through `installFailed$`. With `reload`, the app restarts, unless the user has closed the
   * progress window.
   */
  async install(reload: boolean): Promise<boolean> {
    try {
      await this.hotPush.installUpdate({ reload: reload && !this.isPostponed });
      return true;
    } catch (error) {
      this.logger.warn('installUpdate', error);
      return false;
    }
  }

  /**
   * Call this if the new web content can't be installed. Until the next start, the app doesn't offer it
   * again.
   */
  giveUp(): void {
    this.isBroken = true;
  }

  /**
   * Call this when the user closes the progress window. Until the next start, the window stays closed, and the app
   * doesn't restart for an update.
   */
  postpone(): void {
    this.isPostponed = true;
  }

  getAppVersionInfo(): Promise<ShellVersion | undefined> {
    return this.hotPush.getVersionInfo();
  }

  watchPluginErrors(): void {
    this.hotPush.assetsError$.subscribe(event =>
      this.logger.warn('onAssetsInstallationError', event?.details),
    );
  }

  /**
   * Whether the app may reload for a new version. It must not while the user may be typing or paying: on
   * pages that the user has opened from a tab, on the registration page, and on the sign-in page with a
   * number typed. The new version then waits until the user starts the app again or returns to it.
   */
  private mayReload(): boolean {
    const { url } = this.router;
    return isTab(url) || !(tabAbove(url) || url.startsWith('/auth/register') || hasFilledField());
  }

  private async showWindow(options: UpdateWindow): Promise<void> {
    const { component } = options;
    if (this.openWindows.has(component)) return;
    this.openWindows.add(component);
    try {
      await this.popWindow.show({ ...options, ...persistentWindow });
    } finally {
      this.openWindows.delete(component);
    }
  }
}
