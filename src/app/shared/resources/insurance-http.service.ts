import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { InsuranceProduct } from './records';

@Injectable({ providedIn: 'root' })
export class InsuranceHttpService {
  readonly getAll = endpoint('/v1/insurance/all');
  readonly getList = endpoint('/v1/insurance/list');
  readonly getByCode = endpointWith<InsuranceProduct>('/v1/insurance/getByCode?code=');
}
