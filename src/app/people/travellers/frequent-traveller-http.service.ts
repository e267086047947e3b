import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { FrequentTraveller, TravellerPage, TravellerSearch } from '../records';
import { withNormalizedResponse } from '../normalize-record';

const base = '/front/v1/customer/frequent-traveller/';

const withBody = { emptyBody: {} };

@Injectable({ providedIn: 'root' })
export class FrequentTravellerHttpService {
  /** Emits the new traveller's id. */
  readonly create = endpoint<string, FrequentTraveller>(`${base}create`);
  /** Deletes a traveller. An empty response means success. */
  readonly remove = endpointWith(`${base}delete?travellerId=`, '', withBody);
  readonly get = withNormalizedResponse(endpointWith<FrequentTraveller>(`${base}get?id=`, '', withBody));
  readonly search = withNormalizedResponse(endpoint<TravellerPage, TravellerSearch>(`${base}search`));
  readonly update = endpoint<unknown, FrequentTraveller>(`${base}update`);
}
