/*
 * Connects the shared flight list template to the services of a list and to the government search
 * variant, which sets details such as the reset delay.
 */
import { Component, inject } from '@angular/core';
import { govFlightSearchVariant } from '../flight-search-variant';
import { flightListParts, flightListServices } from './flight-list-parts';
import { FlightListService } from './flight-list.service';
import { ListViewService } from './list-view.service';

/** The flight list of government users. */
@Component({
  selector: 'app-flight-list',
  imports: [flightListParts],
  templateUrl: './flight-list.page.html',
  providers: [govFlightSearchVariant, flightListServices],
})
export class GpSKFlightListPage {
  /**
   * Creating this service already starts the first load, without a call from the page.
   */
  protected readonly list = inject(FlightListService);
  protected readonly view = inject(ListViewService);
}
