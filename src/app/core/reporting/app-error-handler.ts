import { ErrorHandler, Injectable } from '@angular/core';
import { isChunkLoadError } from '../feedback/chunk-load-error';
import { showLoadFailure } from '../feedback/reload-offer';
import { errorReport } from './error-report';

/** Reports and logs errors that no caller has handled. */
@Injectable()
export class AppErrorHandler implements ErrorHandler {
  handleError(error: unknown): void {
    errorReport.captureException(error);
    console.error(error);
    // A file with the app's code could not be loaded, for example when the user opened a modal.
    if (isChunkLoadError(error)) showLoadFailure(String(error));
  }
}
