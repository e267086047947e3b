import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type {
  IntHotelDetail,
  IntHotelDetailRequest,
  IntHotelSearchRequest,
  IntHotelSearchResult,
} from './records';

const path = '/front/v1/intHotel/';

@Injectable({ providedIn: 'root' })
export class IntHotelSearchHttpService {
  /** Emits null if the gateway sends no data, as it may do if it finds no hotel. */
  readonly search = endpoint<IntHotelSearchResult | null, IntHotelSearchRequest>(path + 'search');
  readonly getHotelDetail = endpoint<IntHotelDetail, IntHotelDetailRequest>(path + 'getHotelDetail');
}
