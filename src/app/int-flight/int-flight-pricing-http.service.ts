/*
 * Binds the pricing path to its request and result types; `CommonFlightPlaceOrderService` sends it
 * routes and the numbers of adults, children and infants.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { IntFlightPricingRequest, IntFlightPricingResult } from './search-records';

/** Loads the current price of the chosen flights. */
@Injectable({ providedIn: 'root' })
export class IntFlightPricingHttpService {
  readonly pricing = endpoint<IntFlightPricingResult, IntFlightPricingRequest>(
    '/front/v1/intFlight/search/pricing',
  );
}
