/*
 * Tests the services that cache reference lists against a fake server and a fake device storage. A
 * table describes how each list is requested, stored and read, and the same five tests run for
 * every row. Further tests cover what is special about the dictionary, versions, hotel cities,
 * train cities and international airlines. A test first sets the answers, then calls `startApp`,
 * and only then gets services, because a restart discards the earlier ones.
 */
import { TestBed } from '@angular/core/testing';
import type { Type } from '@angular/core';
import { Observable, defer, firstValueFrom } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { HttpService } from '@app/core/http/http.service';
import { StorageService } from '@app/core/session/storage.service';
import { AirlineResourceService } from './airline-resource.service';
import { BankResourceService } from './bank-resource.service';
import { BudgetUnitResourceService } from './budget-unit-resource.service';
import { CitiesService } from './cities.service';
import { DictionaryService } from './dictionary.service';
import { FlightAirportResourceService } from './flight-airport-resource.service';
import { HotelCityListService } from './hotel-city-list.service';
import { IntAirlineNameService } from './int-airline-name.service';
import { IntAirportResourceService } from './int-airport-resource.service';
import { PlaneTypeResourceService } from './plane-type-resource.service';
import { VersionService } from './version.service';

/**
 * Resolves in a later timer task, after the promise callbacks that are already waiting have run.
 */
const nextTask = () => new Promise(done => setTimeout(done));

/** A fake server and a fake storage of the device. Both keep their data when a test restarts the app. */
class Outside {
  readonly store = new Map<string, unknown>();
  /**
   * Responses by path. A path without an entry answers with undefined instead of failing.
   */
  readonly answers = new Map<string, unknown>();
  readonly failing = new Set<string>();
  /**
   * Has an entry for each request since the last `startApp`, including those that fail.
   */
  requestedPaths: string[] = [];

  /**
   * `defer` records a request when it is subscribed to, not when it is created, so repeated
   * subscriptions count as repeated requests.
   */
  readonly post = (path: string): Observable<unknown> =>
    defer(async () => {
      this.requestedPaths.push(path);
      // Read before the wait, so that clearing `failing` later doesn't rescue a request that is
      // already under way.
      const fails = this.failing.has(path);
      await nextTask();
      if (fails) throw new Error(`no answer from ${path}`);
      // The copy keeps the app from changing the server's data through the object it receives.
      return structuredClone(this.answers.get(path));
    });

  /**
   * Sets the version for the full list of versions, for the request by name and for the
   * dictionary. The full list then has only this one entry, so an earlier name is lost.
   */
  setVersion(name: string, version: number): void {
    const info = { resourceName: name, version };
    this.answers.set('/v1/resource-version/all', [info]);
    this.answers.set(`/v1/resource-version/getVersion?name=${name}`, info);
    this.answers.set('/front/v1/dict/getCurrentDictVersion', version);
  }

  /**
   * Resetting the test module drops the service instances with everything they hold in memory. The
   * stored lists, the answers and the failing paths stay, as after a real restart.
   */
  startApp(): void {
    this.requestedPaths = [];
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiHttpClient, useValue: { post: this.post } },
        { provide: HttpService, useValue: { postBaseData: (path: string) => this.post(`/v1${path}`) } },
        {
          provide: StorageService,
          useValue: {
            // Copies on reading and saving, so the app never shares an object with the storage.
            getValue: async (key: string) => structuredClone(this.store.get(key)),
            saveValue: async (key: string, value: unknown) =>
              void this.store.set(key, structuredClone(value)),
            remove: async (key: string) => void this.store.delete(key),
          },
        },
      ],
    });
  }
}

/**
 * One row of the table: `resource` is the name under which the server gives the version, `path`
 * the download and `key` the place in the storage.
 */
interface CachedList {
  service: Type<unknown>;
  resource: string;
  path: string;
  key: string;
  answer: (name: string, version: number) => unknown;
  /** Emits the name of the list's only entry, as a page would show it. */
  read: () => Observable<string | undefined>;
}

/**
 * Takes the service from the current test module. Call it after `startApp`, or the test uses an
 * instance that the restart throws away.
 */
const get = <T>(service: Type<T>): T => TestBed.inject(service);
/**
 * Builds a response with one entry: `named('banks', f)('first', 7)` gives `{ banks: [f('first')],
 * version: 7 }`.
 */
const named =
  (field: string, entry: (name: string) => object) =>
  (name: string, version: number): unknown => ({ [field]: [entry(name)], version });
const entry = (name: string) => ({ code: 'A', name, pinyinName: 'a' });

/**
 * The two airport lists share the resource name `airport` and thus a version, but have different
 * paths and storage keys. `read` is a function because the services don't exist until the app has
 * started.
 */
