/*
 * Keeps the list of domestic airlines and finds an airline by its code. The base class decides
 * between the stored list and a download; this class supplies the name, the storage key and the
 * request.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { BasicResourceService } from './basic-resource.service';
import { CommonAirlineHttpService } from './common-airline-http.service';
import type { AirlineList } from './common-airline-http.service';
import type { AirlineRecord } from './records';

@Injectable({ providedIn: 'root' })
export class AirlineResourceService extends BasicResourceService<AirlineList> {
  private readonly http = inject(CommonAirlineHttpService);
  readonly resourceName = 'airline';
  readonly cacheKey = ResourceCacheKeys.airline;

  /**
   * The base class calls this if nothing is stored or the version differs. Other code should use
   * `getAllAirlines`, which goes through the cache.
   */
  getResourceByHttp(): Observable<AirlineList> {
    return this.http.getAllDomesticAirlines();
  }

  getAllAirlines(): Observable<AirlineRecord[]> {
    return this.listOf('airlines');
  }

  /** Despite its name, emits the whole airline record, or undefined if the code is unknown. */
  getAirlineNameByCode(code: string): Observable<AirlineRecord | undefined> {
    // The codes must match exactly, including case. The result is emitted again after a later
    // load.
    return this.getAllAirlines().pipe(map(airlines => airlines.find(airline => airline.code === code)));
  }
}
