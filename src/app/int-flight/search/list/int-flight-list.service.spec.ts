/*
 * Checks how the list service searches, stores and navigates, with its collaborators replaced by
 * stubs. `open` stores a search, creates the service and returns the stubs with a log of the
 * requests sent. Creating the service already runs the first search, so `sent` usually has one
 * entry before a test does anything. Tests then queue answers or emit on the subjects and compare
 * requests, storage and status. The last table checks `nextPageContext` alone, without the
 * service.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { type Observable, Subject, of, throwError } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightDatePickerService } from '@app/flight/shared/flight-date-picker.service';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { nextPageContext } from '../bunk-list/next-page-context';
import type {
  IntFlightSearchContext,
  IntFlightSearchRequest,
  IntFlightSearchResult,
} from '../../search-records';
import { IntFlightListService } from './int-flight-list.service';
import { sampleOffer, sampleSegment } from '@testing/int-flight-offers';

const city = (code: string, countryCode: string) => ({
  code,
  cityCode: code,
  cityName: code,
  isCity: true,
  countryCode,
});
/**
 * `more` replaces whole top-level fields. To change a part of `params`, a caller must spread the
 * old `params` itself, or the rest is lost.
 */
const search = (tripIndex: number, more: Partial<IntFlightSearchContext> = {}): IntFlightSearchContext => ({
  tripIndex,
  travelType: 'OnBusiness',
  useGpPrice: false,
  bizType: 'IntFlight',
  bunkTypes: ['Y', 'W'],
  isRoundTrip: true,
  params: {
    departure: city('SHA', 'CN'),
    arrival: city('TYO', 'JP'),
    departureDates: ['2027-01-12', '2027-01-16'],
    adults: 1,
    children: 0,
    infants: 0,
  },
  ...more,
});
const offer = sampleOffer([sampleSegment('MU501 PVG 09:00 NRT 13:00')]);

/**
 * Creates the service on a stored search; `undefined` stands for an empty store. Answers pushed to
 * `answers` afterwards apply from the second search on, because the first has already been
 * answered with the default.
 */
function open(record: IntFlightSearchContext | undefined, tripIndex = record?.tripIndex ?? 0) {
  const stored = new Map<string, unknown>([[`flight-list${tripIndex}`, record]]);
  const [researches, resets] = [new Subject<{ adults?: number } | undefined>(), new Subject<void>()];
  const answers: Observable<IntFlightSearchResult>[] = [];
  const sent: unknown[] = [];
  // Stands in for both the outbound and the return query, so `sent` keeps requests of both kinds
  // in order. Each call uses up one queued answer; without one, it answers at once with the single
  // sample offer.
  const query = (request: unknown) => {
    sent.push(request);
    return answers.shift() ?? of({ id: 'answer', flights: [offer] });
  };
  const data = {
    // Cloning on reading and writing makes the map behave like real storage: a later change to an
    // object in the page can't reach the stored copy.
    getData: (key: string) => of(structuredClone(stored.get(key))),
    updateData: (key: string, value: unknown) => of(void stored.set(key, structuredClone(value))),
    refreshHomeDays: vi.fn(),
    watchRefresh: () => researches,
    watchResetPageData: () => resets,
    research: vi.fn(),
    queryIntFlights: query,
    queryIntFlightsMulti: query,
  };
  const router = { back: vi.fn(), push: vi.fn().mockResolvedValue(true), backToPath: vi.fn() };
  const alert = { showMessageAlert: vi.fn() };
  const days = { pickTrip: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      IntFlightListService,
      { provide: CommonFlightSearchService, useValue: data },
      { provide: RouterService, useValue: router },
      { provide: AlertService, useValue: alert },
      { provide: FlightDatePickerService, useValue: days },
      {
        provide: ActivatedRoute,
        useValue: { snapshot: { paramMap: convertToParamMap({ tripIndex: `${tripIndex}` }) } },
      },
    ],
  });
  // Must come after the providers are configured. The constructor loads the search and, as `of`
  // emits synchronously, sends the first request before this line ends.
  const list = TestBed.inject(IntFlightListService);
  // Works only for outbound requests, which have `routes`. A return request is a `queryInfo` entry
  // without them.
  const dates = () =>
    (sent as IntFlightSearchRequest[]).map(({ routes }) => routes.map(one => one.departureDate));
  return { list, stored, sent, answers, dates, researches, resets, data, router, alert, days };
}

beforeEach(() => {
  // The clock is set before the sample days 2027-01-12 and 2027-01-16. Otherwise the service would
  // take them for past days and move them to today.
  vi.useFakeTimers({ now: new Date('2027-01-02T12:00:00+08:00') });
});
afterEach(() => {
  // Destroys the service, which ends its `takeUntilDestroyed` subscriptions before the next test
  // creates another one.
  TestBed.resetTestingModule();
  vi.useRealTimers();
});

it('a round trip searches both directions, and the search form gets the new days', async () => {
  const { list, sent, dates, stored, data, days, alert } = open(search(0));
  expect((sent[0] as IntFlightSearchRequest).routes[1]).toMatchObject({ departure: 'TYO', arrival: 'SHA' });
  // The 17th is after the return on the 16th, so the change is refused and sends no request.
  // That's why this day is absent from the dates compared below.
  expect(list.dateChange('2027-01-17')).toBe(false);
  expect(alert.showMessageAlert).toHaveBeenCalledWith('出发时间不能大于到达时间');
  expect(list.dateChange('2027-01-13')).toBe(true);
  days.pickTrip.mockResolvedValue(['2027-02-01', '2027-02-05']);
  await list.openCalendar();
  // The service stores the new days without being awaited, so pending work must finish before the
  // store is checked.
  await vi.runAllTimersAsync();
  expect(dates()).toEqual([
    ['2027-01-12', '2027-01-16'],
    ['2027-01-13', '2027-01-16'],
    ['2027-02-01', '2027-02-05'],
  ]);
  const kept = stored.get('flight-list0') as IntFlightSearchContext;
  expect(kept.params.departureDates).toEqual(['2027-02-01', '2027-02-05']);
  expect(data.refreshHomeDays).toHaveBeenLastCalledWith(['2027-02-01', '2027-02-05']);
});

