/*
 * Offers the airport requests of the gateway as callable fields. `FlightAirportResourceService`
 * builds its domestic airports and cities on some of them.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { AirportRecord } from './records';

/**
 * Both fields are optional, so a reader has to cope with an answer that has no airports.
 */
export interface AirportList {
  airports?: AirportRecord[];
  version?: number;
}

interface AirportSearch {
  keyword: string;
  pageSize: number;
  airportType?: 'domesticOnly' | 'internationalOnly';
}

const path = '/v1/commonAirport/';

@Injectable({ providedIn: 'root' })
export class CommonAirportHttpService {
  readonly getAllDomesticAirports = endpoint<AirportList>(path + 'getAllDomesticAirports');
  readonly getAllHotDomesticAirports = endpoint<AirportRecord[]>(path + 'getAllHotDomesticAirports');
  /**
   * The path ends with `=` because the caller's code is appended to it.
   */
  readonly getCommonAirportByInnerCityCode = endpointWith<AirportRecord>(
    path + 'getCommonAirportByInnerCityCode?innerCityCode=',
  );
  readonly getSimpleInternationalAirports = endpoint<AirportList>(path + 'getSimpleInternationalAirports');
  /**
   * Matches come under `content`, which may be absent, and not under `airports` as in the full
   * lists.
   */
  readonly search = endpoint<{ content?: AirportRecord[] }, AirportSearch>(path + 'search');

  // Not used by the app, but offered by the gateway:
  readonly add = endpoint(path + 'add');
  readonly all = endpoint(path + 'all');
  readonly update = endpoint(path + 'update');
  readonly remove = endpointWith(path + 'delete?id=');
  readonly getByCode = endpointWith<AirportRecord>(path + 'get?airportCode=');
  readonly getDomesticAirports = endpoint(path + 'getDomesticAirports');
  readonly getHotInternationalAirports = endpoint(path + 'getHotInternationalAirports');
  readonly getInternationalAirports = endpoint(path + 'getInternationalAirports');
  readonly updateAirportsPinyin = endpoint(path + 'updateAirportsPinyin');
}
