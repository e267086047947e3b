import { Provider, inject } from '@angular/core';
import {
  FlightSearchDataService,
  GpSkFlightSearchService,
  TmcFlightSearchService,
} from '../shared/flight-search-data.service';
import type { FlightSearchParams } from '../shared/flight-records';

/** Where the flight lists of the two lines part. */
export abstract class FlightSearchLineConfig {
  abstract readonly data: FlightSearchDataService;
  /** Goes with every request, but not into the page data. */
  abstract readonly requestExtras: Partial<FlightSearchParams>;
  /** In a change: whether the rule on fare sources looks at each flight alone. */
  abstract readonly judgesFlightsAlone: boolean;
  /** The title of a one-way search says so. */
  abstract readonly labelsOneWay: boolean;
  /** The cabin page has no place for premium economy beside economy and business. */
  abstract readonly leavesPremiumOut: boolean;
  /** Sorting and filter can be used before there are flights. */
  abstract readonly alwaysSorts: boolean;
  /** Leaving the list ends a change; otherwise the next search does. */
  abstract readonly forgetsChangeOnLeave: boolean;
  /** Milliseconds until a list that was told to start afresh reads its page data. */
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
