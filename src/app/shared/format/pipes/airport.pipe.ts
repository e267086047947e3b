/*
 * Shows the city name for a place that is a city, otherwise the place's own name.
 */
import { Pipe, PipeTransform } from '@angular/core';
import type { AirportRecord } from '@app/shared/resources/records';

@Pipe({ name: 'airport' })
export class AirportPipe implements PipeTransform {
  transform(place: Pick<AirportRecord, 'isCity' | 'cityName' | 'name'> | null | undefined): string {
    return (place?.isCity ? place.cityName : place?.name) ?? '';
  }
}
