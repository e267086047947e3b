/*
 * Completes the shared FillOrderLine with the path of its list and the service that it uses for
 * searches.
 */
import { Injectable, inject } from '@angular/core';
import { FillOrderLine } from '../../shared/fill-order/fill-order-line';
import { TmcFlightSearchService } from '../../shared/flight-search-data.service';

@Injectable()
export class TmcFillOrderLine extends FillOrderLine {
  protected readonly listPath = 'flight/inner-flight';
  protected readonly searches = inject(TmcFlightSearchService);
}
