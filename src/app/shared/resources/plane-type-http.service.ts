/*
 * Declares the gateway's requests for aircraft models, which share one base path.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { PlaneTypeRecord } from './records';

/**
 * Both fields are optional, so a reader must handle an answer without a list or without a version.
 */
export interface PlaneTypeList {
  planeTypes?: PlaneTypeRecord[];
  version?: number;
}

const path = '/v1/plane-types';

@Injectable({ providedIn: 'root' })
export class PlaneTypeHttpService {
  readonly getAll = endpoint<PlaneTypeList>(path + '/all');

  // Not used by the app, but offered by the gateway:
  readonly create = endpoint(path);
  readonly getList = endpoint(path + '/list');
  readonly search = endpoint(path + '/search');
  readonly update = endpoint(path + '/update');
  readonly getById = endpointWith(path + '/');
  readonly remove = endpointWith(path + '/', '/delete');
}
