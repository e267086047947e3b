import { Pipe, PipeTransform } from '@angular/core';

/** Airlines that need a long time to issue tickets. There are none at present. */
const slowAirlines: readonly string[] = [];

@Pipe({ name: 'flightSlowTag' })
export class FlightSlowTagPipe implements PipeTransform {
  transform(airline: string | null | undefined): string | null {
    return airline && slowAirlines.includes(airline) ? '出票较慢' : null;
  }
}
