import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { AddressPage } from '../records';

const path = '/front/v1/customer/address/';

@Injectable({ providedIn: 'root' })
export class CustomerAddressHttpService {
  readonly create = endpoint(path + 'create');
  readonly search = endpoint<AddressPage | null>(path + 'search');
  readonly update = endpoint(path + 'update');
  readonly remove = endpointWith(path + 'delete?addressId=');
  readonly setDefaulted = endpointWith(path + 'setDefaulted?addressId=');
  readonly setWasCorpAddress = endpointWith(path + 'setWasCorpAddress?addressId=');
}
