/*
 * Asks the server for its ticketing settings and reduces them to one yes or no for the payment.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of } from 'rxjs';
import { environment } from '../config/environment';
import { HttpService } from '../http/http.service';
import { getLogger } from '../logging/logger';
import type { StubConfig } from './records';

/** Loads the setting by which a payment on a test server issues a real flight ticket. */
@Injectable({ providedIn: 'root' })
export class FlightConfigService {
  private readonly http = inject(HttpService);
  private readonly logger = getLogger('FlightConfigService');

  queryStubConfigs(): Observable<StubConfig> {
    return this.http.post('flightConfig/queryStubConfigs');
  }

  /**
   * With the stub disabled, the answer is true whatever the other fields say. With it enabled, one
   * "Really" is enough: "Stub" for `ticketingApply` and "Really" for `ticketingCallback` give
   * true. With `environment.isOnline`, no request is sent.
   */
  shouldAlertRealTicket(): Observable<boolean> {
    if (environment.isOnline) return of(false);
    return this.queryStubConfigs().pipe(
      map(config => !config.enabled || [config.ticketingApply, config.ticketingCallback].includes('Really')),
      catchError((error: unknown) => {
        // A failed request is logged and becomes false, so subscribers get an answer instead of an
        // error.
        this.logger.warn('queryStubConfigs', error);
        return of(false);
      }),
    );
  }
}
