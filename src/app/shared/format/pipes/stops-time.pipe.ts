import { Pipe, PipeTransform } from '@angular/core';
import { stopTimesText, FlightStop } from '../flight/flight-labels';

@Pipe({ name: 'stopsTime' })
export class StopsTimePipe implements PipeTransform {
  transform(stops: readonly FlightStop[] | null | undefined): string {
    return stopTimesText(stops);
  }
}
