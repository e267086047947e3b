/*
 * Holds the list of hotel cities in one replayed value, which late subscribers also get. On
 * creation it reads the stored group and asks for the current version number. A stored group that
 * is still current is published; an outdated one leads to a request, whose result is sorted,
 * published and stored. The lookups by code and name read the published value, so they emit
 * nothing before the first result and emit again after each new one.
 */
import { Injectable, inject, signal } from '@angular/core';
import { Observable, ReplaySubject, combineLatest, finalize, firstValueFrom, map, of, timeout } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { getLogger } from '@app/core/logging/logger';
import { StorageService } from '@app/core/session/storage.service';
import { HotelCityHttpService } from './hotel-city-http.service';
import { mapToRecord, recordToMap } from './map-record';
import type { HotelCityBaseInfo, HotelCityList, HotelCityRecord } from './records';
import { firstPositions, sortedBy } from './text-order';
import { VersionService } from './version.service';

export interface HotelCityGroup {
  /** The first 15 cities that the server lists. */
  hotCities: HotelCityRecord[];
  keysMap: Map<string, number>;
  cities: HotelCityRecord[];
  /**
   * 0 if the server sends no version. `load` then requests the list again at the next start.
   */
  version: number;
}

/**
 * JSON turns a `Map` into `{}`, so its entries are stored beside it as a plain record.
 */
type StoredGroup = HotelCityGroup & { keysMapData?: Record<string, number> };

/**
 * How many milliseconds to wait for the version number of the server's city list. After that, the stored list
 * is used.
 */
const versionLimit = 3000;

/** Provides the cities in which users can search for domestic hotels. */
@Injectable({ providedIn: 'root' })
export class HotelCityListService {
  private readonly storage = inject(StorageService);
  private readonly versions = inject(VersionService);
  private readonly http = inject(HotelCityHttpService);
  private readonly logger = getLogger('HotelCityListService');
  private readonly groups = new ReplaySubject<HotelCityGroup | null>(1);
  private readonly failure = signal<unknown>(undefined);
  /** Why the cities couldn't be loaded, if `getCityGroup` emits null. */
  readonly error = this.failure.asReadonly();
  private readonly fetching = signal(false);
  readonly isFetching = this.fetching.asReadonly();
  private hasCities = false;

  constructor() {
    this.loadData();
  }

  loadData(): void {
    void this.load();
  }

  requestCities(): void {
    // Don't request the cities twice: the constructor's request may still be running when the city list
    // opens.
    if (this.fetching()) return;
    // Must come before `subscribe`: if the request ended at once, `finalize` would reset the flag
    // first, and it would then stay true.
    this.fetching.set(true);
    this.failure.set(undefined);
    this.http
      .getAllCity()
      .pipe(finalize(() => this.fetching.set(false)))
      .subscribe({
        next: answer => {
          if (!answer?.cities) return this.emitFailure();
          const group = groupOf(answer);
          this.publish(group);
          void this.storage.saveValue(ResourceCacheKeys.hotelCityGroup, {
            ...group,
            keysMapData: mapToRecord(group.keysMap),
          });
        },
        error: error => {
          this.logger.error('getAllCity', error);
          // Set before null is emitted, so that a subscriber that receives null can read the cause
          // at once.
          this.failure.set(error);
          this.emitFailure();
        },
      });
  }

  /** Emits the cities, or null if they couldn't be loaded and none have loaded before. */
  getCityGroup(): Observable<HotelCityGroup | null> {
    return this.groups.asObservable();
  }

  getCityByCode(code: string): Observable<HotelCityRecord | undefined> {
    return this.groups.pipe(map(group => group?.cities.find(city => city.code === code)));
  }

  getCityByName(name: string): Observable<HotelCityRecord | undefined> {
    // "北京市" finds the city that is listed as "北京".
    const short = (name ?? '').replace('市', '');
    return this.groups.pipe(map(group => group?.cities.find(city => city.name === short)));
  }

  /**
   * The code wins. The name decides only if no city has the code.
   */
  getCityFromCache(code: string, name: string): Observable<HotelCityRecord | undefined> {
    return combineLatest([this.getCityByCode(code), this.getCityByName(name)]).pipe(
      map(([byCode, byName]) => byCode ?? byName),
    );
  }

  getAllCity(): Observable<HotelCityList> {
    return this.http.getAllCity();
  }

  getCityBaseInfo(code: string): Observable<HotelCityBaseInfo> {
    return this.http.getCityBaseInfo(code);
  }

  private async load(): Promise<void> {
    const stored = await this.storage.getValue<StoredGroup>(ResourceCacheKeys.hotelCityGroup);
    if (!stored) return this.requestCities();
    // If no version number arrives in time, the stored one is used, so the comparison below finds
    // them equal.
    const version = await firstValueFrom(
      this.versions
        .getVersionInfoByName('hotelCity')
        .pipe(timeout({ first: versionLimit, with: () => of(stored.version) })),
    );
    // With the stored version 7, the answer 8 leads to a request, while 7 keeps the stored list. A
    // negative stored version isn't compared with the server's.
    if (!stored.version || (stored.version >= 0 && stored.version !== version)) this.requestCities();
    else if (version && stored.keysMapData) {
      this.publish({ ...stored, keysMap: recordToMap(stored.keysMapData) });
    }
  }

  /** A page that shows cities keeps them. */
  private emitFailure(): void {
    if (!this.hasCities) this.groups.next(null);
  }

  private publish(group: HotelCityGroup): void {
    this.hasCities = true;
    this.groups.next(group);
  }
}

function groupOf({ cities: served = [], version }: HotelCityList): HotelCityGroup {
  // Sorts a copy, because `hotCities` is cut from `served` in the server's order.
  const cities = sortedBy(served, city => city.pinyinName);
  return {
    hotCities: served.slice(0, 15),
    keysMap: firstPositions(
      cities.filter(city => city.pinyinName),
      city => city.pinyinName,
    ),
    cities,
    version: version ?? 0,
  };
}
