/*
 * Labels a trip through `tripTypeText`, passing the optional index and prefix on as undefined if a
 * template omits them.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { tripTypeText } from '../flight/flight-labels';

@Pipe({ name: 'tripType' })
export class TripTypePipe implements PipeTransform {
  transform(isRoundTrip: boolean | null | undefined, tripIndex?: number, prefix?: string): string {
    return tripTypeText(isRoundTrip, tripIndex, prefix);
  }
}
