import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';
import type { FrequentTraveller, TravellerPage, TravellerSearch } from '../records';

const base = '/front/v1/customer/frequent-traveller/';

@Injectable({ providedIn: 'root' })
export class FrequentTravellerHttpService {
  private readonly http = inject(ApiHttpClient);

  /** Yields the id of the new traveller. */
  create(body: FrequentTraveller, params?: QueryParams, options?: RequestOptions): Observable<string> {
    return this.http.post(`${base}create`, body, params, options);
  }

  /** Yields an empty text when the traveller was deleted. */
  remove(travellerId: string, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}delete?travellerId=${travellerId}`, {}, params, options);
  }

  get(id: string, params?: QueryParams, options?: RequestOptions): Observable<FrequentTraveller> {
    return this.http.post(`${base}get?id=${id}`, {}, params, options);
  }

  search(body: TravellerSearch, params?: QueryParams, options?: RequestOptions): Observable<TravellerPage> {
    return this.http.post(`${base}search`, body, params, options);
  }

  update(body: FrequentTraveller, params?: QueryParams, options?: RequestOptions): Observable<unknown> {
    return this.http.post(`${base}update`, body, params, options);
  }
}
