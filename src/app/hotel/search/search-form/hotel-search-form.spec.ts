/*
 * Tests the search form's state with the real `HotelSearchService`, while storage, login, city
 * list, location and navigation are fakes. `openForm` sets up the fakes, optionally chooses a
 * city, creates the form and lets its first loading steps run before it returns. A test that needs
 * late data passes a `Subject` as `external$` or `address$` and emits when the data should arrive.
 * The fakes record toasts, opened pages and stored values, and the tests compare these with the
 * state of the form and the search.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { BehaviorSubject, EMPTY, Observable, Subject, filter, of } from 'rxjs';
import { HotelLinkLoginPrepareService } from '@app/approval/link-login-prepare.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { HotelCityListService } from '@app/shared/resources/hotel-city-list.service';
import type { HotelCityRecord } from '@app/shared/resources/records';
import type { HotelSearchContext } from '../../records';
import { HotelSearchService } from '../hotel-search.service';
import { HotelSearchFormService } from './hotel-search-form.service';

/**
 * The code equals the name, so a `cityCode` of '成都' in an expectation is the code of this record,
 * and a lookup by code or by name finds the same city.
 */
const [chengdu, beijing, shenzhen] = ['成都', '北京', '深圳'].map((name): HotelCityRecord => ({
  code: name,
  name,
}));

/**
 * What the form finds around it when it opens. `openForm` replaces most omitted values with
 * defaults: a user who is no member, no travel approval, and a position without a city.
 */
interface Surroundings {
  stored?: HotelSearchContext;
  external$?: Observable<unknown>;
  address$?: Observable<object>;
  /** False if the user has refused the permission for their position. */
  mayAskWithoutTap?: boolean;
  isSk?: boolean;
  /**
   * The cities that the gateway lists. Null stands for a list that can't be loaded, and an omitted
   * value for a list of all three cities.
   */
  cities?: HotelCityRecord[] | null;
  /** The city chosen on an earlier visit. */
  city?: HotelCityRecord;
  loginUserInfo?: Observable<object>;
  sessionChange$?: Observable<unknown>;
}

async function openForm({
  stored,
  external$ = of(null),
  address$ = of({}),
  mayAskWithoutTap = true,
  isSk = false,
  cities,
  city,
  loginUserInfo = of({ id: 'lin' }),
  sessionChange$ = EMPTY,
}: Surroundings) {
  // A `BehaviorSubject` emits at once, so `checkCity` gets its answer without waiting for its
  // timeout, even if this answer is null.
  const group = new BehaviorSubject(
    cities === null ? null : { cities: cities ?? [chengdu, beijing, shenzhen] },
  );
  const find = (fits: (city: HotelCityRecord) => boolean) => of(group.value?.cities.find(fits));
  const toasts: string[] = [];
  const pushed: string[] = [];
  // The fakes of `Router` and `RouterService` share this object. `currentNavigation` and
  // `getCurrentUrl` read it at each call, so a test moves the user to another page by changing it
  // after the form has opened.
  const address: { url: string; next?: { extractedUrl: string } } = { url: '/tabs/tmc/hotel' };
  const saved = new Map<string, unknown>();
  // `useValue` is typed as a plain object, so a fake can consist of just the members that the
  // tests need. The compiler doesn't compare it with the real class: a renamed method shows up
  // only when the tests run.
  const provide = (token: unknown, useValue: object) => ({ provide: token, useValue });
  TestBed.configureTestingModule({
    providers: [
      HotelSearchFormService,
      provide(StorageService, {
        sessionChange$,
        // Returns a copy, so that a form can't change `lastWeek`, which several tests share.
        getValue: async () => structuredClone(stored),
        saveValue: async (key: string, value: unknown) => saved.set(key, value),
        remove: async () => undefined,
      }),
      provide(AuthService, { isSk$: of(isSk), loginUserInfo }),
      provide(HotelCityListService, {
        getCityGroup: () => group,
        getCityByName: (name: string) => find(city => city.name === name),
        getCityFromCache: (code: string) => find(city => city.code === code),
      }),
      provide(HotelLinkLoginPrepareService, { getLinkLoginParams: () => external$ }),
      provide(GeoLocationService, {
        watchMapIsReady: () => of(true),
        mayAskWithoutTap: async () => mayAskWithoutTap,
        // The two address methods answer differently on purpose: `getAddressQuietly` reports 北京,
        // so the resulting city shows which of them the form has called.
        getAddress: () => address$,
        getAddressQuietly: () => of({ city: '北京' }),
      }),
      provide(Router, { url: address.url, events: EMPTY, currentNavigation: () => address.next }),
      provide(RouterService, {
        getCurrentUrl: () => address.url,
        push: async (page: string) => pushed.push(page),
      }),
      provide(ToastService, { showToast: async (text: string) => toasts.push(text) }),
      provide(LoadingService, { cover: (_message: string, request$: Observable<unknown>) => request$ }),
      provide(PopWindowService, {}),
    ],
  });
  const search = TestBed.inject(HotelSearchService);
  // Must run before the form is created, because the form's constructor reads `currentCity`. A
  // city chosen afterwards would count as a change made in the open form.
  if (city) void search.selectCity(city);
  const form = TestBed.inject(HotelSearchFormService);
  // A timer callback runs after the promise callbacks that are already queued, so the form's chain
  // of awaits on the fakes gets through first. With a faked `setTimeout` this would wait until the
  // test advances the clock.
  const settle = () => new Promise(done => setTimeout(done));
  await settle();
  return { form, search, toasts, pushed, saved, settle, address };
}

