import { Injectable, inject, signal } from '@angular/core';
import { ReplaySubject, firstValueFrom } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { getLogger } from '@app/core/logging/logger';
import { StorageService } from '@app/core/session/storage.service';
import { sortedBy } from '@app/shared/resources/text-order';
import { VersionService } from '@app/shared/resources/version.service';
import { IntHotelCityHttpService } from '../../int-hotel-city-http.service';
import type { IntHotelCity } from '../../records';

export interface IntHotelCityGroup {
  hotCities: IntHotelCity[];
  cities: IntHotelCity[];
  version?: number;
}

/**
 * Loads the cities abroad that the city list shows. The user finds other cities only by searching. Emits the
 * list stored on the device first, then the gateway's list if that is newer.
 */
@Injectable({ providedIn: 'root' })
export class IntHotelCityService {
  private readonly http = inject(IntHotelCityHttpService);
  private readonly storage = inject(StorageService);
  private readonly versions = inject(VersionService);
  private readonly logger = getLogger('IntHotelCityService');
  // eslint-disable-next-line app/user-state -- all users see the same cities
  private readonly groups = new ReplaySubject<IntHotelCityGroup | null>(1);
  /** Null if the cities failed to load and none are stored. */
  readonly group$ = this.groups.asObservable();
  private readonly failure = signal<unknown>(undefined);
  /** Why the cities couldn't be loaded, if `group$` emits null. */
  readonly error = this.failure.asReadonly();
  private readonly fetching = signal(false);
  readonly isFetching = this.fetching.asReadonly();

  constructor() {
    void this.loadData();
  }

  async loadData(): Promise<void> {
    const stored = await this.storage.getValue<IntHotelCityGroup>(ResourceCacheKeys.intHotelCities);
    if (!stored) return this.fetch();
    this.groups.next(stored);
    const version = await firstValueFrom(this.versions.getVersionInfoByName('intHotelCity'), {
      defaultValue: stored.version,
    });
    if (!stored.version || stored.version !== version) await this.fetch(stored);
  }

  async fetch(stored: IntHotelCityGroup | null = null): Promise<void> {
    if (this.fetching()) return;
    this.fetching.set(true);
    this.failure.set(undefined);
    try {
      const { cities, version } = await firstValueFrom(this.http.getUsualIntHotelCities());
      if (!cities) return this.groups.next(stored);
      const hotCities = cities.filter(({ wasHot }) => wasHot).slice(0, 16);
      // Cities without a Latin name have no initial, so they are listed last.
      const group = { hotCities, cities: sortedBy(cities, city => city.cityName || '\uffff'), version };
      this.groups.next(group);
      void this.storage.saveValue(ResourceCacheKeys.intHotelCities, group);
    } catch (error) {
      this.logger.warn('getUsualIntHotelCities', error);
      this.failure.set(error);
      this.groups.next(stored);
    } finally {
      this.fetching.set(false);
    }
  }
}
