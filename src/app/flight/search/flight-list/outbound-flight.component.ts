import { AsyncPipe } from '@angular/common';
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { PlaneTypePipe } from '@app/shared/resources/plane-type.pipe';
import type { FlightInfo } from '../../shared/flight-records';

/** Reminds of the outbound flight while the return is being chosen. */
@Component({
  selector: 'app-outbound-flight',
  imports: [AirlineImgPipe, AsyncPipe, FormatDatePipe, PlaneTypePipe, ThrottleClickDirective],
  template: `
    <button type="button" class="mvr-tap" (throttleClick)="click.emit()">
      <span class="mvr-tag">去程</span>
      <img class="logo" [src]="flight().airline | airlineImg" alt="" />
      <span class="mvr-grow mvr-ellipsis">
        {{ flight().airlineName }} {{ flight().flightNo }} {{ flight().planeType ?? '' | planeType | async }}
        {{ flight().departure.dateTime | formatDate: 'YYYY-MM-DD ddd' }}
      </span>
      <img class="arrow" src="assets/icon/common/right-arrow.svg" alt="" />
    </button>
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      gap: 6px;
      width: 100%;
      padding: 0 12px;
      border-top: 1px solid var(--mvr-line);
      background: var(--mvr-card);
      color: var(--mvr-text-2);
      font-size: 12px;
    }
    img {
      width: 16px;
      height: 16px;
    }
  `,
})
export class OutboundFlightComponent {
  readonly flight = input.required<FlightInfo>();
  readonly click = output<void>();
}
