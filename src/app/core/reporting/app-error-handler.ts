import { ErrorHandler, Injectable, Injector, inject } from '@angular/core';
import { ReloadOfferService } from '../feedback/reload-offer.service';
import { errorReport } from './error-report';

/** What the browsers say when a part of the app that is loaded on demand does not arrive. */
const missingPart = /dynamically imported module|importing a module script failed/i;

/** Where errors end that no caller handled: reported and logged, and the app goes on. */
@Injectable()
export class AppErrorHandler implements ErrorHandler {
  private readonly injector = inject(Injector);

  handleError(error: unknown): void {
    errorReport.captureException(error);
    console.error(error);
    // Somebody has tapped a button, and the window behind it does not open.
    if (missingPart.test(String(error))) this.injector.get(ReloadOfferService).showForWindow(String(error));
  }
}
