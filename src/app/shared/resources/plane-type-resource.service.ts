/*
 * Offers the aircraft models as observables. It gives its base class the resource name, the cache
 * key and the request, and reads the list back through `listOf`.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { BasicResourceService } from './basic-resource.service';
import { PlaneTypeHttpService } from './plane-type-http.service';
import type { PlaneTypeList } from './plane-type-http.service';
import type { PlaneTypeRecord } from './records';

@Injectable({ providedIn: 'root' })
export class PlaneTypeResourceService extends BasicResourceService<PlaneTypeList> {
  private readonly http = inject(PlaneTypeHttpService);
  readonly resourceName = 'plane_type';
  readonly cacheKey = ResourceCacheKeys.planeType;

  getResourceByHttp(): Observable<PlaneTypeList> {
    return this.http.getAll();
  }

  getAllPlaneTypes(): Observable<PlaneTypeRecord[]> {
    return this.listOf('planeTypes');
  }

  /**
   * Emits undefined if the list has no such code, so the caller must choose a fallback.
   */
  getPlaneTypeByCodeAsync(code: string): Observable<PlaneTypeRecord | undefined> {
    return this.getAllPlaneTypes().pipe(map(types => types.find(type => type.code === code)));
  }
}
