import { Component, computed, inject, input } from '@angular/core';
import { tripTypeText } from '@app/shared/format/flight/flight-labels';
import type { FlightInfo, FlightListPageData } from '../../shared/flight-records';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';
import { FlightSearchLine } from '../flight-search-line';

/** From where to where the flights of a list go. */
@Component({
  selector: 'app-list-title',
  imports: [TripsTitleComponent],
  template: `
    @if (label()) {
      <small class="mvr-tag">{{ label() }}</small>
    }
    <app-trips-title
      [from]="places().startLocationName"
      [to]="places().arrivalLocationName"
      [isRoundTrip]="data().isRoundTrip"
    />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 6px;
    }
    :host(.long) {
      font-size: 13px;
    }
    small {
      flex: none;
      font-weight: 400;
    }
    @media (width < 350px) {
      small {
        display: none;
      }
    }
  `,
  host: { '[class.long]': 'isLong()' },
})
export class ListTitleComponent {
  readonly data = input.required<FlightListPageData>();
  /** Those of the flight that was chosen, in place of those that were searched. */
  readonly flight = input<FlightInfo>();
  private readonly line = inject(FlightSearchLine);

  protected readonly places = computed(() => {
    const flight = this.flight();
    return flight
      ? { startLocationName: flight.departure.cityName, arrivalLocationName: flight.arrival.cityName }
      : (this.data().tripLocationNames[this.data().tripIndex] ?? {});
  });
  protected readonly isLong = computed(() => Object.values(this.places()).join('').length > 9);
  protected readonly label = computed(() => {
    const { isRoundTrip, tripIndex } = this.data();
    return isRoundTrip || this.flight() || this.line.labelsOneWay ? tripTypeText(isRoundTrip, tripIndex) : '';
  });
}
