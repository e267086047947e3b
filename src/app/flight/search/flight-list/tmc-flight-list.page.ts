import { Component, inject } from '@angular/core';
import { tmcFlightSearchLineConfig } from '../flight-search-line-config';
import { flightListParts, flightListServices } from './flight-list-parts';
import { FlightListService } from './flight-list.service';
import { ListViewService } from './list-view.service';

/** The flight list of corporate users. */
@Component({
  selector: 'app-flight-list',
  imports: [flightListParts],
  templateUrl: './flight-list.page.html',
  providers: [tmcFlightSearchLineConfig, flightListServices],
})
export class SearchFlightPageComponent {
  protected readonly list = inject(FlightListService);
  protected readonly view = inject(ListViewService);
}
