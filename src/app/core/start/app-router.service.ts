import { Injectable, Injector, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { filter, switchMap } from 'rxjs';
import { CompanyService } from '../common/company.service';
import { StorageKeys } from '../constants/storage-keys';
import { DeviceKeyboard } from '../device/keyboard';
import { AlertService } from '../feedback/alert.service';
import { closeAllWindows } from '../feedback/top-window';
import { getLogger } from '../logging/logger';
import { GoHomeService } from '../navigation/go-home.service';
import { isAuthPage } from '../navigation/paths';
import { PlatformService } from '../navigation/platform.service';
import { RouterService } from '../navigation/router.service';
import { StorageService } from '../session/storage.service';
import { BrowserTabSessionService } from '../session/browser-tab-session.service';
import { loadUpgradeService } from './load-upgrade-service';

/** Opens the first page after the start. */
@Injectable({ providedIn: 'root' })
export class AppRouterService {
  private readonly logger = getLogger('AppRouterService');
  private readonly injector = inject(Injector);
  private readonly angularRouter = inject(Router);
  private readonly router = inject(RouterService);
  private readonly platform = inject(PlatformService);
  private readonly storage = inject(StorageService);
  private readonly browserTab = inject(BrowserTabSessionService);
  private readonly goHome = inject(GoHomeService);
  private readonly company = inject(CompanyService);
  private readonly alert = inject(AlertService);
  private readonly keyboard = inject(DeviceKeyboard);

  private firstInKey: string = StorageKeys.firstIn;

  async setup(): Promise<void> {
    this.goHome
      .getGoToMainTab()
      .pipe(switchMap(() => this.storage.hasLogin()))
      .subscribe(isSignedIn => {
        this.storage.saveValue(this.firstInKey, true).catch(error => this.logger.warn('first-in', error));
        if (isSignedIn) void this.router.navigateRoot('tabs');
        else void this.openSignIn();
      });
    this.angularRouter.events
      .pipe(filter(event => event instanceof NavigationStart))
      .subscribe(({ url }) => this.clearScreen(url));

    if (this.platform.isMobile) {
      await this.platform.platform.ready();
      void this.checkWelcome();
    } else {
      void this.handleStartUrl(location.href);
    }
  }

  /**
   * Opens the sign-in page. If the device's storage is slow, the app may find a stored login only after that.
   * The home tab then replaces the sign-in page.
   */
  private async openSignIn(): Promise<void> {
    let hasChanged = false;
    const changes = this.storage.sessionChange$.subscribe(() => (hasChanged = true));
    await this.router.navigateRoot('/auth/login');
    const isSignedIn = await this.storage.hasLoginAfterAll();
    changes.unsubscribe();
    if (!isSignedIn || hasChanged || this.router.getCurrentUrl() !== '/auth/login') return;
    this.browserTab.adoptStoredSession();
    await this.router.navigateRoot('tabs');
  }

  /**
   * Opens the introduction if this phone hasn't shown it yet for the installed version of the app. Otherwise
   * opens the home tab.
   */
  private async checkWelcome(): Promise<void> {
    let welcomed: unknown;
    try {
      const upgrade = await loadUpgradeService(this.injector);
      this.firstInKey += (await upgrade.getAppVersionInfo())?.appVersion ?? '';
      welcomed = await this.storage.getValue(this.firstInKey);
    } catch (error) {
      this.logger.warn('checkWelcome', error);
    }
    if (welcomed) this.goHome.goToMainTab();
    else void this.router.navigateRoot('auth/welcome');
  }

  private async handleStartUrl(url: string): Promise<void> {
    const params = new URLSearchParams(/\?([^?#]*)/.exec(url)?.[1]);
    // DingTalk often has the id of the organisation before the hash of the URL. Pages can read only parameters
    // after the hash.
    if (/[?&]corpId=[^#]+#\/auth\/dingtalk(?!.*[?&]corpId=)/.test(url)) {
      return void (await this.router.navigateRoot(`/auth/dingtalk?${params}`));
    }
    // The sign-in through DingTalk has its own page.
    if (url.includes('dingtalk')) return this.openStartUrl();
    // Pages for developers. No page of the app links to them.
    if (location.hash.startsWith('#/dev-kit')) return this.openStartUrl();
    this.company.checkStartUrl(url);
    if (params.get('token')) {
      // Don't pass on the link's own text. It may have been cut off within an encoded character, such as
      // "%E4%B", which the router can't read. `params` replaces such a character by a valid one.
      await this.router.navigateRoot(`/auth/token-login?${params}`);
    } else if (params.get('code') && /^#\/auth\/wechat(\?|$)/.test(location.hash)) {
      // WeChat puts the code that identifies its user before the hash of the URL. Pages can read only
      // parameters after the hash.
      await this.router.navigateRoot(`/auth/wechat?${params}`);
    } else if (params.get('code') && location.hash.length > 1) {
      this.openStartUrl();
    } else {
      this.goHome.goToMainTab();
    }
  }

  private openStartUrl(): void {
    this.angularRouter.initialNavigation();
  }

  private clearScreen(nextUrl: string): void {
    if (this.platform.isMobile) void this.keyboard.hide();
    if (isAuthPage(nextUrl)) return closeAllWindows();
    void this.alert.dismiss();
    void this.router.closeModal();
  }
}
