/*
 * Supplies the train cities in two orders: by popularity for a short list of hot cities, and by
 * pinyin for the full list. The base class provides the records through `listOf`; this class adds
 * the request, the resource's name and its cache key.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { BasicResourceService } from '@app/shared/resources/basic-resource.service';
import type { TrainCityList, TrainCityRecord } from '@app/shared/resources/records';
import { sortedBy } from '@app/shared/resources/text-order';
import { TrainCityHttpService } from '@app/shared/resources/train-city-http.service';

export interface TrainCityGroup {
  /** The 16 most popular cities. */
  hotCities: TrainCityRecord[];
  cities: TrainCityRecord[];
}

@Injectable({ providedIn: 'root' })
export class TrainCityResourceService extends BasicResourceService<TrainCityList> {
  private readonly http = inject(TrainCityHttpService);
  readonly resourceName = 'trainCity';
  readonly cacheKey = ResourceCacheKeys.trainCity;

  getResourceByHttp(): Observable<TrainCityList> {
    return this.http.getAll();
  }

  getCityGroup(): Observable<TrainCityGroup> {
    // `sort` changes its array in place, so it works on a copy. A city without `hotIndex` counts
    // as 0 and comes last among positive values.
    return this.listOf('cities').pipe(
      map((cities: TrainCityRecord[]) => ({
        hotCities: [...cities].sort((one, next) => (next.hotIndex ?? 0) - (one.hotIndex ?? 0)).slice(0, 16),
        cities: sortedBy(cities, city => city.pinyinName),
      })),
    );
  }
}
