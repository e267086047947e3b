/*
 * Extends `FillOrderVariant` with three values: the list path, the search service and the
 * passenger component, here under the name `passengerSections`. It has to be listed in
 * `providers`.
 */
import { Injectable, inject } from '@angular/core';
import { FillOrderVariant } from '../../booking/fill-order/fill-order-variant';
import { TmcFlightSearchService } from '../../shared/flight-search-data.service';
import { FlightPassengerListComponent } from './flight-passenger-list.component';

@Injectable()
export class TmcFillOrderVariant extends FillOrderVariant {
  protected readonly listPath = 'flight/inner-flight';
  readonly searches = inject(TmcFlightSearchService);
  readonly passengerSections = [FlightPassengerListComponent];
}
