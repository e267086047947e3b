/*
 * Provides the app-wide services: the Chinese locale, the error handler, the HTTP client with its
 * interceptors, and the initializers that Angular runs at the start. `appConfig` imports them into
 * the root injector.
 */
import { registerLocaleData } from '@angular/common';
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import zh from '@angular/common/locales/zh';
import { ErrorHandler, LOCALE_ID, NgModule, inject, provideAppInitializer } from '@angular/core';
import { environment } from '../config/environment';
import { httpInterceptors } from '../http/interceptors';
import { configureLogging } from '../logging/logger';
import { ErrorReportSetupService } from '../reporting/error-report-setup.service';
import { AppErrorHandler } from '../reporting/app-error-handler';
import { RouteTracingService } from '../reporting/route-tracing.service';

// Angular looks up `zh-CN` and then its parent `zh`, so this data also serves the `LOCALE_ID`
// below.
registerLocaleData(zh);

export function throwIfAlreadyLoaded(parent: unknown, name: string): void {
  if (parent) {
    throw new Error(`${name} has already been loaded. Import Core modules in the AppModule only.`);
  }
}

/**
 * The last initializer only creates `RouteTracingService`; `void` gives Angular nothing to wait
 * for.
 */
@NgModule({
  providers: [
    { provide: LOCALE_ID, useValue: 'zh-CN' },
    { provide: ErrorHandler, useClass: AppErrorHandler },
    provideHttpClient(withInterceptors(httpInterceptors)),
    provideAppInitializer(() => configureLogging(environment.logging)),
    provideAppInitializer(() => inject(ErrorReportSetupService).setup()),
    provideAppInitializer(() => void inject(RouteTracingService)),
  ],
})
export class CoreModule {
  constructor() {
    // `skipSelf` starts the search in the parent injector, as the module would otherwise ask for
    // itself. `optional` gives null at the first load.
    throwIfAlreadyLoaded(inject(CoreModule, { optional: true, skipSelf: true }), 'CoreModule');
  }
}