const lists: CachedList[] = [
  {
    service: BankResourceService,
    resource: 'bank',
    path: '/basic-resource/v1/verify-identity-bank/getAll',
    key: 'bank_cache',
    answer: named('banks', nameCn => ({ bin: 'A', nameCn })),
    read: () => get(BankResourceService).getBankCnName('A'),
  },
  {
    service: BudgetUnitResourceService,
    resource: 'budgetUnit',
    path: '/basic-resource/v1/budget-unit/getAll',
    key: 'budget_unit_cache',
    answer: named('budgetUnits', entry),
    read: () => get(BudgetUnitResourceService).getBudgetCnName('A'),
  },
  {
    service: AirlineResourceService,
    resource: 'airline',
    path: '/v1/commonAirline/getAllDomesticAirlines',
    key: 'airline_cache',
    answer: named('airlines', nameCn => ({ code: 'A', nameCn })),
    read: () => pick(get(AirlineResourceService).getAirlineNameByCode('A'), airline => airline?.nameCn),
  },
  {
    service: PlaneTypeResourceService,
    resource: 'plane_type',
    path: '/v1/plane-types/all',
    key: 'plane_type_cache',
    answer: named('planeTypes', entry),
    read: () => pick(get(PlaneTypeResourceService).getPlaneTypeByCodeAsync('A'), plane => plane?.name),
  },
  {
    service: FlightAirportResourceService,
    resource: 'airport',
    path: '/v1/commonAirport/getAllDomesticAirports',
    key: 'airport_cache',
    answer: named('airports', entry),
    read: () => pick(get(FlightAirportResourceService).getAirportFromCache('A'), airport => airport?.name),
  },
  {
    service: IntAirportResourceService,
    resource: 'airport',
    path: '/v1/commonAirport/getSimpleInternationalAirports',
    key: 'int_airport_cache',
    answer: named('airports', entry),
    read: () => pick(get(IntAirportResourceService).getAirportFromCache('A'), airport => airport?.name),
  },
  {
    service: CitiesService,
    resource: 'trainCity',
    path: '/v1/train-city/getAll',
    key: 'train-city-group',
    answer: named('cities', entry),
    read: () => pick(get(CitiesService).getCityGroup(), group => group.cities[0]?.name),
  },
  {
    service: CitiesService,
    resource: 'trainStation',
    path: '/v1/train-station/getAll',
    key: 'trainStation',
    answer: named('stations', entry),
    read: () => pick(get(CitiesService).getStationRefresh(), list => list.stations?.[0]?.name),
  },
  {
    service: HotelCityListService,
    resource: 'hotelCity',
    path: '/domestic-hotel-resource/front/v1/city/getAllCity',
    key: 'hotel-city-list-cache',
    answer: named('cities', entry),
    // The group can be missing, in which case undefined is emitted and `shows` goes on waiting.
    read: () => {
      get(HotelCityListService).loadData();
      return pick(get(HotelCityListService).getCityGroup(), group => group?.cities[0]?.name);
    },
  },
  {
    service: DictionaryService,
    resource: 'dictionary',
    path: '/front/v1/dict/getAllDict',
    key: '/dict/getAllDict',
    // The dictionary calls its version `dictVersion` and groups its entries by type, so `named`
    // doesn't fit.
    answer: (nameCn, dictVersion) => ({ dictVersion, dictBunch: { Gender: [{ code: 'A', nameCn }] } }),
    read: () => {
      get(DictionaryService).loadAllDict();
      return pick(get(DictionaryService).getDictValueAsync('Gender', 'A'), item => item?.nameCn);
    },
  },
];

/**
 * Passes on values only: completion and errors of the source don't reach the listener.
 * Unsubscribing from the result also ends the subscription to the source.
 */
function pick<T>(
  source: Observable<T>,
  value: (item: T) => string | undefined,
): Observable<string | undefined> {
  return new Observable(listener => source.subscribe(item => listener.next(value(item))));
}

