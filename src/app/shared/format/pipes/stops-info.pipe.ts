/*
 * Emits "直飞" for a flight without stops, or "经停" with the cities of its stops, looked up by
 * airport code.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import { map, Observable, of } from 'rxjs';
import type { FlightStop } from '@app/flight/shared/flight-records';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';

@Pipe({ name: 'stopsInfo' })
export class StopsInfoPipe implements PipeTransform {
  private readonly airports = inject(FlightAirportResourceService);

  transform(stops: readonly FlightStop[] | null | undefined): Observable<string> {
    if (!stops?.length) return of('直飞');
    const codes = stops.map(stop => stop.airportCode ?? '');
    // The set keeps a city once, even if two stops share it, and airports without a city name are
    // left out.
    return this.airports.getCityListByCodes(codes).pipe(
      map(airports => new Set(airports.map(airport => airport.cityName).filter(city => !!city))),
      map(cities => `经停 ${[...cities].join(',')}`),
    );
  }
}
