/*
 * Checks `HotelSearchService` through its public methods, with the device storage and the toasts
 * replaced by small objects. The first table applies one change, or a short series, to given
 * search parameters and compares the parameters that remain. The later tests cover what
 * subscribers receive, how past dates are replaced at a fixed time, and what a change of user
 * clears. Hardly any promise is awaited, because the service updates its state before it waits for
 * storage.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { StorageService } from '@app/core/session/storage.service';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import type { HotelSearchParams } from '../records';
import { HotelSearchService } from './hotel-search.service';

/**
 * A date counted from today in China, so `day(2)` is the day after tomorrow. The tests with real
 * time use it because fixed dates would end up in the past and be replaced.
 */
const day = (offset: number) => dayjs(chineseToday()).add(offset, 'day').format('YYYY-MM-DD');
/**
 * Fills the keyword, the place, the brands, the stars and the price at once, so that each case
 * shows which of them a change keeps and which it removes.
 */
const poi: HotelSearchParams = {
  keyWord: '春熙路',
  condition: {
    position: '环球中心',
    tipWordType: 'Poi',
    coordinates: { lon: 104, lat: 30 },
    brands: ['澜庭'],
    hotelLevels: ['Four'],
    priceRanges: [{ priceFrom: 150, priceTo: 300 }],
  },
};

/**
 * Creates the service with optional starting parameters. They pass through `updateSearchParams`,
 * so they are cleaned like any other update, but `locationType` in the context stays unset.
 */
function setUp(params?: HotelSearchParams) {
  const sessionChange$ = new Subject<string>();
  // `saveValue` returns a promise that never resolves. An update that became visible only after
  // saving would therefore fail these tests.
  const storage = { sessionChange$, saveValue: () => new Promise(() => undefined), remove: vi.fn() };
  const toasts: unknown[] = [];
  TestBed.configureTestingModule({
    providers: [
      { provide: StorageService, useValue: storage },
      { provide: ToastService, useValue: { show: async (toast: unknown) => toasts.push(toast) } },
    ],
  });
  const search = TestBed.inject(HotelSearchService);
  if (params) void search.updateSearchParams(params);
  return { search, sessionChange$, storage, toasts };
}

