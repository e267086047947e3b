/*
 * Shows the total duration of a flight in templates, leaving a missing flight to
 * `totalDurationText` as well.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { totalDurationText, FlightWithRoute } from '../flight/flight-routes';

@Pipe({ name: 'totalDuration' })
export class TotalDurationPipe implements PipeTransform {
  transform(flight: FlightWithRoute | null | undefined): string {
    return totalDurationText(flight);
  }
}
