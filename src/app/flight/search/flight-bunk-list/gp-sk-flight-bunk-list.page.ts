import { Component, inject } from '@angular/core';
import { govFlightSearchLine } from '../flight-search-line';
import { bunkListParts } from './bunk-list-parts';
import { govCabinLine, CabinLine } from './cabin-line';
import { FlightBunkListService } from './flight-bunk-list.service';

/** The cabins of the government line. */
@Component({
  selector: 'app-flight-bunk-list',
  imports: [bunkListParts],
  templateUrl: './flight-bunk-list.page.html',
  styleUrl: './flight-bunk-list.page.scss',
  providers: [govFlightSearchLine, govCabinLine, FlightBunkListService],
})
export class GpSkFlightBunkListPage {
  protected readonly list = inject(FlightBunkListService);
  protected readonly line = inject(CabinLine);
}