// Each case has a name, the parameters before, the change and the parameters expected afterwards.
it.each<[string, HotelSearchParams | undefined, (search: HotelSearchService) => unknown, unknown]>([
  [
    'a keyword replaces a point of interest',
    poi,
    search => search.updateKeyWord('软件园'),
    { keyWord: '软件园' },
  ],
  [
    'a district replaces a point of interest and keeps brands and price',
    poi,
    search => search.updateLocationParams({ name: '武侯区', code: '510107' }, 'District'),
    {
      keyWord: '春熙路',
      condition: {
        position: '武侯区',
        code: '510107',
        tipWordType: 'District',
        brands: ['澜庭'],
        hotelLevels: ['Four'],
        priceRanges: [{ priceFrom: 150, priceTo: 300 }],
      },
    },
  ],
  [
    'a point of interest replaces the keyword',
    { keyWord: '软件园' },
    search => search.updateLocationParams({ name: '塔' }, 'Poi', { longitude: 104.1, latitude: 30.6 }),
    { condition: { position: '塔', tipWordType: 'Poi', coordinates: { lon: 104.1, lat: 30.6 } } },
  ],
  [
    'brands replace a point of interest that the user has typed over, and keep the price',
    poi,
    search => {
      // Emits nothing, but stores the shortened parameters in the context. `updateBrands` then
      // starts from these, so the old keyword and place can't come back.
      search.forgetKeyWord();
      void search.updateBrands(['云栖']);
    },
    {
      condition: {
        brands: ['云栖'],
        tipWordType: 'Brand',
        hotelLevels: ['Four'],
        priceRanges: [{ priceFrom: 150, priceTo: 300 }],
      },
    },
  ],
  [
    'brands alone make it a search by brand',
    undefined,
    search => search.updateBrands(['澜庭']),
    { condition: { brands: ['澜庭'], tipWordType: 'Brand' } },
  ],
  [
    'without brands it is no longer a search by brand',
    { condition: { brands: ['澜庭'], tipWordType: 'Brand' } },
    search => search.updateBrands([]),
    { condition: {} },
  ],
  [
    'removing a point of interest and then the brands leaves no search type behind',
    poi,
    search => {
      // Sets `locationType` to "Poi" in the context, which `setUp` alone does not do.
      // `updateKeyWord` has to reset it, because both brand updates pass it on to `withBrands`.
      void search.updateLocationParams({ name: '环球中心' }, 'Poi', { longitude: 104, latitude: 30 });
      void search.updateKeyWord();
      void search.updateBrands(['澜庭']);
      void search.updateBrands([]);
    },
    { condition: {} },
  ],
  [
    'removing a district keeps the brands',
    { condition: { brands: ['澜庭'], position: '武侯区', code: '510107', tipWordType: 'District' } },
    search => search.updateLocationParams(),
    { condition: { brands: ['澜庭'], tipWordType: 'Brand' } },
  ],
  [
    'the position of the user replaces a district',
    { condition: { brands: ['澜庭'], position: '武侯区', code: '510107', tipWordType: 'District' } },
    search => search.updateCurrentLocation({ longitude: 104, latitude: 30, isManual: true }),
    { condition: { brands: ['澜庭'], coordinates: { lon: 104, lat: 30 }, tipWordType: 'CurrentLocation' } },
  ],
  [
    'another city keeps only the price',
    poi,
    search => search.clearKeyWords(),
    { condition: { priceRanges: [{ priceFrom: 150, priceTo: 300 }] } },
  ],
  [
    'the clear icon keeps the search around the user',
    poi,
    search => {
      // Leaves a location with `isManual` true in the context. `clearSearchCondition` reads it
      // there and adds the coordinates again after removing keyword, place, brands and stars.
      void search.updateCurrentLocation({ longitude: 104, latitude: 30, isManual: true });
      void search.clearSearchCondition();
    },
    {
      condition: {
        priceRanges: [{ priceFrom: 150, priceTo: 300 }],
        coordinates: { lon: 104, lat: 30 },
        tipWordType: 'CurrentLocation',
      },
    },
  ],
  [
    'the next change removes the radius that was set for one request',
    { condition: { coordinates: { lon: 1, lat: 2 }, radius: 10, position: '', brands: [] } },
    () => undefined,
    { condition: { coordinates: { lon: 1, lat: 2 } } },
  ],
])('search change: %s', (_case, before, change, after) => {
  const { search } = setUp(before);
  // The result is not awaited. Even the async methods have set the new parameters by their first
  // `await`, so the next line can read them.
  change(search);
  // `toEqual` ignores properties that are undefined, so a condition counts as removed whether its
  // key is deleted or set to undefined.
  expect(search.searchParams).toEqual(after);
});

it('a change of hotel and dates emits both together, before the device storage is written', () => {
  const { search } = setUp({ cityCode: '5101' });
  const emitted: unknown[] = [];
  // Records the hotel at the moment of each emission. This shows whether the new hotel is already
  // in the context when the list is told about new dates.
  search
    .watchSearchParams()
    .subscribe(() => emitted.push([search.searchContext.hotelId, search.searchParams?.checkInDate]));
  void search.setHotelId('H7', [day(2), day(4)]);
  // The first entry is the search from `setUp`, which is replayed on subscribing. The second is
  // the only emission for the change: `setHotelId` stores the hotel first and then leaves the
  // emitting to `updateCheckDates`.
  expect(emitted).toEqual([
    [undefined, undefined],
    ['H7', day(2)],
  ]);
  expect(search.pickedDays).toEqual([day(2), day(4)]);
  // Another hotel for the same dates must not reload the hotel list.
  void search.setHotelId('H8', [day(2), day(4)]);
  // Without days there is no check-out date to compare, so only the context is updated and the
  // count of emissions stays at 2.
  void search.setHotelId('H9');
  expect([search.searchContext.hotelId, emitted.length]).toEqual(['H9', 2]);
});

