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
  /** Sent with every search, but not stored in the page data. */
  abstract readonly requestExtras: Partial<FlightSearchParams>;
  /** In a change: whether the rule on fare sources applies to each flight alone. */
  abstract readonly judgesFlightsAlone: boolean;
  /** Whether the title of a one-way search says so. */
  abstract readonly labelsOneWay: boolean;
  /** Whether the cabin page leaves out premium economy when there are economy and business cabins. */
  abstract readonly leavesPremiumOut: boolean;
  /** Whether the user can sort and filter before there are flights. */
  abstract readonly alwaysSorts: boolean;
  /** Whether leaving the list removes the data of a ticket change; otherwise the next search does. */
  abstract readonly forgetsChangeOnLeave: boolean;
  /** Delay before a reset list reads its page data again, in milliseconds. */
  abstract readonly resetDelay: number;
}

class TmcFlightSearchLineConfig extends FlightSearchLineConfig {
  readonly data = inject(TmcFlightSearchService);
  readonly requestExtras = {};
  readonly judgesFlightsAlone = false;
  readonly labelsOneWay = true;
  readonly leavesPremiumOut = true;
  readonly alwaysSorts = false;
  readonly forgetsChangeOnLeave = true;
  readonly resetDelay = 500;
}

class GovFlightSearchLineConfig extends FlightSearchLineConfig {
  readonly data = inject(GpSkFlightSearchService);
  readonly requestExtras = { useGpPrice: true };
  readonly judgesFlightsAlone = true;
  readonly labelsOneWay = false;
  readonly leavesPremiumOut = false;
  readonly alwaysSorts = true;
  readonly forgetsChangeOnLeave = false;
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