describe.each(lists)('the cached list under "$key"', ({ resource, path, key, answer, read }) => {
  let outside: Outside;
  /** Reads the tested list as a page does, and waits until its only entry has this name. */
  const shows = async (name: string) => {
    let shown: string | undefined;
    const page = read().subscribe(value => (shown = value));
    // Only the latest value counts, since a list may emit an older state before the expected one.
    await vi.waitFor(() => expect(shown).toBe(name), { interval: 1 });
    page.unsubscribe();
  };
  // Changes content and version together. If the response had another version than the one
  // announced, the next start would download the list again.
  const serve = (name: string, version: number) => {
    outside.setVersion(resource, version);
    outside.answers.set(path, answer(name, version));
  };

  beforeEach(async () => {
    outside = new Outside();
    serve('first', 7);
    outside.startApp();
    await shows('first');
    // A list can be shown before it is saved. Without this wait, a test could restart the app with
    // an empty storage.
    await vi.waitFor(() => expect(outside.store.has(key)).toBe(true), { interval: 1 });
  });

  it('is downloaded once until the app restarts', async () => {
    await shows('first');
    // The download of `beforeEach` is the one that is counted, so the second read must not add
    // another.
    expect(outside.requestedPaths.filter(requestedPath => requestedPath === path)).toHaveLength(1);
  });

  it('is read from the device while its version is the same', async () => {
    outside.startApp();
    await shows('first');
    // The paths of version requests contain "version". No other request may be sent, and the next
    // line allows just one of them.
    expect(outside.requestedPaths.filter(requestedPath => !/version/i.test(requestedPath))).toEqual([]);
    expect(outside.requestedPaths).toHaveLength(1);
  });

  it('is downloaded again for a new version', async () => {
    serve('second', 8);
    outside.startApp();
    await shows('second');
    // The second restart proves that the new list was saved with its version. `startApp` clears
    // the recorded paths, so the last check covers this start alone.
    outside.startApp();
    await shows('second');
    expect(outside.requestedPaths).not.toContain(path);
  });

  it('stays stored after a failed download, and is downloaded at the next start', async () => {
    // Remembers the stored list with version 7, which the failed download of version 8 must not
    // overwrite.
    const stored = structuredClone(outside.store.get(key));
    serve('second', 8);
    outside.failing.add(path);
    outside.startApp();
    const page = read().subscribe();
    await vi.waitFor(() => expect(outside.requestedPaths).toContain(path), { interval: 1 });
    // The first wait lets the fake request fail, the second gives the app time to react to the
    // error.
    await nextTask();
    await nextTask();
    page.unsubscribe();
    expect(outside.store.get(key)).toEqual(stored);

    outside.failing.clear();
    // The stored version is still 7 and the server's is 8, so this start tries the download again.
    outside.startApp();
    await shows('second');
  });

  it('is downloaded by the next call after a failed download', async () => {
    serve('second', 8);
    outside.failing.add(path);
    outside.startApp();
    // This page stays subscribed through the failure and the repeated download, as an open page
    // would.
    const page = read().subscribe();
    await vi.waitFor(() => expect(outside.requestedPaths).toContain(path), { interval: 1 });
    await nextTask();
    await nextTask();
    outside.failing.clear();
    if (key !== '/dict/getAllDict') await shows('second');
    else {
      // For the dictionary, the next call is a lookup by type and code. Its result is ignored; the
      // read after it must show the new entry.
      get(DictionaryService).getDictByTypeAndCode('Gender', 'unknown');
      await shows('second');
    }
    page.unsubscribe();
  });
});

it('the next page downloads a dictionary that the first start could not', async () => {
  const outside = new Outside();
  outside.setVersion('dictionary', 1);
  outside.answers.set('/front/v1/dict/getAllDict', { dictBunch: { Gender: [{ code: 'A', nameCn: '男' }] } });
  outside.failing.add('/front/v1/dict/getAllDict');
  outside.startApp();
  // Creating the service must be enough to send two requests, as the next line waits for both
  // before the failure is lifted.
  get(DictionaryService);
  await vi.waitFor(() => expect(outside.requestedPaths).toHaveLength(2), { interval: 1 });
  await nextTask();
  await nextTask();
  outside.failing.clear();
  // `firstValueFrom` takes the first value, so the lookup must wait for the repeated download
  // instead of emitting undefined early.
  expect((await firstValueFrom(get(DictionaryService).getDictValueAsync('Gender', 'A')))?.nameCn).toBe('男');
});

describe('versions of the lists', () => {
  // Shared by the tests of this group, so each sets its own answers and starts the app anew.
  const outside = new Outside();
  const versionOf = (name: string) => firstValueFrom(get(VersionService).getVersionInfoByName(name));

  // A name that is absent from a filled list gives -1, while an empty list gives undefined, so
  // callers can tell the two cases apart.
  it.each([
    { served: [{ resourceName: 'bank', version: 3 }], name: 'bank', expected: 3 },
    { served: [{ resourceName: 'bank', version: 3 }], name: 'airline', expected: -1 },
    { served: [], name: 'bank', expected: undefined },
  ])('the version of $name is $expected', async ({ served, name, expected }) => {
    outside.answers.set('/v1/resource-version/all', served);
    outside.startApp();
    expect(await versionOf(name)).toBe(expected);
    await versionOf(name);
    // The second lookup must reuse the first response, even if that was an empty list.
    expect(outside.requestedPaths).toHaveLength(1);
  });

  it('are requested again after a failure, so that the waiting lists load', async () => {
    outside.setVersion('bank', 3);
    outside.failing.add('/v1/resource-version/all');
    outside.startApp();
    // Creates the service while the path still fails. The same instance must then answer once the
    // path works again.
    get(VersionService);
    await nextTask();
    await nextTask();
    outside.failing.clear();
    expect(await versionOf('bank')).toBe(3);
  });
});

