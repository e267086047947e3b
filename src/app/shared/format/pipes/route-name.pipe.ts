/*
 * Shows a flight route as the text from routeText; a missing route also goes there.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { routeText, FlightRoute } from '../flight/flight-routes';

@Pipe({ name: 'routeName' })
export class RouteNamePipe implements PipeTransform {
  transform(route: FlightRoute | null | undefined): string {
    return routeText(route);
  }
}
