/*
 * Supplies the train cities and stations from storage, or from the server when no copy is stored
 * or its version has changed. The public getters start a load and return a replaying stream at
 * once; the load puts its result there later. If a download fails, the stored list or an empty one
 * goes out instead, so subscribers aren't left waiting. The lookups by code, name or text build on
 * these two streams and emit again whenever a list does.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, ReplaySubject, firstValueFrom, map, of, switchMap } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { getLogger } from '@app/core/logging/logger';
import { StorageService } from '@app/core/session/storage.service';
import { TrainStationHttpService } from '@app/train/train-station-http.service';
import { mapToRecord, recordToMap } from './map-record';
import type { TrainCityList, TrainCityRecord, TrainStationList, TrainStationRecord } from './records';
import { getStationsByCityName } from './station-of-city';
import { firstPositions, sortedBy } from './text-order';
import { TrainCityHttpService } from './train-city-http.service';
import { VersionService } from './version.service';

export interface TrainCityGroup extends TrainCityList {
  cities: TrainCityRecord[];
  /** The first 15 cities that the server lists. */
  hotCities: TrainCityRecord[];
  /**
   * Built from `cities` after sorting, so the two have to change together.
   */
  keysMap: Map<string, number>;
}

/**
 * Storage holds `keysMap` as a plain record. `mapToRecord` converts it before saving and `restore`
 * turns it back into a Map.
 */
type StoredGroup = Omit<TrainCityGroup, 'keysMap'> & { keysMap?: Record<string, number> };

const { trainCityGroup: GROUP_KEY, trainStationList: STATION_KEY } = ResourceCacheKeys;

/** Provides the cities and stations of the railway network. */
@Injectable({ providedIn: 'root' })
export class CitiesService {
  private readonly storage = inject(StorageService);
  private readonly versions = inject(VersionService);
  private readonly cityHttp = inject(TrainCityHttpService);
  private readonly stationHttp = inject(TrainStationHttpService);
  private readonly logger = getLogger('CitiesService');
  private readonly groups = new ReplaySubject<TrainCityGroup>(1);
  private readonly stations = new ReplaySubject<TrainStationList>(1);
  /** The lists that the app has downloaded since it started, or is downloading now. */
  private readonly fetched = new Set<string>();

  getCityGroup(): Observable<TrainCityGroup> {
    // Loading starts with the call, not with the subscription. Until a download has begun, each
    // call consults storage and the version again, so existing subscribers can receive the same
    // group more than once.
    if (!this.fetched.has(GROUP_KEY)) void this.loadCities();
    return this.groups.asObservable();
  }

  getStationRefresh(): Observable<TrainStationList> {
    if (!this.fetched.has(STATION_KEY)) void this.loadStations();
    return this.stations.asObservable();
  }

  /**
   * Emits the stations whose name contains the text. If there are none, emits the stations of cities whose
   * name contains it.
   */
  getStationsByCityName(text: string): Observable<TrainStationRecord[]> {
    return this.getStationRefresh().pipe(
      map(({ stations = [] }) => {
        // An empty text matches every station that has a name, since `includes('')` is true.
        const named = stations.filter(station => station.name?.includes(text));
        return named.length ? named : stations.filter(station => station.cityName?.includes(text));
      }),
    );
  }

  getCityByCode(code: string): Observable<(TrainCityRecord & { stationCode?: string }) | undefined> {
    return this.findCity(city => city.code === code);
  }

  getCityByName(name: string): Observable<(TrainCityRecord & { stationCode?: string }) | undefined> {
    return this.findCity(city => city.name === name);
  }

  /**
   * Emits undefined at once for an unknown city, but waits for the station list when the city
   * exists. `getStationsByCityName` in here is the imported function, not the method of that name.
   */
  private findCity(matches: (city: TrainCityRecord) => boolean) {
    return this.getCityGroup().pipe(
      switchMap(({ cities }) => {
        const city = cities.find(matches);
        if (!city) return of(undefined);
        return this.getStationRefresh().pipe(
          map(({ stations = [] }) => ({ ...city, stationCode: getStationsByCityName(city, stations)?.code })),
        );
      }),
    );
  }

  private async loadCities(): Promise<void> {
    const stored = await this.storage.getValue<StoredGroup>(GROUP_KEY);
    if (stored) {
      const version = await firstValueFrom(this.versions.getVersionInfoByName('trainCity'));
      // With 7 stored, an answer of '7' keeps the copy and '8' replaces it. An undefined version
      // becomes NaN, fails the `>= 0` test and also keeps the copy.
      const moved = Number(version) >= 0 && Number(version) !== stored.version;
      if (!moved) {
        if (stored.keysMap) this.groups.next(restore(stored));
        return;
      }
    }
    this.fetch(GROUP_KEY, this.cityHttp.getAll(), {
      done: answer => {
        const group = groupOf(answer);
        this.groups.next(group);
        // The spread carries the server's `version` into storage, where the next load compares it.
        void this.storage.saveValue(GROUP_KEY, { ...group, keysMap: mapToRecord(group.keysMap) });
      },
      failed: error => {
        this.logger.warn('loadCityFromHttp', error);
        this.groups.next(stored ? restore(stored) : groupOf({}));
      },
    });
  }

  private async loadStations(): Promise<void> {
    const stored = await this.storage.getValue<TrainStationList>(STATION_KEY);
    if (stored) {
      const version = await firstValueFrom(this.versions.getVersionInfoByName('trainStation'));
      // Without a usable version number the stored stations are kept.
      if (!version || version === stored.version) {
        this.stations.next(stored);
        return;
      }
    }
    this.fetch(STATION_KEY, this.stationHttp.getAll(), {
      done: answer => {
        this.stations.next(answer);
        void this.storage.saveValue(STATION_KEY, answer);
      },
      failed: error => {
        this.logger.warn('loadStationFromHttp', error);
        this.stations.next(stored ?? {});
      },
    });
  }

  /** Downloads a list once per start of the app. After a failure the next call tries again. */
  private fetch<T>(
    key: string,
    request: Observable<T>,
    then: { done: (answer: T) => void; failed: (error: unknown) => void },
  ): void {
    // The getters check this too, but two calls can both pass there while `getValue` is still
    // pending. This second check stops the later one.
    if (this.fetched.has(key)) return;
    this.fetched.add(key);
    request.subscribe({
      next: answer => {
        if (answer && typeof answer === 'object') return then.done(answer);
        // Without this removal the getters would never start another load.
        this.fetched.delete(key);
        then.failed('empty answer');
      },
      error: error => {
        this.fetched.delete(key);
        then.failed(error);
      },
    });
  }
}

function groupOf(answer: TrainCityList): TrainCityGroup {
  // `hotCities` is cut from the server's own order, so `sortedBy` must leave `served` as it is. If
  // 3 cities are served, all 3 are hot.
  const served = answer.cities ?? [];
  const cities = sortedBy(served, city => city.pinyinName);
  return {
    ...answer,
    cities,
    hotCities: served.slice(0, 15),
    keysMap: firstPositions(cities, city => city.pinyinName),
  };
}

const restore = (stored: StoredGroup): TrainCityGroup => ({
  ...stored,
  keysMap: recordToMap(stored.keysMap ?? {}),
});
