import { Component, inject } from '@angular/core';
import { tmcFlightSearchLine } from '../flight-search-line';
import { bunkListParts } from './bunk-list-parts';
import { tmcCabinLine, CabinLine } from './cabin-line';
import { FlightBunkListService } from './flight-bunk-list.service';

/** The cabins of the corporate line. */
@Component({
  selector: 'app-flight-bunk-list',
  imports: [bunkListParts],
  templateUrl: './flight-bunk-list.page.html',
  styleUrl: './flight-bunk-list.page.scss',
  providers: [tmcFlightSearchLine, tmcCabinLine, FlightBunkListService],
})
export class TmcFlightBunkListPage {
  protected readonly list = inject(FlightBunkListService);
  protected readonly line = inject(CabinLine);
}
