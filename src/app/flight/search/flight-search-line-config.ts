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
   * For a ticket change: whether the other agency's fares are left out only on flights that our own agency
   * sells, too. Otherwise, one such flight is enough to leave them out everywhere.
   */
  abstract readonly checksFareSourcePerFlight: boolean;
  /** Whether the title of the list also says that a search is one-way. */
  abstract readonly labelsOneWay: boolean;
  /** Whether the cabin page leaves out premium economy if there are economy and business cabins. */
  abstract readonly hidesPremiumEconomy: boolean;
  /** Whether the user can sort and filter before there are flights. */
  abstract readonly alwaysSorts: boolean;
  /**
   * Whether the data of a ticket change is removed when the user leaves the list; otherwise the next search
   * removes it.
   */
  abstract readonly removesChangeDataOnLeave: boolean;
  /**
   * How long a list waits before it reads its page data again, in milliseconds. It does so after a change of
   * the travel type.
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
