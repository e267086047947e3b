/*
 * Shows an ordered flight with the same heading and facts components as a flight of a search. The
 * order already carries its stops in the segment, so nothing is fetched here.
 */
import { Component, computed, input } from '@angular/core';
import type { FlightOrderRoute } from '../order-records';
import { FlightFactsComponent } from './flight-facts.component';
import { FlightHeadingComponent } from './flight-heading.component';

/** The flight of one route of an order. */
@Component({
  selector: 'app-order-flight-detail',
  imports: [FlightFactsComponent, FlightHeadingComponent],
  template: `
    @if (segment(); as segment) {
      <app-flight-heading hasYear [segment]="segment" [index]="index()" [isRoundTrip]="isRoundTrip()" />
      <app-flight-facts [segment]="segment" [stops]="segment.stopInfo" />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    app-flight-facts {
      margin-top: 12px;
    }
  `,
})
export class OrderFlightDetailComponent {
  readonly flight = input.required<FlightOrderRoute>();
  readonly index = input(0);
  readonly isRoundTrip = input(false);
  /**
   * Only the first segment of the route is shown. With an empty list this is undefined, and the
   * template renders nothing.
   */
  protected readonly segment = computed(() => this.flight().segments[0]);
}
