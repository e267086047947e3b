import { Component, computed, input, output } from '@angular/core';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { TrainBookingHelper, type TrainStopQuery } from '@app/shared/format/train-booking-helper';
import type { TrainInfo } from '../../search-records';
import { type ShownTrainRoute, TrainOrderRouteInfoComponent } from './train-order-route-info.component';

/** Card with a train from the search results and its day of departure. */
@Component({
  selector: 'app-train-route-info',
  imports: [TrainOrderRouteInfoComponent],
  template: `
    @if (route(); as route) {
      <app-train-order-route-info
        [train]="route"
        [hasDuration]="!!train()?.canBuyNow"
        (showStopList)="showStopList.emit(stopQuery())"
      />
    }
  `,
})
export class TrainRouteInfoComponent {
  readonly train = input<TrainInfo>();
  readonly departureDate = input('');
  /** Emits when the user taps the train. The value is the query parameters for the page with all stops. */
  readonly showStopList = output<TrainStopQuery>();

  protected readonly stopQuery = computed(() =>
    TrainBookingHelper.prepareStopQueryParamsInQuery(this.train()),
  );
  protected readonly route = computed((): ShownTrainRoute | undefined => {
    const train = this.train();
    if (!train) return undefined;
    const departure = dayjs(`${DateUtils.getYearMmDd(this.departureDate())} ${train.fromTime}`);
    const arrival = departure.add(parseInt(String(train.runTimeSpan), 10), 'minute');
    return {
      trainCode: train.trainNo,
      departureStationName: train.fromStation,
      departureDateTime: departure.format('YYYY-MM-DD HH:mm:ss'),
      arrivalStationName: train.toStation,
      arrivalDateTime: `${DateUtils.getYearMmDd(arrival)} ${train.toTime}`,
    };
  });
}
