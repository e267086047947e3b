import { Component, inject } from '@angular/core';
import { govFlightSearchLine } from '../flight-search-line';
import { flightListParts, flightListServices } from './flight-list-parts';
import { FlightListService } from './flight-list.service';
import { ListViewService } from './list-view.service';

/** The flights of the government line. */
@Component({
  selector: 'app-flight-list',
  imports: [flightListParts],
  templateUrl: './flight-list.page.html',
  providers: [govFlightSearchLine, flightListServices],
})
export class GpSKFlightListPage {
  protected readonly list = inject(FlightListService);
  protected readonly view = inject(ListViewService);
}
