import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { BasicResourceService } from '@app/shared/resources/basic-resource.service';
import type { TrainStationList, TrainStationRecord } from '@app/shared/resources/records';
import { ResourceCacheKeys } from '@app/shared/resources/resource-cache-keys';
import { TrainStationHttpService } from '../../train-station-http.service';

@Injectable({ providedIn: 'root' })
export class TrainStationResourceService extends BasicResourceService<TrainStationList> {
  private readonly http = inject(TrainStationHttpService);
  readonly resourceName = 'trainStation';
  readonly cacheKey = ResourceCacheKeys.trainStation;

  getResourceByHttp(): Observable<TrainStationList> {
    return this.http.getAll();
  }

  getStationRefresh(): Observable<TrainStationRecord[]> {
    return this.listOf('stations');
  }
}
