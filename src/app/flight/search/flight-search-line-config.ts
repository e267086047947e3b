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
   * For ticket changes: whether a flight keeps its fares from the outside agency "QUNAR" if our own agency
   * doesn't sell that flight. If false, all flights lose these fares as soon as our own agency sells one of
   * them.
   */
  abstract readonly checksFareSourcePerFlight: boolean;
  /** Whether the title of the flight list says 单程 for a one-way trip. Round trips always say 去程 or 返程. */
  abstract readonly labelsOneWay: boolean;
  /** Whether the cabin page leaves out premium economy if there are economy and business cabins. */
  abstract readonly hidesPremiumEconomy: boolean;
  /** Whether the user can sort and filter before there are flights. */
  abstract readonly alwaysSorts: boolean;
  /**
   * Whether the flight list removes the data of a ticket change when the user leaves it. If false, the data
   * stays until the search form starts the next search.
   */
  abstract readonly removesChangeDataOnLeave: boolean;
  /**
   * If the user changes the travel type in the booking form, the app returns to the flight list. The list
   * searches again after this delay, in milliseconds.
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
