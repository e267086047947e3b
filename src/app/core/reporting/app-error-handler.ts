import { ErrorHandler, Injectable } from '@angular/core';
import { isChunkLoadError } from '../feedback/chunk-load-error';
import { tellMissingWindow } from '../feedback/reload-offer';
import { errorReport } from './error-report';

/** Where errors end that no caller handled: reported and logged, and the app goes on. */
@Injectable()
export class AppErrorHandler implements ErrorHandler {
  handleError(error: unknown): void {
    errorReport.captureException(error);
    console.error(error);
    // Somebody has tapped a button, and the window behind it does not open.
    if (isChunkLoadError(error)) tellMissingWindow(String(error));
  }
}
