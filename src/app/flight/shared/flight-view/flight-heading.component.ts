import { Component, booleanAttribute, input } from '@angular/core';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import type { FlightOrderSegment } from '../order-records';
import { TripTagComponent } from './trip-tag.component';

/** A line with the tag 单程, 去程 or 返程, and with the date, cities and departure time of a flight. */
@Component({
  selector: 'app-flight-heading',
  imports: [FormatDatePipe, TripTagComponent],
  template: `
    <app-trip-tag [index]="index()" [isRoundTrip]="isRoundTrip()" [title]="title()" />
    <span class="mvr-grow">
      @if (segment().departureDateTime; as time) {
        <span class="day">{{ time | formatDate: (hasYear() ? 'YYYY-MM-DD ddd' : 'MM-DD ddd') }}</span>
      }
      <b class="mvr-places">{{ segment().departureCityName }} - {{ segment().arrivalCityName }}</b>
    </span>
    <span class="leaves">
      <b>{{ segment().departureDateTime | formatDate: 'HH:mm' }}</b>
      出发
    </span>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 8px;
      font-size: 14px;
      font-variant-numeric: tabular-nums;
    }
    b {
      display: inline-block;
      font-weight: 600;
    }
    .day {
      margin-inline-end: 6px;
      white-space: nowrap;
    }
    .leaves {
      font-size: 13px;
      white-space: nowrap;
    }
  `,
})
export class FlightHeadingComponent {
  readonly segment = input.required<FlightOrderSegment>();
  readonly index = input(0);
  readonly isRoundTrip = input(false);
  /** Whether to show the year, as for orders, which may be from last year. */
  readonly hasYear = input(false, { transform: booleanAttribute });
  /** Replaces the text 单程, 去程 or 返程. */
  readonly title = input<string>();
}
