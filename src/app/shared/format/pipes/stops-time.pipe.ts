/*
 * Passes the stops of a flight to `stopTimesText` for templates, including a missing list, which
 * isn't handled here.
 */
import { Pipe, PipeTransform } from '@angular/core';
import type { FlightStop } from '@app/flight/shared/flight-records';
import { stopTimesText } from '../flight/flight-labels';

@Pipe({ name: 'stopsTime' })
export class StopsTimePipe implements PipeTransform {
  transform(stops: readonly FlightStop[] | null | undefined): string {
    return stopTimesText(stops);
  }
}
