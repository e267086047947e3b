/*
 * Serves domestic airports and derives cities from them by keeping one airport for each city code.
 * The base class gets the cache key and the download from here, and `listOf` gives back the
 * airports that most methods filter or search. `getCityByInnerCityCode` and `getHotCities` bypass
 * that list and send their own requests.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of, throwError } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { BasicResourceService } from './basic-resource.service';
import { findPlace, groupDomesticCities, oneAirportPerCity } from './city-group';
import { CommonAirportHttpService } from './common-airport-http.service';
import type { AirportList } from './common-airport-http.service';
import { airportToCityItem } from './int-city-utils';
import type { AirportRecord, CityGroup, CityItem } from './records';

/** Provides the domestic airports and their cities. */
@Injectable({ providedIn: 'root' })
export class FlightAirportResourceService extends BasicResourceService<AirportList> {
  private readonly http = inject(CommonAirportHttpService);
  readonly resourceName = 'airport';
  readonly cacheKey = ResourceCacheKeys.airport;

  getResourceByHttp(): Observable<AirportList> {
    return this.http.getAllDomesticAirports();
  }

  getAllAirports(): Observable<AirportRecord[]> {
    return this.listOf('airports');
  }

  getCitiesByAirports(): Observable<AirportRecord[]> {
    return this.getAllAirports().pipe(map(oneAirportPerCity));
  }

  /**
   * Cities without pinyin stay in `cities` but are missing from `allCities`. Hot cities are
   * ordered by falling index: 3, 0 and 9 give 9, then 3.
   */
  getGroupedCities(): Observable<CityGroup> {
    return this.getCitiesByAirports().pipe(map(groupDomesticCities));
  }

  /**
   * The code is tried first. The name decides only if the code is empty or matches nothing.
   */
  getCityFromCache(cityCode: string, cityName?: string): Observable<AirportRecord | undefined> {
    return this.getCitiesByAirports().pipe(
      map(cities => findPlace(cities, { cityCode, cityName })),
      map(city => city && { ...city, isCity: true }),
    );
  }

  getAirportFromCache(code: string, name?: string): Observable<AirportRecord | undefined> {
    return this.getAllAirports().pipe(
      map(airports => findPlace(airports, { code, name })),
      map(airport => airport && { ...airport, isCity: false }),
    );
  }

  /**
   * Searches `allCities`, so a city without pinyin gives null even if its name matches.
   */
  getLocalCityByName(name: string): Observable<AirportRecord | null> {
    return this.getGroupedCities().pipe(
      map(({ allCities }) => allCities.find(city => city.cityName === name) ?? null),
    );
  }

  /**
   * Compares airport codes, not city codes. The result follows the order of the airport list, and
   * unknown codes are dropped.
   */
  getCityListByCodes(codes: readonly string[]): Observable<AirportRecord[]> {
    return this.getAllAirports().pipe(
      map(airports => airports.filter(airport => codes.includes(airport.code))),
    );
  }

  /**
   * Emits the city with this code, or null if the gateway returns an error, as it does for a town without an
   * airport. Fails if no response came. The caller has to show both.
   */
  getCityByInnerCityCode(code: string): Observable<CityItem | null> {
    // An exception thrown while converting the answer also ends up as null, because `catchError`
    // comes after `map`.
    return this.http.getCommonAirportByInnerCityCode(code, undefined, undefined, skipErrorPopup('all')).pipe(
      map(airport => ({ ...airportToCityItem(airport), isCity: true })),
      catchError((error: unknown) =>
        error instanceof AppError && error.errorType === ErrorType.http ? throwError(() => error) : of(null),
      ),
    );
  }

  /**
   * This is the gateway's own selection, which can differ from `hotCities` in `getGroupedCities`.
   */
  getHotCities(): Observable<AirportRecord[]> {
    return this.http.getAllHotDomesticAirports();
  }
}
