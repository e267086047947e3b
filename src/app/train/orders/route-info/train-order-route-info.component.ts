import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DurationPipe } from '@app/shared/format/pipes/duration.pipe';
import { TripCardComponent } from '@app/shared/ui/trip-card/trip-card.component';
import type { TrainOrderRoute } from '../../order-records';

export type ShownTrainRoute = Pick<
  TrainOrderRoute,
  'trainCode' | 'departureStationName' | 'departureDateTime' | 'arrivalStationName' | 'arrivalDateTime'
>;

/** Card with the train and stations of an order. A tap on the train emits `showStopList`. */
@Component({
  selector: 'app-train-order-route-info',
  imports: [DurationPipe, ThrottleClickDirective, TripCardComponent],
  template: `
    <app-trip-card
      isTrain
      [from]="train().departureStationName"
      [to]="train().arrivalStationName"
      [departure]="train().departureDateTime"
      [arrival]="train().arrivalDateTime"
      [hasDuration]="false"
    >
      <button type="button" class="mvr-plain-button" (throttleClick)="showStopList.emit()">
        {{ train().trainCode }}
        <span class="mvr-tag mvr-arrow">经停站</span>
        @if (hasDuration()) {
          <span>{{ train().departureDateTime | duration: train().arrivalDateTime }}</span>
        }
      </button>
    </app-trip-card>
  `,
  styles: `
    button {
      display: flex;
      flex-direction: column;
      align-items: center;
      gap: 2px;
    }
  `,
})
export class TrainOrderRouteInfoComponent {
  readonly train = input.required<ShownTrainRoute>();
  readonly hasDuration = input(true);
  readonly showStopList = output<void>();
}
