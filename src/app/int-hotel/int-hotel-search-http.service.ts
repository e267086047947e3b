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
  readonly search = endpoint<IntHotelSearchResult, IntHotelSearchRequest>(path + 'search');
  readonly getHotelDetail = endpoint<IntHotelDetail, IntHotelDetailRequest>(path + 'getHotelDetail');
}
