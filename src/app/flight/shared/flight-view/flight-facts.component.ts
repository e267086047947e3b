import { AsyncPipe } from '@angular/common';
import { Component, booleanAttribute, input } from '@angular/core';
import type { FlightStop } from '../flight-records';
import { AcrossDaysPipe } from '@app/shared/format/pipes/across-days.pipe';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { DurationPipe } from '@app/shared/format/pipes/duration.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { StopsInfoPipe } from '@app/shared/format/pipes/stops-info.pipe';
import { StopsTimePipe } from '@app/shared/format/pipes/stops-time.pipe';
import { PlaneTypePipe } from '@app/shared/resources/plane-type.pipe';
import type { FlightOrderSegment } from '../order-records';

/** Times, airports, stops and carrier of one flight. */
@Component({
  selector: 'app-flight-facts',
  imports: [
    AcrossDaysPipe,
    AirlineImgPipe,
    AsyncPipe,
    DurationPipe,
    FormatDatePipe,
    PlaneTypePipe,
    StopsInfoPipe,
    StopsTimePipe,
  ],
  templateUrl: './flight-facts.component.html',
  styleUrl: './flight-facts.component.scss',
})
export class FlightFactsComponent {
  readonly segment = input.required<FlightOrderSegment>();
  /** Null if the flight has stops, but the places are unknown. Empty or missing for a direct flight. */
  readonly stops = input<readonly FlightStop[] | null | undefined>();
  /** Whether the flight time stands between the departure and the arrival time, and not below them. */
  readonly durationBetween = input(false, { transform: booleanAttribute });
}
