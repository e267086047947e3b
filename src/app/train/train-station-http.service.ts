/*
 * Declares the requests about train stations as fields under one path prefix. Only `getAll` has a
 * typed response, the `TrainStationList`.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { TrainStationList } from '@app/shared/resources/records';

const path = '/v1/train-station/';

@Injectable({ providedIn: 'root' })
export class TrainStationHttpService {
  readonly getAll = endpoint<TrainStationList>(path + 'getAll');

  // Not used by the app, but offered by the gateway:
  readonly create = endpoint(path + 'create');
  /**
   * Calls the path `delete`, unlike its name, and leaves the value of `id` open at the path's end.
   */
  readonly remove = endpointWith(path + 'delete?id=');
  readonly getListByCodes = endpoint(path + 'listByCodes');
  readonly getListByNames = endpoint(path + 'listByNames');
  readonly search = endpoint(path + 'search');
  readonly update = endpoint(path + 'update');
}