/**
 * A private trip with a past check-in date and a search around a position. Neither the date nor
 * the position may come back when the form restores it.
 */
const lastWeek: HotelSearchContext = {
  city: chengdu,
  isOnBusiness: false,
  searchParams: {
    keyWord: '软件园',
    checkInDate: '2020-01-01',
    condition: { tipWordType: 'CurrentLocation', coordinates: { lon: 104, lat: 30 } },
  },
};

it('restores the last search without its dates and its position', async () => {
  const { form, search } = await openForm({ stored: lastWeek });
  expect([form.selectedCity()?.name, form.isOnBusiness(), search.searchContext.isOnBusiness]).toEqual([
    '成都',
    false,
    false,
  ]);
  // An empty `condition` in `toMatchObject` accepts any object, so the coordinates need their own
  // check below.
  expect(search.searchParams).toMatchObject({
    keyWord: '软件园',
    checkInDate: search.pickedDays[0],
    condition: {},
  });
  expect(search.searchParams?.condition?.coordinates).toBeUndefined();
});

it('a form that is opened again keeps what the user has chosen since the app started', async () => {
  const { form, search, settle } = await openForm({ stored: { ...lastWeek, isOnBusiness: true } });
  form.chooseType(false);
  // The city comes before the keyword, because `takeCity` clears the keywords when the city
  // changes.
  void search.selectCity(beijing);
  void search.updateKeyWord('国贸');
  void search.updatePriceRange([{ priceFrom: 300, priceTo: 450 }]);
  // In the booking form, the user changes the trip to a business trip.
  search.updateTravelType(true);
  // `TestBed.inject` would return the existing form, so the second one is created directly. Both
  // share the `ChosenParts` of the injector, which is how the second form knows that type, city
  // and conditions were changed and leaves them alone when it restores the stored search.
  const again = TestBed.runInInjectionContext(() => new HotelSearchFormService());
  await settle();
  expect([again.selectedCity()?.name, again.isOnBusiness(), search.searchParams]).toMatchObject([
    '北京',
    false,
    { keyWord: '国贸', condition: { priceRanges: [{ priceFrom: 300 }] } },
  ]);
});

// The second search runs while no user is known, so its save is still waiting for `loginUserInfo`.
// The session change has to come before the next user: it ends the waiting save, which would
// otherwise store the search under the key of `he`.
it('a search is stored for its user, and not for the next one after the login has ended', async () => {
  const user$ = new BehaviorSubject<{ id: string } | undefined>({ id: 'lin' });
  const sessionChange$ = new Subject<string>();
  const loginUserInfo = user$.pipe(filter(user => !!user));
  const { form, saved } = await openForm({ stored: lastWeek, loginUserInfo, sessionChange$ });
  await form.startSearch();
  expect([...saved.keys()]).toEqual(['hotel-home-search-lin']);
  user$.next(undefined);
  await form.startSearch();
  sessionChange$.next('account');
  user$.next({ id: 'he' });
  await new Promise(done => setTimeout(done));
  expect(saved.size).toBe(1);
});

