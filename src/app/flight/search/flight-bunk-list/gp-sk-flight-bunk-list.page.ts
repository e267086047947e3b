import { Component, inject } from '@angular/core';
import { govFlightSearchLineConfig } from '../flight-search-line-config';
import { bunkListParts } from './bunk-list-parts';
import { govCabinLineConfig, CabinLineConfig } from './cabin-line-config';
import { FlightBunkListService } from './flight-bunk-list.service';

/** The cabin list of government users. */
@Component({
  selector: 'app-flight-bunk-list',
  imports: [bunkListParts],
  templateUrl: './flight-bunk-list.page.html',
  styleUrl: './flight-bunk-list.page.scss',
  providers: [govFlightSearchLineConfig, govCabinLineConfig, FlightBunkListService],
})
export class GpSkFlightBunkListPage {
  protected readonly list = inject(FlightBunkListService);
  protected readonly line = inject(CabinLineConfig);
}
