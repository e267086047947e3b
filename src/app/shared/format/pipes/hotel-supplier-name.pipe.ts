/*
 * Shows the name that getHotelSupplierName gives for a supplier; null and undefined also go there.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { getHotelSupplierName } from '../hotel/hotel-rate-plans';

@Pipe({ name: 'hotelSupplierName' })
export class HotelSupplierNamePipe implements PipeTransform {
  transform(supplier: string | null | undefined): string {
    return getHotelSupplierName(supplier);
  }
}
