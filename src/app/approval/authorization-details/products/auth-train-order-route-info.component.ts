/*
 * Shows one train route as a trip card with a button that opens the list of its stops. The card's
 * own duration is switched off, because the button shows the time between departure and arrival
 * under the train code.
 */
import { Component, inject, input } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DurationPipe } from '@app/shared/format/pipes/duration.pipe';
import type { TrainOrderRoute } from '@app/train/order-records';
import { TripCardComponent } from '@app/shared/ui/trip-card/trip-card.component';

@Component({
  selector: 'app-auth-train-order-route-info',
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
      <button type="button" class="mvr-plain-button" (throttleClick)="onShowStopList()">
        {{ train().trainCode }}
        <span class="mvr-tag mvr-arrow">经停站</span>
        <span>{{ train().departureDateTime | duration: train().arrivalDateTime }}</span>
      </button>
    </app-trip-card>
  `,
  styles: `
    button {
      display: flex;
      flex-direction: column;
      gap: 2px;
      align-items: center;
    }
  `,
})
export class AuthTrainOrderRouteInfoComponent {
  private readonly router = inject(RouterService);
  readonly train = input.required<TrainOrderRoute>();

  /**
   * Hands the train and both ends of the trip to the stops page in the URL. The train code travels
   * under the name trainNo. All three codes must be set, since the template string would write a
   * missing one as the text "undefined".
   */
  protected onShowStopList(): void {
    const { trainCode, departureStationCode, arrivalStationCode } = this.train();
    void this.router.push(
      `train-stops?trainNo=${trainCode}&fromStation=${departureStationCode}&toStation=${arrivalStationCode}`,
    );
  }
}
