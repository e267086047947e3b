/*
 * Builds an icon path from the kind in lower case: "City" gives assets/icon/hotel/city.svg.
 */
import { Pipe, PipeTransform } from '@angular/core';

@Pipe({ name: 'hotelTypeIcon' })
export class HotelTypeIconPipe implements PipeTransform {
  transform(kind: string | null | undefined): string {
    return `assets/icon/hotel/${(kind ?? '').toLowerCase()}.svg`;
  }
}
