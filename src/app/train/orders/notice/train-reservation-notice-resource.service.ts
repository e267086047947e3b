/*
 * Gives `BasicResourceService` what is specific to the train notices: a name, a cache key and the
 * request that fetches them. Pages read the notices through `getReservationNotices`, not through
 * the HTTP service.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { BasicResourceService } from '@app/shared/resources/basic-resource.service';
import {
  type TrainReservationNotice,
  TrainReservationNoticeHttpService,
  type TrainReservationNoticeResource,
} from '../../train-reservation-notice-http.service';

/** The railways' notices about booking, refunding and changing train tickets. Cached. */
@Injectable({ providedIn: 'root' })
export class TrainReservationNoticeResourceService extends BasicResourceService<TrainReservationNoticeResource> {
  private readonly http = inject(TrainReservationNoticeHttpService);
  readonly resourceName = 'trainReservationNotice';
  readonly cacheKey = ResourceCacheKeys.trainReservationNotice;

  getResourceByHttp(): Observable<TrainReservationNoticeResource> {
    return this.http.getAll();
  }

  getReservationNotices(): Observable<TrainReservationNotice[]> {
    // The key of the list ends in "s", unlike `resourceName`. The two can't be swapped.
    return this.listOf('trainReservationNotices');
  }
}
