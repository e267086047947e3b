/*
 * Puts the airline, flight number, plane type and departure date of one given flight into a shared
 * line, and passes a tap on its preview on to the parent. A missing plane type becomes an empty
 * string before the lookup, whose result arrives asynchronously.
 */
import { AsyncPipe } from '@angular/common';
import { Component, input, output } from '@angular/core';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { PlaneTypePipe } from '@app/shared/resources/plane-type.pipe';
import type { FlightInfo } from '../../shared/flight-records';
import { OutboundLineComponent } from '../../shared/flight-view/outbound-line.component';

/** Shows the outbound flight while the user chooses the return flight. */
@Component({
  selector: 'app-outbound-flight',
  imports: [AsyncPipe, FormatDatePipe, OutboundLineComponent, PlaneTypePipe],
  template: `
    <app-outbound-line [airline]="flight().airline" (preview)="click.emit()">
      {{ flight().airlineName }} {{ flight().flightNo }} {{ flight().planeType ?? '' | planeType | async }}
      {{ flight().departure.dateTime | formatDate: 'YYYY-MM-DD ddd' }}
    </app-outbound-line>
  `,
})
export class OutboundFlightComponent {
  readonly flight = input.required<FlightInfo>();
  /**
   * Carries no value, since the parent has supplied the flight itself.
   */
  readonly click = output<void>();
}
