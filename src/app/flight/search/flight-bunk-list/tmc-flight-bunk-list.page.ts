/*
 * Uses the same selector, template and styles as the government page and differs only in the two
 * variants it provides, so a change to the shared template has to work with both classes.
 */
import { Component, inject } from '@angular/core';
import { tmcFlightSearchVariant } from '../flight-search-variant';
import { bunkListParts } from './bunk-list-parts';
import { tmcCabinVariant, CabinVariant } from './cabin-variant';
import { FlightBunkListService } from './flight-bunk-list.service';

/** The cabin list of corporate users. */
@Component({
  selector: 'app-flight-bunk-list',
  imports: [bunkListParts],
  templateUrl: './flight-bunk-list.page.html',
  styleUrl: './flight-bunk-list.page.scss',
  providers: [tmcFlightSearchVariant, tmcCabinVariant, FlightBunkListService],
})
export class TmcFlightBunkListPage {
  protected readonly list = inject(FlightBunkListService);
  protected readonly cabinVariant = inject(CabinVariant);
}
