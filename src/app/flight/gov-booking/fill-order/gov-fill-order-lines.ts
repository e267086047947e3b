/*
 * Settings of the booking form for government users, one class for business trips and one for
 * private trips. Both use the same search data and list path, and differ in the sections shown for
 * passengers and in a few switches that override those of `FillOrderLine`.
 */
import { Injectable, inject } from '@angular/core';
import { FillOrderLine } from '../../booking/fill-order/fill-order-line';
import { GpSkFlightSearchService } from '../../shared/flight-search-data.service';
import { GpFlightPassengerListComponent } from '../passengers/gp-flight-passenger-list.component';
import { GpSkFlightPassengerListComponent } from '../passengers/gp-sk-flight-passenger-list.component';
import { OverrunPanelComponent } from './overrun-panel.component';

/** Government users on business. */
@Injectable()
export class GpFillOrderLine extends FillOrderLine {
  protected readonly listPath = 'flight/list';
  readonly searches = inject(GpSkFlightSearchService);
  /**
   * The panel for policy violations belongs to business trips only; the checks for private trips
   * ask for no policy reasons.
   */
  readonly people = [GpFlightPassengerListComponent, OverrunPanelComponent];
  override readonly trustsSearch = true;
}

/** Government users on private trips. */
@Injectable()
export class GpSkFillOrderLine extends FillOrderLine {
  protected readonly listPath = 'flight/list';
  readonly searches = inject(GpSkFlightSearchService);
  readonly people = [GpSkFlightPassengerListComponent];
  override readonly offersVoucher = true;
  override readonly isGpDiscountShown = true;
  override readonly workingFields = new Set(['docs', 'errors']);
}
