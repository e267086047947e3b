import { Provider, inject } from '@angular/core';
import {
  FlightSearchDataService,
  GpSkFlightSearchService,
  TmcFlightSearchService,
} from '../shared/flight-search-data.service';
import type { FlightSearchParams } from '../shared/flight-records';

/** What differs between corporate and government flight lists. */
export abstract class FlightSearchLineConfig {
  abstract readonly data: FlightSearchDataService;
  /** Search conditions that are added to every request, but not stored with the others. */
  abstract readonly requestExtras: Partial<FlightSearchParams>;
  /**
   * For ticket changes: when a flight loses its fares from the outside agency "QUNAR". True: if our own
   * agency sells the same flight. False: if our own agency sells any flight in the list.
   */
  abstract readonly checksFareSourcePerFlight: boolean;
  /** Whether the title of the flight list says 单程 for a one-way trip. Round trips always say 去程 or 返程. */
  abstract readonly labelsOneWay: boolean;
  /** Whether the cabin page leaves out premium economy if there are economy and business cabins. */
  abstract readonly hidesPremiumEconomy: boolean;
  /**
   * Whether the buttons to sort and filter also show while the list is empty: during the search, or if no
   * flight was found.
   */
  abstract readonly alwaysSorts: boolean;
  /**
   * Whether the flight list removes the data of a ticket change when the user leaves it. If false, the data
   * stays until the search form starts the next search.
   */
  abstract readonly removesChangeDataOnLeave: boolean;
  /**
   * How long the flight list waits, in milliseconds, before it searches again after a change of the travel
   * type. In this time, the app returns from the booking form to the list.
   */
  abstract readonly resetDelay: number;
}

class TmcFlightSearchLineConfig extends FlightSearchLineConfig {
  readonly data = inject(TmcFlightSearchService);
  readonly requestExtras = {};
  readonly checksFareSourcePerFlight = false;
  readonly labelsOneWay = true;
  readonly hidesPremiumEconomy = true;
  readonly alwaysSorts = false;
  readonly removesChangeDataOnLeave = true;
  readonly resetDelay = 500;
}

class GovFlightSearchLineConfig extends FlightSearchLineConfig {
  readonly data = inject(GpSkFlightSearchService);
  readonly requestExtras = { useGpPrice: true };
  readonly checksFareSourcePerFlight = true;
  readonly labelsOneWay = false;
  readonly hidesPremiumEconomy = false;
  readonly alwaysSorts = true;
  readonly removesChangeDataOnLeave = false;
  readonly resetDelay = 300;
}

export const tmcFlightSearchLineConfig: Provider = {
  provide: FlightSearchLineConfig,
  useClass: TmcFlightSearchLineConfig,
};
export const govFlightSearchLineConfig: Provider = {
  provide: FlightSearchLineConfig,
  useClass: GovFlightSearchLineConfig,
};