it.each([
  // The night of 12-27 can be booked until six in the morning of 12-28. Until then the dates must not change.
  ['00:04', ['12-27', '12-30'], ['12-27', '12-30'], false],
  ['05:59', ['12-27', '12-28'], ['12-27', '12-28'], false],
  ['06:00', ['12-27', '12-30'], ['12-28', '12-30'], true],
  ['06:00', ['12-27', '12-28'], ['12-28', '12-29'], true],
  ['00:04', ['12-26', '12-30'], ['12-28', '12-30'], true],
  // A travel approval for a single day has the same check-in and check-out date. The stay is then one night.
  ['09:00', ['12-31', '12-31'], ['12-31', '01-01'], false],
  // Without chosen dates, the stay starts today, although the night before can still be booked until six.
  ['00:04', [], ['12-28', '12-29'], false],
])('at %s on 12-28 a search for the dates %j uses %j', (time, chosen, current, showsToast) => {
  // The offset in the time fixes the moment in Chinese time, whatever time zone the machine has.
  vi.useFakeTimers({ now: new Date(`2026-12-28T${time}:00+08:00`) });
  // Adds the year. Dates in January belong to 2027, so a stay from 12-31 to 01-01 crosses the year
  // correctly.
  const dated = (days: readonly string[]) =>
    days.map(date => `${date.startsWith('01') ? '2027' : '2026'}-${date}`);
  const { search, toasts } = setUp();
  search.pickedDays = dated(chosen);
  expect(search.pickedDays).toEqual(dated(current));
  // Reading `pickedDays` replaces past dates silently. The user is informed only when the dates
  // are put into the search, as in the next step.
  expect(toasts).toEqual([]);
  if (chosen.length) void search.updateCheckDates(...(dated(chosen) as [string, string]));
  else void search.setHotelId('H7', search.pickedDays);
  expect([search.searchParams?.checkInDate, search.searchParams?.checkOutDate]).toEqual(dated(current));
  expect(toasts.length).toBe(showsToast ? 1 : 0);
  vi.useRealTimers();
});

// The expected single search is the one from `updateCurrentLocation`, replayed on subscribing. The
// two calls after it change the context but must not emit search parameters, or the hotel list
// would reload.
it('a change of the travel type or a cleared position starts no search', () => {
  const { search } = setUp();
  void search.updateCurrentLocation({ longitude: 104, latitude: 30, isManual: true });
  let searches = 0;
  search.watchSearchParams().subscribe(() => searches++);
  search.updateTravelType(false);
  void search.clearLocation();
  expect(searches).toBe(1);
  expect(search.searchContext).toMatchObject({
    isOnBusiness: false,
    currentLocation: { isManual: false },
    searchParams: { travelType: 'OnPrivate', condition: {} },
  });
});

// Fills the context, the city and the picked days first, since each is kept separately and has to
// be cleared.
it('clears the search when the identity changes', () => {
  const { search, sessionChange$, storage } = setUp(poi);
  void search.selectCity({ code: '5101', name: '成都' });
  void search.setHotelId('H7', [day(2), day(4)]);
  sessionChange$.next('identity');
  const emitted: unknown[] = [];
  search.watchSearchParams().subscribe(params => emitted.push(params));
  search.watchCurrentCity().subscribe(city => emitted.push(city));
  // Late subscribers get no replay of the previous user's search or city, and the picked days
  // start from today again.
  expect([emitted, search.searchContext, search.pickedDays[0]]).toEqual([[], {}, day(0)]);
  expect(storage.remove).toHaveBeenCalledWith('hotel-search-params-cache');
});
