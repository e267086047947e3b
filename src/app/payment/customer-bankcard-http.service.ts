import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { CustomerBankCard } from './records';

const path = '/front/v1/customer/bankcard/';

@Injectable({ providedIn: 'root' })
export class CustomerBankCardHttpService {
  readonly search = endpoint<CustomerBankCard[]>(`${path}search`);

  // Not used by the app, but offered by the gateway:
  readonly remove = endpointWith(`${path}delete?id=`);
  readonly searchForH5 = endpointWith(`${path}searchForH5?token=`);
}
