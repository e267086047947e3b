/*
 * Shows the stay duration of a flight in templates, leaving a missing flight to `stayDurationText`
 * as well.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { stayDurationText, FlightWithRoute } from '../flight/flight-routes';

@Pipe({ name: 'stayDuration' })
export class StayDurationPipe implements PipeTransform {
  transform(flight: FlightWithRoute | null | undefined): string {
    return stayDurationText(flight);
  }
}
