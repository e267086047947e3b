import { Component, computed, inject, input } from '@angular/core';
import { tripTypeText } from '@app/shared/format/flight/flight-labels';
import type { FlightInfo, FlightListPageData } from '../../shared/flight-records';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';
import { FlightSearchVariant } from '../flight-search-variant';

/** The title of a flight list: the departure and the arrival. */
@Component({
  selector: 'app-list-title',
  imports: [TripsTitleComponent],
  template: `
    <app-trips-title
      [label]="label()"
      [from]="places().startLocationName"
      [to]="places().arrivalLocationName"
      [isRoundTrip]="data().isRoundTrip"
    />
  `,
})
export class ListTitleComponent {
  readonly data = input.required<FlightListPageData>();
  /** If set, the title shows the cities of this flight. Otherwise, it shows the cities of the search. */
  readonly flight = input<FlightInfo>();
  private readonly searchVariant = inject(FlightSearchVariant);

  protected readonly places = computed(() => {
    const flight = this.flight();
    return flight
      ? { startLocationName: flight.departure.cityName, arrivalLocationName: flight.arrival.cityName }
      : (this.data().tripLocationNames[this.data().tripIndex] ?? {});
  });
  protected readonly label = computed(() => {
    const { isRoundTrip, tripIndex } = this.data();
    return isRoundTrip || this.flight() || this.searchVariant.labelsOneWay
      ? tripTypeText(isRoundTrip, tripIndex)
      : '';
  });
}
