/*
 * Declares the request for all hotel brands; callers must allow for a null answer.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { HotelBrand } from '../records';

@Injectable({ providedIn: 'root' })
export class HotelBrandHttpService {
  readonly getAllBrand = endpoint<HotelBrand[] | null>(
    '/domestic-hotel-resource/front/v1/hotelBrand/getAllBrand',
  );
}
