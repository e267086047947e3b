import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { InsuranceProduct } from './records';

@Injectable({ providedIn: 'root' })
export class InsuranceHttpService {
  readonly getByCode = endpointWith<InsuranceProduct>('/v1/insurance/getByCode?code=');

  // Not used by the app, but offered by the gateway:
  readonly getAll = endpoint('/v1/insurance/all');
  readonly getList = endpoint('/v1/insurance/list');
}
