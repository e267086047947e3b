/*
 * Places an icon between the departure and arrival cities of a flight. Long city names are cut
 * off, while the icon keeps its size.
 */
import { Component, input } from '@angular/core';
import type { FlightInfo } from '../flight-records';

/** From where to where, for the title of a page. */
@Component({
  selector: 'app-trips-title',
  template: `
    <span class="mvr-ellipsis">{{ flight().departure.cityName }}</span>
    <img
      [src]="'assets/icon/flight/flight-' + (isRoundTrip() ? 'round' : 'single') + '-route.svg'"
      alt="到"
    />
    <span class="mvr-ellipsis">{{ flight().arrival.cityName }}</span>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 6px;
    }
    img {
      flex: none;
      width: 20px;
      height: 10px;
    }
  `,
})
export class TripsTitleComponent {
  readonly flight = input.required<FlightInfo>();
  /**
   * Becomes part of the icon's file name: true gives flight-round-route.svg, false
   * flight-single-route.svg.
   */
  readonly isRoundTrip = input(false);
}
