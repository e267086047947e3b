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
    // Part of the app's code did not load, for example when the user opened a window: show a message.
    if (isChunkLoadError(error)) showLoadFailure(String(error));
  }
}
