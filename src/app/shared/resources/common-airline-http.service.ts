/*
 * Offers the airline requests of the gateway as callable fields, which share one base path.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { AirlineRecord } from './records';

export interface AirlineList {
  airlines?: AirlineRecord[];
  version?: number;
}

const path = '/v1/commonAirline/';

@Injectable({ providedIn: 'root' })
export class CommonAirlineHttpService {
  /**
   * The domestic list comes wrapped in an object with a version, while the international one is a
   * bare array. Callers can't treat the two answers alike.
   */
  readonly getAllDomesticAirlines = endpoint<AirlineList>(path + 'getAllDomesticAirlines');
  readonly getInternationalAirlines = endpoint<AirlineRecord[]>(path + 'getInternationalAirlines');

  // Not used by the app, but offered by the gateway:
  readonly add = endpoint(path + 'add');
  readonly all = endpoint(path + 'all');
  readonly getDomesticAirlines = endpoint(path + 'getDomesticAirlines');
  readonly search = endpoint(path + 'search');
  readonly update = endpoint(path + 'update');
  readonly remove = endpointWith(path + 'delete?id=');
}
