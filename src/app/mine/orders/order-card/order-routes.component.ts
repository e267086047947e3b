import { Component, input } from '@angular/core';
import { AcrossDaysPipe } from '@app/shared/format/pipes/across-days.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';

export interface OrderLeg {
  departureCityName: string;
  arrivalCityName: string;
  departureDate: string;
  arrivalDate: string;
  /** What carries the traveller, and from where. */
  means: string;
}

/** The legs of a flight or train order, in the order of travel. */
@Component({
  selector: 'app-order-routes',
  imports: [AcrossDaysPipe, FormatDatePipe],
  template: `
    @for (leg of legs(); track $index) {
      <div class="leg">
        <b>
          {{ leg.departureCityName }}
          <img src="assets/icon/flight/flight-single-route.svg" alt="到" />
          {{ leg.arrivalCityName }}
        </b>
        <div class="when">
          {{ leg.departureDate | formatDate }}
          <span>
            {{ leg.departureDate | formatDate: 'HH:mm' }} - {{ leg.arrivalDate | formatDate: 'HH:mm' }}
            @if (leg.departureDate | acrossDays: leg.arrivalDate; as days) {
              @if (days > 0) {
                <sup>+{{ days }}天</sup>
              }
            }
          </span>
        </div>
        <div class="means">{{ leg.means }}</div>
      </div>
    }
  `,
  styles: `
    .leg + .leg {
      margin-top: 12px;
    }
    b {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 0 8px;
      font-size: 16px;
      font-weight: 600;
    }
    img {
      width: 24px;
    }
    .when {
      display: flex;
      flex-wrap: wrap;
      gap: 0 8px;
      margin-top: 4px;
      font-size: 13px;
      font-variant-numeric: tabular-nums;
    }
    sup {
      font-size: 11px;
    }
    .means {
      margin-top: 2px;
      color: var(--mvr-text-2);
      font-size: 12px;
    }
  `,
})
export class OrderRoutesComponent {
  readonly legs = input.required<readonly OrderLeg[]>();
}
