import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { TrainCityList } from './records';

const path = '/v1/train-city/';

@Injectable({ providedIn: 'root' })
export class TrainCityHttpService {
  readonly getAll = endpoint<TrainCityList>(path + 'getAll');

  // Not used by the app, but offered by the gateway:
  readonly create = endpoint(path + 'create');
  readonly detete = endpointWith(path + 'delete?cityId=');
  readonly update = endpoint(path + 'update');
}
