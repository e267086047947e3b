import { Injectable, inject } from '@angular/core';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { errorReport } from './error-report';

/** Adds the opened pages to the error reports, and how long each took to open. */
@Injectable({ providedIn: 'root' })
export class RouteTracingService {
  constructor() {
    let started = 0;
    inject(Router).events.subscribe(event => {
      if (event instanceof NavigationStart) started = performance.now();
      if (!(event instanceof NavigationEnd)) return;
      errorReport.addBreadcrumb('navigation', event.urlAfterRedirects);
      errorReport.captureTrace(event.urlAfterRedirects, performance.now() - started);
    });
  }
}
