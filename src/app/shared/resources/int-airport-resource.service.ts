/*
 * Loads one airport list through its base class and answers lookups from it, while `search` asks
 * the server each time. The lookups differ in the codes they compare and in how they mark the
 * result: as a whole city or as a single airport.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { BasicResourceService } from './basic-resource.service';
import { findPlace } from './city-group';
import { CommonAirportHttpService } from './common-airport-http.service';
import type { AirportList } from './common-airport-http.service';
import type { AirportRecord } from './records';

/** Provides the airports for international flight searches. These include domestic airports. */
@Injectable({ providedIn: 'root' })
export class IntAirportResourceService extends BasicResourceService<AirportList> {
  private readonly http = inject(CommonAirportHttpService);
  readonly resourceName = 'airport';
  readonly cacheKey = ResourceCacheKeys.intAirport;

  constructor() {
    // The fields of this class, such as `cacheKey`, get their values right after `super()`.
    // Loading therefore starts here and not in the base class's constructor.
    super();
    this.loadResource();
  }

  getResourceByHttp(): Observable<AirportList> {
    return this.http.getSimpleInternationalAirports();
  }

  reload(): void {
    this.loadResource();
  }

  /** Emits the domestic or the foreign airports as soon as they are loaded. Doesn't start loading them. */
  getAirports(domestic: boolean): Observable<AirportRecord[]> {
    // An airport without `wasDomestic` counts as foreign.
    return this.resourceData$.pipe(
      map(({ airports }) => (airports ?? []).filter(airport => !!airport.wasDomestic === domestic)),
    );
  }

  allAirports(): Observable<AirportRecord[]> {
    return this.listOf('airports');
  }

  getCityFromCache(cityCode: string, cityName?: string): Observable<AirportRecord | undefined> {
    return this.allAirports().pipe(
      map(airports => findPlace(airports, { cityCode, cityName })),
      map(airport => airport && { ...airport, isCity: true }),
    );
  }

  getAirportFromCache(code: string, name?: string): Observable<AirportRecord | undefined> {
    return this.allAirports().pipe(
      map(airports => findPlace(airports, { code, name })),
      map(airport => airport && { ...airport, isCity: false }),
    );
  }

  search(keyword: string, airportType?: 'domesticOnly' | 'internationalOnly'): Observable<AirportRecord[]> {
    // Without `airportType` the field is left out of the request, because spreading undefined adds
    // nothing.
    return this.http
      .search({ keyword, pageSize: 20, ...(airportType && { airportType }) })
      .pipe(map(page => page?.content ?? []));
  }
}
