import { Provider, inject } from '@angular/core';
import {
  FlightSearchDataService,
  GpSkFlightSearchService,
  TmcFlightSearchService,
} from '../shared/flight-search-data.service';
import type { FlightSearchParams } from '../shared/flight-records';

/** The differences between corporate and government users in the flight list, and the data of their search. */
export abstract class FlightSearchVariant {
  abstract readonly searches: FlightSearchDataService;
  /** Search conditions that are added to every request, but not stored with the others. */
  abstract readonly requestExtras: Partial<FlightSearchParams>;
  /**
   * In a ticket change, the list hides the fares of the seller "QUNAR" if the seller "IBEPLUS" has fares,
   * too. If this is true, each flight is checked alone. If it is false, a single IBEPLUS fare hides the QUNAR
   * fares of all flights.
   */
  abstract readonly checksFareSourcePerFlight: boolean;
  /** Whether the title of the flight list says 单程 for a one-way trip. Round trips always say 去程 or 返程. */
  abstract readonly labelsOneWay: boolean;
  /**
   * Whether the buttons to sort and filter also show while the list is empty: during the search, or if no
   * flight was found.
   */
  abstract readonly alwaysShowsSortBar: boolean;
  /**
   * Whether the flight list removes the data of a ticket change when the user leaves it. If false, the data
   * stays until the search form starts the next search.
   */
  abstract readonly removesChangeDataOnLeave: boolean;
  /**
   * If the user changes the travel type in the booking form, the app returns to the flight list, which
   * searches again. The list first waits this many milliseconds, until the booking form has closed.
   */
  abstract readonly resetDelay: number;
}

class TmcFlightSearchVariant extends FlightSearchVariant {
  readonly searches = inject(TmcFlightSearchService);
  readonly requestExtras = {};
  readonly checksFareSourcePerFlight = false;
  readonly labelsOneWay = true;
  readonly alwaysShowsSortBar = false;
  readonly removesChangeDataOnLeave = true;
  readonly resetDelay = 500;
}

class GovFlightSearchVariant extends FlightSearchVariant {
  readonly searches = inject(GpSkFlightSearchService);
  readonly requestExtras = { useGpPrice: true };
  readonly checksFareSourcePerFlight = true;
  readonly labelsOneWay = false;
  readonly alwaysShowsSortBar = true;
  readonly removesChangeDataOnLeave = false;
  readonly resetDelay = 300;
}

export const tmcFlightSearchVariant: Provider = {
  provide: FlightSearchVariant,
  useClass: TmcFlightSearchVariant,
};
export const govFlightSearchVariant: Provider = {
  provide: FlightSearchVariant,
  useClass: GovFlightSearchVariant,
};
