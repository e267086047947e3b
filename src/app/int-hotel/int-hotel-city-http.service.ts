/*
 * Declares two gateway endpoints for cities under a common path prefix. The search may answer
 * null, so its callers must handle that besides a result.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { IntHotelCitySearchRequest, IntHotelCitySearchResult, UsualIntHotelCities } from './records';

const path = '/v1/intHotel/';

@Injectable({ providedIn: 'root' })
export class IntHotelCityHttpService {
  readonly getUsualIntHotelCities = endpoint<UsualIntHotelCities>(path + 'getUsualIntHotelCities');
  readonly search = endpoint<IntHotelCitySearchResult | null, IntHotelCitySearchRequest>(
    path + 'searchCities',
  );
}
