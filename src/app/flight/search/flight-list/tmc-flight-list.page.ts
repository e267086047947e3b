import { Component, inject } from '@angular/core';
import { tmcFlightSearchLine } from '../flight-search-line';
import { flightListParts, flightListServices } from './flight-list-parts';
import { FlightListService } from './flight-list.service';
import { ListViewService } from './list-view.service';

/** The flights of the corporate line. */
@Component({
  selector: 'app-flight-list',
  imports: [flightListParts],
  templateUrl: './flight-list.page.html',
  providers: [tmcFlightSearchLine, flightListServices],
})
export class SearchFlightPageComponent {
  protected readonly list = inject(FlightListService);
  protected readonly view = inject(ListViewService);
}
