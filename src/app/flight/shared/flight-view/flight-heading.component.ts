import { Component, input } from '@angular/core';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { TripTypePipe } from '@app/shared/format/pipes/trip-type.pipe';
import type { FlightOrderSegment } from '../order-records';

/** Which trip a flight belongs to, and when it leaves for where, in one line. */
@Component({
  selector: 'app-flight-heading',
  imports: [FormatDatePipe, TripTypePipe],
  template: `
    <span class="mvr-tag" [class.return]="index() === 1">
      {{ title() || (isRoundTrip() | tripType: index()) }}
    </span>
    <span class="mvr-grow">
      @if (segment().departureDateTime; as time) {
        <span class="day">{{ time | formatDate: 'MM-DD ddd' }}</span>
      }
      <b>{{ segment().departureCityName }} - {{ segment().arrivalCityName }}</b>
    </span>
    <span class="leaves">{{ segment().departureDateTime | formatDate: 'HH:mm' }} 出发</span>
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
      font-weight: 600;
    }
    .day {
      margin-inline-end: 6px;
      white-space: nowrap;
    }
    .leaves {
      color: var(--mvr-text-2);
      font-size: 13px;
      white-space: nowrap;
    }
    .return {
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
    }
  `,
})
export class FlightHeadingComponent {
  readonly segment = input.required<FlightOrderSegment>();
  readonly index = input(0);
  readonly isRoundTrip = input(false);
  /** Stands in place of the trip's name. */
  readonly title = input<string>();
}
