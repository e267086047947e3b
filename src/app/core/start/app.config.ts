import { LocationStrategy } from '@angular/common';
import { NavController } from '@ionic/angular/nav-controller';
import { ApplicationConfig, importProvidersFrom, provideBrowserGlobalErrorListeners } from '@angular/core';
import {
  RouteReuseStrategy,
  provideRouter,
  withDisabledInitialNavigation,
  withNavigationErrorHandler,
  withPreloading,
  withRouterConfig,
} from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { HistoryNavController } from '../navigation/history-nav-controller';
import { provideInMemoryParams } from '../navigation/in-memory-params';
import { PreloadNextPages } from '../navigation/preload-next-pages';
import { OverlaysFirstLocationStrategy } from '../navigation/overlays-first-location-strategy';
import { appRoutes } from './app.routes';
import { CoreModule } from './core.module';
import { handleNavigationError } from './navigation-error';
import { provideIonic } from './provide-ionic';

export const appConfig: ApplicationConfig = {
  providers: [
    // Sends unhandled errors of promises and timers to the error handler, too.
    provideBrowserGlobalErrorListeners(),
    provideIonic({
      mode: 'ios',
      rippleEffect: false,
      useSetInputAPI: true,
      backButtonText: '',
      // Android's browsers scroll a field above the keyboard themselves. Ionic would then scroll it away again,
      // behind the page's footer.
      scrollAssist: !/android/i.test(navigator.userAgent),
    }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: NavController, useClass: HistoryNavController },
    provideRouter(
      appRoutes,
      // `AppRouterService` opens the first page.
      withDisabledInitialNavigation(),
      // `computed` restores the URL if the user goes back but the page refuses to close.
      withRouterConfig({ resolveNavigationPromiseOnError: true, canceledNavigationResolution: 'computed' }),
      withNavigationErrorHandler(handleNavigationError),
      withPreloading(PreloadNextPages),
    ),
    { provide: LocationStrategy, useClass: OverlaysFirstLocationStrategy },
    provideInMemoryParams(),
    importProvidersFrom(CoreModule),
  ],
};
