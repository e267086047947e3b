import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { IntFlightChoice, IntFlightSearchRequest, IntFlightSearchResult } from './search-records';

const base = '/front/v1/intFlight/search/';

/** Searches flights abroad: first the outbound ones, then the return flights that fit the chosen outbound. */
@Injectable({ providedIn: 'root' })
export class IntFlightSearchHttpService {
  readonly searchFlights = endpoint<IntFlightSearchResult, IntFlightSearchRequest>(base + 'searchFlights');
  readonly searchFlightsForNextRoute = endpoint<IntFlightSearchResult, IntFlightChoice>(
    base + 'searchFlightsForNextRoute',
  );

  // Not used by the app, but offered by the gateway:
  readonly getChosenFlight = endpoint(base + 'getChosenFlight');
  readonly searchFlightsForAllRoutes = endpoint(base + 'searchFlightsForAllRoutes');
}
