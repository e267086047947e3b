/*
 * Supplies the list of train stations. The base class provides the records through `listOf`, while
 * this class adds the request, the resource's name and its cache key.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { BasicResourceService } from '@app/shared/resources/basic-resource.service';
import type { TrainStationList, TrainStationRecord } from '@app/shared/resources/records';
import { TrainStationHttpService } from '../../train-station-http.service';

@Injectable({ providedIn: 'root' })
export class TrainStationResourceService extends BasicResourceService<TrainStationList> {
  private readonly http = inject(TrainStationHttpService);
  readonly resourceName = 'trainStation';
  readonly cacheKey = ResourceCacheKeys.trainStation;

  getResourceByHttp(): Observable<TrainStationList> {
    return this.http.getAll();
  }

  /**
   * Passes the stations on without sorting them; `searchStations` puts its own results in order.
   */
  getStationRefresh(): Observable<TrainStationRecord[]> {
    return this.listOf('stations');
  }
}
