/*
 * Renders one flight of an order as a trip tag beside its cities, date and times, all taken from
 * inputs that the parent sets. Just the first segment of the route is read, and a route without
 * segments renders nothing. The day count after the arrival time appears only if the pipe returns
 * a truthy value.
 */
import { Component, input } from '@angular/core';
import { AcrossDaysPipe } from '@app/shared/format/pipes/across-days.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { TripTagComponent } from '../../shared/flight-view/trip-tag.component';
import type { FlightOrderRoute } from '../../shared/order-records';

/** Shows the outbound or the return flight of an order in two lines. */
@Component({
  selector: 'order-route',
  imports: [AcrossDaysPipe, FormatDatePipe, TripTagComponent],
  template: `
    @if (route().segments[0]; as flight) {
      <app-trip-tag [index]="isReturn() ? 1 : 0" [isRoundTrip]="isRoundTrip()" />
      <div class="mvr-grow">
        <b class="mvr-places">{{ flight.departureCityName }} - {{ flight.arrivalCityName }}</b>
        <div class="times">
          {{ flight.departureDateTime | formatDate }}
          {{ flight.departureDateTime | formatDate: 'HH:mm' }} -
          {{ flight.arrivalDateTime | formatDate: 'HH:mm' }}
          @if (flight.departureDateTime | acrossDays: flight.arrivalDateTime; as days) {
            <span>+{{ days }}天</span>
          }
        </div>
      </div>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: flex-start;
      gap: 8px;
      min-width: 0;
    }
    app-trip-tag {
      margin-top: 2px;
    }
    b {
      font-size: 16px;
      font-weight: 600;
    }
    .times {
      margin-top: 4px;
      color: var(--mvr-text-2);
      font-size: 13px;
      font-variant-numeric: tabular-nums;
    }
    span {
      color: var(--mvr-primary-text);
    }
    :host(.disabled) * {
      color: var(--mvr-text-3);
    }
  `,
  host: { '[class.disabled]': 'disabled()' },
})
export class OrderRouteComponent {
  readonly route = input.required<FlightOrderRoute>();
  /**
   * Gives the tag index 1 instead of 0. The direction isn't derived from the route, so the parent
   * has to pass it.
   */
  readonly isReturn = input(false);
  readonly isRoundTrip = input(false);
  /**
   * Only dims the text, through the host class `disabled`; it doesn't block taps.
   */
  readonly disabled = input(false);
}
