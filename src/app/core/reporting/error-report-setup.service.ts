/*
 * Starts error reporting with the build's version and server address, and has about 70% of page
 * openings traced.
 */
import { Injectable } from '@angular/core';
import { buildConfig } from '../config/build-config';
import { errorReport } from './error-report';

@Injectable({ providedIn: 'root' })
export class ErrorReportSetupService {
  setup(): void {
    errorReport.init({
      release: `v${buildConfig.version}`,
      dsn: buildConfig[buildConfig.buildType].dsn,
      tracesSampleRate: 0.7,
    });
  }
}
