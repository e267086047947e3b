/*
 * Shows the name that suggestionKindName gives for a kind; null and undefined also go there.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { suggestionKindName } from '../hotel/hotel-labels';

@Pipe({ name: 'hotelTypeName' })
export class HotelTypeNamePipe implements PipeTransform {
  transform(kind: string | null | undefined): string {
    return suggestionKindName(kind);
  }
}