// `restore` copies `locationType` into the context before it sets the search parameters. The full
// comparison also shows that `clearLocation`, which runs afterwards, keeps the coordinates of a
// point of interest.
it('restores a point of interest as the keyword', async () => {
  const condition = { position: '环球中心', tipWordType: 'Poi', coordinates: { lon: 104, lat: 30 } } as const;
  const { search } = await openForm({
    stored: { city: chengdu, locationType: 'Poi', searchParams: { condition } },
  });
  expect([search.keyWord, search.searchParams?.condition]).toEqual(['环球中心', condition]);
});

// With no city and no stored search, the form is still waiting for the position when it closes.
// Closing marks all parts as changed, so `locateQuietly` drops the city that arrives afterwards.
it('a closed form does not change the city of the next one', async () => {
  const answer = new Subject<object>();
  const { search, settle } = await openForm({ address$: answer });
  // Closes the form by destroying its injector.
  TestBed.resetTestingModule();
  answer.next({ city: '北京' });
  await settle();
  expect(search.currentCity).toBeUndefined();
});

// The first case changes the current address, the second one only the navigation in progress. The
// form must treat both as leaving the page.
it.each([
  ['leaves the page', { url: '/tabs/tmc/train' }],
  ['starts to open another page', { next: { extractedUrl: '/tabs/tmc/train' } }],
])(
  'if the user %s while the search form loads, the chosen city stays and no page opens',
  async (_case, place) => {
    const answer = new Subject<object>();
    const external$ = new Subject();
    const { form, search, pushed, settle, address } = await openForm({ address$: answer, external$ });
    void search.selectCity(beijing);
    // Both actions start while the page is still active and then wait: `locate` for the position,
    // `pickKeyword` for the travel approval. Each has to check the page again after its wait.
    const waiting = [form.locate(), form.pickKeyword()];
    await settle();
    Object.assign(address, place);
    answer.next({ city: '成都', longitude: 104, latitude: 30, locationDescribe: '天府软件园' });
    external$.next(null);
    await Promise.all(waiting);
    // The empty condition shows that `locate` has not stored the reported coordinates either.
    expect([search.currentCity?.name, search.searchParams?.condition, pushed]).toEqual(['北京', {}, []]);
  },
);

// `fill` starts to locate the user only if the form has no city, so the reported 成都 is not even
// requested here.
it('a city chosen earlier stays when the device reports another one', async () => {
  const { search } = await openForm({ city: beijing, address$: of({ city: '成都' }) });
  expect(search.currentCity?.name).toBe('北京');
});

// The last search is restored first, and `takeApproval` then replaces it. The exact comparison
// after the search would fail if the keyword 软件园 or the old condition were left over.
it('takes city, dates and travel type from a travel approval, and nothing from the last search', async () => {
  const days = ['2099-01-04', '2099-01-07'];
  const external$ = of({ useExternalParams: true, selectedCity: beijing, pickedDays: days });
  const { form, search } = await openForm({ stored: lastWeek, external$ });
  expect([
    form.selectedCity()?.name,
    form.pickedDays(),
    form.isOnBusiness(),
    form.useExternalParams(),
  ]).toEqual(['北京', days, true, true]);
  await form.startSearch();
  expect(search.searchParams).toEqual({
    travelType: 'OnBusiness',
    checkInDate: days[0],
    checkOutDate: days[1],
    cityCode: '北京',
    useExternalParams: true,
  });
});

