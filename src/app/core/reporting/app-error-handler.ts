import { ErrorHandler, Injectable } from '@angular/core';
import { errorReport } from './error-report';

/** Where errors end that no caller handled: reported and logged, and the app goes on. */
@Injectable()
export class AppErrorHandler implements ErrorHandler {
  handleError(error: unknown): void {
    errorReport.captureException(error);
    console.error(error);
  }
}
