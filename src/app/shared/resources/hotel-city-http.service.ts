/*
 * Offers two hotel city requests as callable fields: the whole city list, and the base information
 * of one city by its code.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { HotelCityBaseInfo, HotelCityList } from './records';

const path = '/domestic-hotel-resource/front/v1/city/';

@Injectable({ providedIn: 'root' })
export class HotelCityHttpService {
  readonly getAllCity = endpoint<HotelCityList>(path + 'getAllCity');
  readonly getCityBaseInfo = endpointWith<HotelCityBaseInfo>(path + 'getCityBaseInfo?code=');
}
