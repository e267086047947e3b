/*
 * Joins the list template with the corporate variant and the list services, and holds no logic of
 * its own. The providers belong to the component, so each instance of the page gets its own list
 * state.
 */
import { Component, inject } from '@angular/core';
import { tmcFlightSearchVariant } from '../flight-search-variant';
import { flightListParts, flightListServices } from './flight-list-parts';
import { FlightListService } from './flight-list.service';
import { ListViewService } from './list-view.service';

/** The flight list of corporate users. */
@Component({
  selector: 'app-flight-list',
  imports: [flightListParts],
  templateUrl: './flight-list.page.html',
  providers: [tmcFlightSearchVariant, flightListServices],
})
export class SearchFlightPageComponent {
  protected readonly list = inject(FlightListService);
  protected readonly view = inject(ListViewService);
}
