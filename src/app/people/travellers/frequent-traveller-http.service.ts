/*
 * Builds the HTTP calls for frequent travellers as fields that share one base path. The two
 * reading calls, `get` and `search`, pass their answers through `withNationality`, so callers
 * receive the default already filled in, while the writing calls have no such step.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { FrequentTraveller, TravellerPage, TravellerSearch } from '../records';
import { withNormalizedResponse } from '../normalize-record';

const base = '/front/v1/customer/frequent-traveller/';

const withBody = { emptyBody: {} };

/** A traveller without a nationality is Chinese. */
const withNationality = (traveller: FrequentTraveller): FrequentTraveller =>
  traveller && { ...traveller, nationality: traveller.nationality || 'CN' };

@Injectable({ providedIn: 'root' })
export class FrequentTravellerHttpService {
  /** Emits the new traveller's id. */
  readonly create = endpoint<string, FrequentTraveller>(`${base}create`);
  /** Deletes a traveller. An empty response means success. */
  readonly remove = endpointWith(`${base}delete?travellerId=`, '', withBody);
  /**
   * `withNationality` returns a copy and lets a missing answer through as it is, so callers may
   * still receive null or undefined here.
   */
  readonly get = withNormalizedResponse(
    endpointWith<FrequentTraveller>(`${base}get?id=`, '', withBody),
    withNationality,
  );
  /**
   * Copies the page and replaces its `content`. A page without `content` keeps it undefined
   * instead of getting an empty array, so callers must allow for that.
   */
  readonly search = withNormalizedResponse(
    endpoint<TravellerPage, TravellerSearch>(`${base}search`),
    page => page && { ...page, content: page.content?.map(withNationality) },
  );
  readonly update = endpoint<unknown, FrequentTraveller>(`${base}update`);
}
