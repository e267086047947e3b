import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { IntFlightPricingRequest, IntFlightPricingResult } from './search-records';

/** What the chosen trips cost at this moment. */
@Injectable({ providedIn: 'root' })
export class IntFlightPricingHttpService {
  readonly pricing = endpoint<IntFlightPricingResult, IntFlightPricingRequest>(
    '/front/v1/intFlight/search/pricing',
  );
}
