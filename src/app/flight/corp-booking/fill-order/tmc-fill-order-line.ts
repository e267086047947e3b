/*
 * Gives the base class `FillOrderLine` its list path, search service and passenger component; it
 * has no logic of its own and must be listed in `providers` to be injected.
 */
import { Injectable, inject } from '@angular/core';
import { FillOrderLine } from '../../booking/fill-order/fill-order-line';
import { TmcFlightSearchService } from '../../shared/flight-search-data.service';
import { FlightPassengerListComponent } from './flight-passenger-list.component';

@Injectable()
export class TmcFillOrderLine extends FillOrderLine {
  protected readonly listPath = 'flight/inner-flight';
  readonly searches = inject(TmcFlightSearchService);
  readonly people = [FlightPassengerListComponent];
}