it('a new day changes the search on this page, even if another tab has stored its own', async () => {
  const { list, stored } = open(search(0));
  const other = search(0);
  // Replaces the stored search after the page has loaded its own. The page must write back its
  // whole search, so TYO has to win over BKK.
  stored.set('flight-list0', { ...other, params: { ...other.params, arrival: city('BKK', 'TH') } });
  list.dateChange('2027-01-13');
  await vi.runAllTimersAsync();
  expect(stored.get('flight-list0')).toMatchObject({
    params: { arrival: { code: 'TYO' }, departureDates: ['2027-01-13', '2027-01-16'] },
  });
});

it('a list that is created on the way back searches once, and again only for more or fewer people', () => {
  const { list, sent, answers, researches } = open(search(0));
  // These subjects never emit, so the search started by `query()` stays in the loading state, in
  // which a refresh must not start another one.
  answers.push(new Subject<IntFlightSearchResult>(), new Subject<IntFlightSearchResult>());
  list.query();
  researches.next(undefined);
  // One adult is what the search already has, so nothing is sent: the count stays at 2, one from
  // `open` and one from `query()`. Three adults make the running search useless and force the
  // third.
  researches.next({ adults: 1 });
  expect(sent).toHaveLength(2);
  researches.next({ adults: 3 });
  expect(sent).toHaveLength(3);
  expect(sent[2]).toMatchObject({ adults: 3 });
});

it('a new outbound flight removes the return flight that was chosen before', async () => {
  const old = { route: { flightsId: 'old', flightId: 'old', routeId: 'old' } };
  const chosen = { queryInfo: [old, old], selectedFlights: [offer, offer], hasTax: true };
  const { list, stored, router } = open(search(0, chosen));
  // Not awaited on purpose: the second tap has to arrive while the first is still being handled.
  void list.select(offer);
  await list.select(offer);
  expect(router.push).toHaveBeenCalledTimes(1);
  // `toMatchObject` also compares array lengths, so a leftover return flight would fail here.
  // `hasTax` is false despite the stored true, because the value comes from the list's own
  // checkbox.
  expect(stored.get('bunk-list0')).toMatchObject({
    hasTax: false,
    queryInfo: [{ route: { flightsId: 'answer', flightId: offer.id, routeId: offer.route.id } }],
    selectedFlights: [offer],
  });
});

it('an outbound flight that has expired is searched again before its return', async () => {
  const route = { flightsId: 'a', flightId: 'b', routeId: 'c' };
  const { list, answers, data, router, sent } = open(search(1, { queryInfo: [{ route }] }));
  // The return search sends the `queryInfo` entry of the outbound flight unchanged.
  expect(sent).toEqual([{ route }]);
  // Code 2 in a business error marks the outbound result as expired. `retry()` then leads back to
  // list 0 instead of repeating the query.
  answers.push(throwError(() => new AppError(ErrorType.business, 2, '航班价格已过期')));
  list.query();
  expect([list.errorStatus(), list.message()]).toEqual(['searchNoData', '航班价格已过期']);
  list.retry();
  await vi.runAllTimersAsync();
  expect(router.backToPath).toHaveBeenCalledWith('flight/list', 0);
  expect(data.research).toHaveBeenCalledOnce();
});

it('without a search the list goes back, and without an outbound flight it sends no request', () => {
  const opened = open(undefined);
  expect(opened.router.back).toHaveBeenCalledWith(true);
  // `open` configures the test module again, which isn't possible once a service has been injected
  // from it.
  TestBed.resetTestingModule();
  const { list, sent } = open(search(1));
  // No request means no error either: the status is cleared, and the empty list itself yields
  // "searchNoData".
  expect([sent.length, list.errorStatus()]).toEqual([0, 'searchNoData']);
});

// Columns: case name, stored search, seats of the offer just chosen, whether it is the last flight
// to choose, and the expected seat limit. With 5 stored and 7 chosen the limit is 5. In the
// one-way case the stored 0 is ignored and the limit is 4.
it.each([
  ['the outbound flight until the return flight is chosen', search(0), 5, false, 5],
  ['the outbound flight if it has fewer', search(1, { remainSeats: 5 }), 7, true, 5],
  ['the return flight if it has fewer', search(1, { remainSeats: 7 }), 3, true, 3],
  [
    'the outbound flight if those of the return flight are unknown',
    search(1, { remainSeats: 7 }),
    undefined,
    true,
    7,
  ],
  ['no flight if both are unknown', search(1), undefined, true, undefined],
  ['the flight of a one-way trip', search(0, { isRoundTrip: false, remainSeats: 0 }), 4, true, 4],
])('the number of travellers is limited by the seats of %s', (_name, context, seats, isLast, left) => {
  const next = nextPageContext(context, seats);
  expect([next.isLast, next.context.remainSeats]).toEqual([isLast, left]);
  // Only a choice that isn't the last moves on to trip 1.
  expect(next.context.tripIndex).toBe(isLast ? context.tripIndex : 1);
});
