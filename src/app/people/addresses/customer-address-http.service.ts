/*
 * Declares the requests for delivery addresses as ready-made functions below one common path. The
 * calls that create, search and update are typed with the data they send, while the others end in
 * an open query parameter for the address id.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { AddressPage, AddressSearch, DeliveryAddress } from '../records';

const path = '/front/v1/customer/address/';

@Injectable({ providedIn: 'root' })
export class CustomerAddressHttpService {
  readonly create = endpoint<unknown, DeliveryAddress>(path + 'create');
  readonly search = endpoint<AddressPage | null, AddressSearch>(path + 'search');
  readonly update = endpoint<unknown, DeliveryAddress>(path + 'update');
  readonly remove = endpointWith(path + 'delete?addressId=');
  readonly setDefaulted = endpointWith(path + 'setDefaulted?addressId=');

  // Not used by the app, but offered by the gateway:
  readonly setWasCorpAddress = endpointWith(path + 'setWasCorpAddress?addressId=');
}