// There is no row for a business trip with a position: a position brings no dates, while the last
// check expects the dates of the approval for each business trip.
it.each([
  ['business', 'a travel approval'],
  ['private', 'a travel approval'],
  ['private', 'a position'],
])(
  'for a %s trip, %s that loads late does not replace what the user has chosen',
  async (travelType, late) => {
    const answer = new Subject<object>();
    const { form, search, settle } = await openForm(
      late === 'a position' ? { address$: answer } : { external$: answer },
    );
    const isOnBusiness = travelType === 'business';
    void search.selectCity(chengdu);
    form.chooseType(isOnBusiness);
    const pickedDays = ['2099-01-04', '2099-01-07'];
    // One answer carries the fields of both sources, and the form reads those of the source that
    // it is waiting for. For a private trip, `fill` skips the approval as a whole. For a business
    // trip, the approval still fills in the dates, because only city and type were changed.
    answer.next({ city: '北京', useExternalParams: true, selectedCity: beijing, pickedDays });
    await settle();
    expect([form.selectedCity()?.name, form.isOnBusiness(), search.searchContext.isOnBusiness]).toEqual([
      '成都',
      isOnBusiness,
      isOnBusiness,
    ]);
    // The user has chosen no dates. Those of the travel approval are for business trips only.
    expect(search.pickedDays[0] === pickedDays[0]).toBe(isOnBusiness);
  },
);

// The approval switches `useExternalParams` from false to true during the wait, so the first
// search stops without opening a page. At the second tap the value is already true and nothing
// changes, so the list opens.
it('a travel approval that loads after a tap on "查 询" is shown before the search starts', async () => {
  const answer = new Subject<object>();
  const { form, pushed, settle } = await openForm({ stored: { city: chengdu }, external$: answer });
  const searching = form.startSearch();
  await settle();
  expect(pushed).toEqual([]);
  const pickedDays = ['2099-01-04', '2099-01-07'];
  answer.next({ useExternalParams: true, selectedCity: beijing, pickedDays });
  await searching;
  expect([pushed, form.selectedCity()?.name, form.pickedDays()]).toEqual([[], '北京', pickedDays]);
  await form.startSearch();
  expect(pushed).toEqual(['list']);
});

it('a travel approval that loads too late does not change the running search', async () => {
  const answer = new Subject<object>();
  const { form, search, pushed, settle } = await openForm({
    stored: { city: chengdu, isOnBusiness: false },
    external$: answer,
  });
  // Faked only now, because `openForm` needs a real timer to settle. The search below creates its
  // time limit with the faked clock, and 3000 ms is exactly `searchLimit`.
  vi.useFakeTimers();
  const searching = form.startSearch();
  await vi.advanceTimersByTimeAsync(3000);
  await searching;
  vi.useRealTimers();
  const searched = search.searchContext;
  // When the wait ended, the form had a city, so all parts were marked as changed. The trip is
  // private and its type now counts as chosen, so `fill` ignores this approval.
  answer.next({
    useExternalParams: true,
    selectedCity: beijing,
    pickedDays: ['2099-01-04', '2099-01-07'],
  });
  await settle();
  expect([pushed, search.searchContext, search.pickedDays]).toEqual([
    ['list'],
    searched,
    [searched.searchParams?.checkInDate, searched.searchParams?.checkOutDate],
  ]);
});

// For a member, `fill` sets the type to private before it reads the storage, and `restore` then
// leaves out the stored type.
it('a member always searches for a private trip, whatever was stored', async () => {
  const { search } = await openForm({ isSk: true, stored: { ...lastWeek, isOnBusiness: true } });
  expect(search.searchContext.isOnBusiness).toBe(false);
});

// An address without a city makes `locateQuietly` fall back to 深圳 without a message. `locate` has
// no such fallback, so the single toast comes from the tap.
it('uses a default city if the user cannot be located, but not after a tap on "locate"', async () => {
  const { form, toasts } = await openForm({});
  expect(form.selectedCity()?.name).toBe('深圳');
  await form.locate();
  expect(toasts).toEqual(['城市定位失败，请手动选择']);
});

// Without the permission to ask, the form takes the quiet address, which is 北京. A tap may ask, so
// it gets 成都 from `getAddress`.
it('after a refusal, only a tap on "当前位置" asks for the position again', async () => {
  const { form } = await openForm({ address$: of({ city: '成都' }), mayAskWithoutTap: false });
  expect(form.selectedCity()?.name).toBe('北京');
  await form.locate();
  expect(form.selectedCity()?.name).toBe('成都');
});

