/*
 * The root of the app: it shows the current page in an outlet, with a bar at the top while a page
 * is loading. On creation it switches on behaviour for the whole app, then `ngOnInit` starts the
 * device setup and the choice of the first page. Afterwards it reacts to changes of the page
 * stack, which can remove the start logo, and to the back button, which `goBack` handles.
 */
import { AfterViewInit, ChangeDetectionStrategy, Component, OnInit, inject, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import { StorageKeys } from '../constants/storage-keys';
import { ignoreEarlyTaps } from '../feedback/early-taps';
import { ignoreSlidesOverButtons, loadOverlays } from '../feedback/overlay-controllers';
import { unlockPageWithLastOverlay } from '../feedback/page-lock';
import { findBackHandler } from '../feedback/top-window';
import { getLogger } from '../logging/logger';
import { moveFocusWithPages } from '../navigation/page-focus';
import { segmentsOf } from '../navigation/paths';
import { PlatformService } from '../navigation/platform.service';
import { RouterService } from '../navigation/router.service';
import { injectIsPageLoading } from '../navigation/slow-navigation';
import { SwipeGestureService } from '../navigation/swipe-gesture.service';
import { StorageService } from '../session/storage.service';
import { AppRouterService } from './app-router.service';
import { AppSetUpService } from './app-set-up.service';
import { removeLogo } from './start-logo';
import { TabService } from './tab.service';

/**
 * Returns the name of the tab: `mine` for `/tabs/mine?x=1`. Undefined for an address outside the
 * tabs, such as `/auth/login`.
 */
const tabOf = (url: string) => /\/tabs\/([^/?]*)/.exec(url)?.[1];

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: `
    <ion-app><ion-router-outlet (stackDidChange)="onPage()" /></ion-app>
    @if (isPageLoading()) {
      <div class="page-loading" role="progressbar" aria-label="正在加载"></div>
    }
  `,
  styles: `
    .page-loading {
      position: fixed;
      inset: var(--ion-safe-area-top, 0) 0 auto;
      height: 3px;
      background: var(--mvr-primary);
    }
    @media (prefers-reduced-motion: no-preference) {
      .page-loading {
        background-color: var(--mvr-primary-soft);
        background-image: linear-gradient(90deg, transparent, var(--mvr-primary), transparent);
        background-repeat: no-repeat;
        background-size: 50%;
        animation: pass 1s linear infinite;
      }
    }
    @keyframes pass {
      from {
        background-position: -100% 0;
      }
      to {
        background-position: 200% 0;
      }
    }
  `,
  // The pages inside this component update only if it takes part in every change detection.
  changeDetection: ChangeDetectionStrategy.Eager,
})
export class AppComponent implements OnInit, AfterViewInit {
  private readonly storage = inject(StorageService);
  private readonly setUp = inject(AppSetUpService);
  private readonly firstScreen = inject(AppRouterService);
  private readonly platform = inject(PlatformService);
  private readonly stack = inject(NavController);
  private readonly router = inject(Router);
  private readonly routerService = inject(RouterService);
  private readonly gesture = inject(SwipeGestureService);
  /**
   * Can be read only once the view exists, so not in the constructor or in `ngOnInit`.
   */
  private readonly outlet = viewChild.required(IonRouterOutlet);
  protected readonly isPageLoading = injectIsPageLoading();

  constructor() {
    // Nothing here uses the service, but injecting it makes sure that it exists from the start.
    inject(TabService);
    unlockPageWithLastOverlay();
    ignoreEarlyTaps();
    ignoreSlidesOverButtons();
    moveFocusWithPages();
    const { platform } = this.platform;
    // Ionic's own handlers have priorities up to 100, so with 101 the back button calls only this one. While
    // an alert requires an answer, Ionic's would go back to the previous page behind the alert.
    void platform
      .ready()
      .then(() => platform.backButton.subscribeWithPriority(101, () => void this.goBack()));
  }

  ngOnInit(): void {
    // A failure is only logged, so the app still starts if the storage can't save the value.
    this.storage
      .saveValue(StorageKeys.tabMode, 'Init')
      .catch(error => getLogger('AppComponent').warn('TabMode', error));
    // Neither call waits for the other. But `AppSetUpService` adds its rule for `https:` before
    // its first `await`, so with this order the rule, where it applies, is in the document before
    // the first page is chosen.
    void this.setUp.setup();
    void this.firstScreen.setup();
  }

  ngAfterViewInit(): void {
    this.gesture.setSwipeGestureEnabled(true, this.outlet());
  }

  /**
   * Removes the start logo when the first page has opened. If that page is in a tab, `TabStacksComponent`
   * removes the logo.
   */
  protected onPage(): void {
    if (!this.routerService.routerOutlet) removeLogo();
    // This runs at every change of the stack, not just the first.
    setTimeout(loadOverlays, 500);
  }

  private async goBack(): Promise<void> {
    // An open window with a handler takes the press, so the page behind it stays.
    const backHandler = findBackHandler();
    if (backHandler) return void backHandler();
    const path = location.hash.replace('#', '');
    const [shownTab, addressTab] = [tabOf(this.router.url), tabOf(path)];
    // The router and the address can name different tabs, for example `/tabs/home` and
    // `/tabs/mine`. The press then opens the router's page again instead of going back. If either
    // is outside the tabs, its name is undefined and the later branches decide.
    const isInOtherTab = shownTab !== undefined && addressTab !== undefined && shownTab !== addressTab;
    if (isInOtherTab) await this.routerService.navigateRoot(this.router.url);
    // This outlet holds the page with the tab bar, and the pages outside it, such as the registration.
    else if (this.outlet().canGoBack()) await this.stack.pop();
    else if (this.platform.isMobile && this.platform.isAndroid()) await this.setUp.pressBack();
    else if (segmentsOf(path).length >= 2) await this.stack.pop();
    else await this.routerService.navigateRoot(this.router.url);
  }
}
