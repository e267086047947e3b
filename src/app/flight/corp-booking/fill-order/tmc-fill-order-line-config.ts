/*
 * Supplies the list path, the search service and the passenger component to the base class
 * `FillOrderLineConfig`; it adds no logic and, without `providedIn`, needs an entry in
 * `providers`.
 */
import { Injectable, inject } from '@angular/core';
import { FillOrderLineConfig } from '../../booking/fill-order/fill-order-line-config';
import { TmcFlightSearchService } from '../../shared/flight-search-data.service';
import { FlightPassengerListComponent } from './flight-passenger-list.component';

@Injectable()
export class TmcFillOrderLineConfig extends FillOrderLineConfig {
  protected readonly listPath = 'flight/inner-flight';
  readonly searches = inject(TmcFlightSearchService);
  readonly people = [FlightPassengerListComponent];
}
