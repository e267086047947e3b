import { DestroyRef, Injectable, Injector, inject } from '@angular/core';
import {
  Observable,
  Subscription,
  defer,
  exhaustMap,
  filter,
  interval,
  mergeMap,
  of,
  switchMap,
  takeUntil,
} from 'rxjs';
import { InAppBrowser } from '@app/core/device/in-app-browser';
import { AlertService } from '@app/core/feedback/alert.service';
import { isBusinessError } from '@app/core/http/app-error';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { getLogger } from '@app/core/logging/logger';
import { injectNavigationStarts } from '@app/core/navigation/page-watch';
import { PlatformService } from '@app/core/navigation/platform.service';
import { loadUpgradeService } from '@app/core/start/load-upgrade-service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { TelService } from '@app/core/common/tel.service';
import { CarHttpService } from './car-http.service';
import { clearExitTag, providerPageStyles, readExitTag, takeOverBackButton } from './provider-page';

/**
 * From this version on, the iOS app starts a call when the user taps a phone number on the car-hailing pages.
 * In older versions, `dial` has to start the call.
 */
const firstSelfDiallingVersion = '8.2.14';

/** Opens the pages of the car-hailing provider. Provided by each component that has a button for them. */
@Injectable()
export class CarService {
  private readonly http = inject(CarHttpService);
  private readonly browser = inject(InAppBrowser);
  private readonly platform = inject(PlatformService);
  private readonly location = inject(GeoLocationService);
  private readonly tel = inject(TelService);
  private readonly alert = inject(AlertService);
  private readonly injector = inject(Injector);
  private readonly logger = getLogger('CarService');

  private readonly navigationStarts = injectNavigationStarts();
  private opening?: Subscription;

  constructor() {
    // When the page with the car-hailing button closes, cancel the request for the provider's URL. This URL
    // signs in the current user, so it must not open for the next user.
    inject(DestroyRef).onDestroy(() => this.opening?.unsubscribe());
  }

  openCarPage(): void {
    if (this.isOpening()) return;
    this.opening = defer(() => (this.platform.isMobile ? this.location.requestPermission() : of(true)))
      .pipe(
        filter(isGranted => isGranted),
        switchMap(() => this.getYueXingCarHomeUrl()),
        takeUntil(this.navigationStarts),
      )
      .subscribe({
        next: url => this.openUrl(url),
        error: (error: unknown) => this.handleError(error, 'getYueXingCarHomeUrl'),
      });
  }

  openCarOrders(): void {
    if (this.isOpening()) return;
    this.opening = this.getYueXingCarOrderUrl()
      .pipe(takeUntil(this.navigationStarts))
      .subscribe({
        next: url => this.openUrl(url),
        error: (error: unknown) => this.handleError(error, 'getYueXingCarOrderUrl'),
      });
  }

  getYueXingCarHomeUrl(): Observable<string> {
    return this.http.getYueXingCarHomeUrl();
  }

  getYueXingCarOrderUrl(): Observable<string> {
    return this.http.getYueXingCarOrderUrl();
  }

  openUrl(url: string): void {
    if (this.platform.isMobile) this.openInMobile(url);
    else this.openInWeb(url);
  }

  openInWeb(url: string): void {
    this.browser.open(url, '_self');
  }

  openInMobile(url: string): void {
    const page = this.browser.open(url, '_blank', {
      hideurlbar: 'yes',
      location: 'no',
      // With the toolbar, the user can close a page of the provider that has no back button, or hangs.
      toolbar: 'yes',
      title: '用车',
    });
    interval(200)
      .pipe(
        // Checks whether the user has tapped the back arrow on the provider's page. The script fails while a
        // page is loading.
        exhaustMap(() => page.executeScript(readExitTag).catch(() => [])),
        filter(([tag]) => tag === 'exit'),
        takeUntil(page.exit$),
      )
      .subscribe(() => {
        void page.executeScript(clearExitTag);
        void page.close();
      });
    page.loadFailure$.pipe(takeUntil(page.exit$)).subscribe(() => {
      void page.close();
      void this.alert.showMessageAlert('页面加载失败，请检查网络后重试');
    });
    page.loadStart$.pipe(takeUntil(page.exit$)).subscribe(address => void this.dial(address));
    page.loadStop$
      .pipe(
        mergeMap(() => {
          void page.insertCSS(providerPageStyles);
          return interval(5000);
        }),
        takeUntil(page.exit$),
      )
      .subscribe(() => void page.executeScript(takeOverBackButton));
  }

  handleError(error: unknown, operation: string): void {
    // The HTTP interceptors have already shown all errors except business errors.
    if (!isBusinessError(error)) return;
    this.logger.warn(operation, error);
    void this.alert.showAlertWithSingleButton({
      title: '温馨提示',
      message: escapeHtml(error.message),
      okText: '确定',
    });
  }

  /** True while the car-hailing page is opening: a second tap would open it twice. */
  private isOpening(): boolean {
    return !!this.opening && !this.opening.closed;
  }

  private async dial(address: string): Promise<void> {
    if (!this.platform.isIos() || !address.startsWith('tel:')) return;
    const version = (await (await loadUpgradeService(this.injector)).getAppVersionInfo())?.appVersion ?? '';
    const isOlder = version.localeCompare(firstSelfDiallingVersion, 'en', { numeric: true }) < 0;
    if (isOlder) this.tel.callNumber(address.slice('tel:'.length));
  }
}
