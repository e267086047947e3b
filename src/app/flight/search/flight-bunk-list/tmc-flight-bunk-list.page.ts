import { Component, inject } from '@angular/core';
import { tmcFlightSearchLineConfig } from '../flight-search-line-config';
import { bunkListParts } from './bunk-list-parts';
import { tmcCabinLineConfig, CabinLineConfig } from './cabin-line-config';
import { FlightBunkListService } from './flight-bunk-list.service';

/** The cabin list of corporate users. */
@Component({
  selector: 'app-flight-bunk-list',
  imports: [bunkListParts],
  templateUrl: './flight-bunk-list.page.html',
  styleUrl: './flight-bunk-list.page.scss',
  providers: [tmcFlightSearchLineConfig, tmcCabinLineConfig, FlightBunkListService],
})
export class TmcFlightBunkListPage {
  protected readonly list = inject(FlightBunkListService);
  protected readonly line = inject(CabinLineConfig);
}
