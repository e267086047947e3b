/*
 * Lists the legs of a journey, each with its times, cities, date and a line of text about the
 * means of travel. The legs come in ready to show through one input, and the template only formats
 * their dates. It works for flights and trains alike because `OrderLeg` holds nothing specific to
 * either.
 */
import { Component, input } from '@angular/core';
import { AcrossDaysPipe } from '@app/shared/format/pipes/across-days.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';

export interface OrderLeg {
  departureCityName: string;
  arrivalCityName: string;
  /**
   * Has to include the time of day, since the template takes both the `HH:mm` text and the date
   * from it.
   */
  departureDate: string;
  /**
   * Compared with the departure for the mark beside the times: a result of 1 shows "+1天", while 0
   * or less shows no mark.
   */
  arrivalDate: string;
  /** Text below the cities: flight and departure airport, or a train's departure and arrival stations. */
  means: string;
}

/** The flights or trains of an order, in the order of travel. */
@Component({
  selector: 'app-order-routes',
  imports: [AcrossDaysPipe, FormatDatePipe],
  template: `
    @for (leg of legs(); track $index) {
      <div class="leg">
        <div class="mvr-time">
          {{ leg.departureDate | formatDate: 'HH:mm' }} - {{ leg.arrivalDate | formatDate: 'HH:mm' }}
          @if (leg.departureDate | acrossDays: leg.arrivalDate; as days) {
            @if (days > 0) {
              <sup>+{{ days }}天</sup>
            }
          }
        </div>
        <div class="way">
          <b>
            {{ leg.departureCityName }}
            <img src="assets/icon/flight/flight-single-route.png" alt="到" />
            {{ leg.arrivalCityName }}
          </b>
          {{ leg.departureDate | formatDate }}
        </div>
        <div class="means mvr-places">{{ leg.means }}</div>
      </div>
    }
  `,
  styles: `
    .leg + .leg {
      margin-top: 12px;
    }
    .mvr-time {
      line-height: 1.2;
    }
    .way,
    b {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 0 6px;
    }
    .way {
      gap: 0 10px;
      margin-top: 4px;
      font-size: 13px;
      font-variant-numeric: tabular-nums;
    }
    b {
      font-size: 15px;
      font-weight: 500;
    }
    img {
      width: 20px;
    }
    sup {
      font-size: 11px;
      font-weight: 400;
    }
    .means {
      margin-top: 2px;
      color: var(--mvr-text-2);
      font-size: 12px;
    }
  `,
})
export class OrderRoutesComponent {
  /**
   * The legs appear in the order given and are not sorted here, so the caller has to pass them in
   * the order of travel.
   */
  readonly legs = input.required<readonly OrderLeg[]>();
}