it('keeps the hotel cities if the request for them or for their version fails', async () => {
  const outside = new Outside();
  outside.setVersion('hotelCity', 4);
  const path = '/domestic-hotel-resource/front/v1/city/getAllCity';
  outside.answers.set(path, { cities: [entry('成都')], version: 4 });
  const firstCity = async () =>
    (await firstValueFrom(get(HotelCityListService).getCityGroup()))?.cities[0].name;
  outside.startApp();
  await firstCity();
  outside.failing.add(path);
  // Requests the cities although they are already in memory, to see what a failure does to them.
  get(HotelCityListService).requestCities();
  await vi.waitFor(() => expect(get(HotelCityListService).error()).toBeDefined());
  expect(await firstCity()).toBe('成都');
  // Now the version request fails, too, and the restart empties the memory, so the cities can only
  // come from the device.
  outside.failing.add('/v1/resource-version/all');
  outside.startApp();
  // The fake clock skips the real waiting time. The fake server's own timers run on it as well, so
  // advancing it by 3000 ms also lets the requests fail.
  vi.useFakeTimers();
  const city = firstCity();
  await vi.advanceTimersByTimeAsync(3000);
  vi.useRealTimers();
  expect(await city).toBe('成都');
  // An unknown version must not lead to a download; the stored cities are used as they are.
  expect(outside.requestedPaths).not.toContain(path);
});

describe('train cities', () => {
  it('are restored from the device with letters and hot cities, and find the station of a city', async () => {
    const outside = new Outside();
    outside.answers.set('/v1/resource-version/all', [{ resourceName: 'trainCity', version: 4 }]);
    outside.answers.set('/v1/train-city/getAll', {
      cities: [
        { code: '2', name: '上海', pinyinName: 'shanghai' },
        { code: '1', name: '朝阳', pinyinName: 'chaoyang' },
      ],
      version: 4,
    });
    // The name "北京朝阳" contains "朝阳" but has another `cityCode`, and "虹桥" belongs to 上海 by its code
    // alone. So a match by name would give wrong stations.
    outside.answers.set('/v1/train-station/getAll', {
      stations: [
        { code: 'IFP', name: '北京朝阳', cityCode: '11' },
        { code: 'AOH', name: '虹桥', cityCode: '2' },
      ],
      version: 1,
    });
    // The first start downloads the cities, the second restores them with the matching version 4,
    // and each must give the same groups.
    for (let run = 0; run < 3; run++) {
      // At the third start, the gateway doesn't say whether the stored cities are still current.
      if (run === 2) outside.answers.set('/v1/resource-version/all', []);
      outside.startApp();
      const group = await firstValueFrom(get(CitiesService).getCityGroup());
      expect(group.hotCities.map(city => city.name)).toEqual(['上海', '朝阳']);
      // Maps each first letter to its position in alphabetical order: chaoyang gives C at 0,
      // shanghai gives S at 1. The hot cities above keep the order of the response.
      expect(group.keysMap).toEqual(
        new Map([
          ['C', 0],
          ['S', 1],
        ]),
      );
    }
    // Covers the third start only, where the stored cities must be used although their version
    // can't be compared.
    expect(outside.requestedPaths).not.toContain('/v1/train-city/getAll');
    const city = (code: string) => firstValueFrom(get(CitiesService).getCityByCode(code));
    expect(await city('2')).toMatchObject({ name: '上海', stationCode: 'AOH' });
    expect((await city('1'))?.stationCode).toBeUndefined();
    expect(await city('3')).toBeUndefined();
  });
});

describe('names of international airlines', () => {
  it('sends no request for an empty code, and a single one for a page full of names', async () => {
    const outside = new Outside();
    // This response is a plain array without a version, unlike the lists in the table.
    outside.answers.set('/v1/commonAirline/getInternationalAirlines', [{ code: 'SQ', nameCn: '新加坡航空' }]);
    outside.startApp();
    const name = (code: string) =>
      firstValueFrom(get(IntAirlineNameService).getInternationalAirlineName(code));
    expect(await name('')).toBe('');
    expect(outside.requestedPaths).toEqual([]);
    // The three lookups start before the response arrives, so they must share one request. The
    // unknown code "XX" gives an empty text.
    expect(await Promise.all(['SQ', 'XX', 'SQ'].map(name))).toEqual(['新加坡航空', '', '新加坡航空']);
    expect(outside.requestedPaths).toHaveLength(1);
  });
});
