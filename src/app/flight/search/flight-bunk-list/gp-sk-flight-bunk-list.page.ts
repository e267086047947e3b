/*
 * Gives the shared cabin list template its data for government users: the component provides the
 * two government variants and a list service of its own, so no state is shared between two opened
 * pages.
 */
import { Component, inject } from '@angular/core';
import { govFlightSearchVariant } from '../flight-search-variant';
import { bunkListParts } from './bunk-list-parts';
import { govCabinVariant, CabinVariant } from './cabin-variant';
import { FlightBunkListService } from './flight-bunk-list.service';

/** The cabin list of government users. */
@Component({
  selector: 'app-flight-bunk-list',
  imports: [bunkListParts],
  templateUrl: './flight-bunk-list.page.html',
  styleUrl: './flight-bunk-list.page.scss',
  providers: [govFlightSearchVariant, govCabinVariant, FlightBunkListService],
})
export class GpSkFlightBunkListPage {
  protected readonly list = inject(FlightBunkListService);
  protected readonly cabinVariant = inject(CabinVariant);
}
