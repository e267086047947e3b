import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type {
  BunkInfo,
  BunkPrice,
  FlightBunkDetail,
  FlightBunkKey,
  FlightBunkRequest,
  FlightSearchAnswer,
  FlightSearchParams,
  FlightStop,
  FlightStopQuery,
} from '../shared/flight-records';

const base = '/front/v1/flight/';

@Injectable({ providedIn: 'root' })
export class FlightSearchHttpService {
  readonly searchFlights = endpoint<FlightSearchAnswer, FlightSearchParams>(base + 'searchFlights');

  /**
   * Returns the cabin with its current price and seats. The error codes 1, 2 and 3 mean a changed price, too
   * few seats or an expired search.
   */
  readonly searchBunkDetail = endpoint<BunkInfo, FlightBunkRequest>(base + 'searchBunkDetail');

  /** Returns a cabin and its flight. The error code 1 means that the cabin is sold out. */
  readonly getFlightBunkDetail = endpoint<FlightBunkDetail, FlightBunkKey>(base + 'getFlightBunkDetail');

  readonly queryStopInfo = endpoint<FlightStop[], FlightStopQuery>(base + 'queryStopInfo');

  // Unused here: the app sends some of these requests through other services.
  readonly getFlightSegments = endpoint(base + 'getFlightSegments');
  readonly getWrapperProducts = endpoint(base + 'getWrapperProducts');
  readonly pricingForChild = endpoint<{ childPrice: BunkPrice }, FlightBunkKey>(base + 'pricingForChild');
  readonly pricingForInfant = endpoint<{ infantPrice: BunkPrice }, FlightBunkKey>(base + 'pricingForInfant');
}
