/*
 * Picks one city out of a route text through cityOfRoute; `which` tells that function which one.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { cityOfRoute } from '../flight/flight-labels';

@Pipe({ name: 'intFlightCityName' })
export class IntFlightCityNamePipe implements PipeTransform {
  transform(route: string | null | undefined, which: string): string {
    return cityOfRoute(route, which);
  }
}
