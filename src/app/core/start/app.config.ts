import { ApplicationConfig, importProvidersFrom, provideBrowserGlobalErrorListeners } from '@angular/core';
import {
  RouteReuseStrategy,
  provideRouter,
  withDisabledInitialNavigation,
  withHashLocation,
  withNavigationErrorHandler,
  withPreloading,
  withRouterConfig,
} from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideInMemoryParams } from '../navigation/in-memory-params';
import { PreloadNextPages } from '../navigation/preload-next-pages';
import { appRoutes } from './app.routes';
import { CoreModule } from './core.module';
import { handleNavigationError } from './navigation-error';
import { provideIonic } from './provide-ionic';

export const appConfig: ApplicationConfig = {
  providers: [
    // Promises and timers that fail unheard reach the error handler too.
    provideBrowserGlobalErrorListeners(),
    // Messages may hold line breaks and paragraphs; the framework cleans them of anything active.
    provideIonic({
      mode: 'ios',
      rippleEffect: false,
      useSetInputAPI: true,
      innerHTMLTemplatesEnabled: true,
      backButtonText: '',
    }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideRouter(
      appRoutes,
      withHashLocation(),
      // Start-up chooses the first page.
      withDisabledInitialNavigation(),
      withRouterConfig({ resolveNavigationPromiseOnError: true }),
      withNavigationErrorHandler(handleNavigationError),
      withPreloading(PreloadNextPages),
    ),
    provideInMemoryParams(),
    importProvidersFrom(CoreModule),
  ],
};