// The form has no city at the time of the tap, so the wait includes the position. `startSearch`
// then reads `selectedCity` again and searches in the city that was found meanwhile.
it('"查 询" waits for the city while the form is locating the user', async () => {
  const answer = new Subject<object>();
  const { form, search, pushed, toasts, settle } = await openForm({ address$: answer });
  const searching = form.startSearch();
  await settle();
  expect([form.isLocating(), form.isSearching(), pushed, toasts]).toEqual([true, true, [], []]);
  answer.next({ city: '成都' });
  answer.complete();
  await searching;
  expect([pushed, search.searchParams?.cityCode, form.isLocating()]).toEqual([['list'], '成都', false]);
});

// A wait that ends without a city does not mark the parts as changed. That is why `locateQuietly`
// may still fill in 成都 after the toast.
it('"查 询" stops waiting after 3 seconds, and a city found later is still set', async () => {
  const answer = new Subject<object>();
  const { form, pushed, toasts, settle } = await openForm({ address$: answer });
  vi.useFakeTimers();
  const searching = form.startSearch();
  await vi.advanceTimersByTimeAsync(3000);
  await searching;
  vi.useRealTimers();
  expect([pushed, toasts]).toEqual([[], ['请选择城市']]);
  answer.next({ city: '成都' });
  await settle();
  expect(form.selectedCity()?.name).toBe('成都');
});

// `locate` sets `isManual` because the position has a description, and `cityDetail` shows the
// description only under this condition.
it('searches around the user if the device can name the position', async () => {
  const address$ = of({ city: '成都', longitude: 104, latitude: 30, locationDescribe: '天府软件园' });
  const { form, search } = await openForm({ stored: { city: beijing }, address$ });
  await form.locate();
  expect([form.selectedCity()?.name, form.cityDetail()]).toEqual(['成都', '天府软件园']);
  expect(search.searchParams?.condition).toEqual({
    tipWordType: 'CurrentLocation',
    coordinates: { lon: 104, lat: 30 },
  });
  // After the user has chosen a district, the search must no longer be around their position.
  void search.updateLocationParams({ name: '武侯区' }, 'District');
  expect([form.cityDetail(), search.searchParams?.condition]).toEqual([
    '',
    { tipWordType: 'District', position: '武侯区' },
  ]);
});

// An empty lookup result means that the city is gone, so the form clears it and asks for another
// one. If the list is null, `checkCity` trusts the stored record and the search goes on. `left` is
// the name of the city that remains in the form.
it.each([
  [
    'the city list no longer contains asks for another city',
    [beijing],
    ['缓存的城市【成都】已失效，请重新选择！'],
    [],
    undefined,
  ],
  ['cannot be checked opens the hotel list', null, [], ['list'], '成都'],
])('a search in a city that %s', async (_case, cities, expectedToasts, opened, left) => {
  const { form, toasts, pushed } = await openForm({ stored: { city: chengdu }, cities });
  await form.startSearch();
  expect([toasts, pushed, form.selectedCity()?.name]).toEqual([expectedToasts, opened, left]);
});

it('offers the night before until six in the morning, and then replaces it', async () => {
  // Only `Date` is faked, so the real timer in `openForm` still fires.
  vi.useFakeTimers({ now: new Date('2027-02-01T05:59:00+08:00'), toFake: ['Date'] });
  const { form, search } = await openForm({});
  search.pickedDays = ['2027-01-31', '2027-02-01'];
  expect([form.pickedDays()[0], form.nightNote()]).toEqual(['2027-01-31', '凌晨到店，请选1月31日入住']);
  vi.setSystemTime(new Date('2027-02-01T06:00:00+08:00'));
  // Setting the clock triggers nothing by itself, so this event gives the form the occasion to
  // read the time again. The calendar day is February 1 before and after. What changes at six is
  // the first night that can be booked, from January 31 to February 1, and `pickedDays` depends on
  // it too.
  document.dispatchEvent(new Event('visibilitychange'));
  expect([form.pickedDays()[0], form.nightNote()]).toEqual(['2027-02-01', undefined]);
  vi.useRealTimers();
});
