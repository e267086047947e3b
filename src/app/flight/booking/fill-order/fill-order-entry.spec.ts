/*
 * Checks which flights the booking form starts with and whether it replaces an earlier booking.
 * `entryOf` decides this from the latest search and a stored research record, and `readEntry`
 * loads both from the page data and also considers the URL. The helpers build partial records with
 * just the fields that matter here: `search` for a search, `instead` for a replacement flight of
 * an order, and `again` for a booking whose fare was gone.
 */
import { firstValueFrom, of } from 'rxjs';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import type { PageDataService } from '@app/core/session/page-data.service';
import type { FlightListPageData, FlightRouteInfo } from '../../shared/flight-records';
import type { FlightOrderDetail, ResearchPageData } from '../../shared/order-records';
import { departureDateOf, entryOf, readEntry } from './fill-order-entry';

/**
 * The day also serves as `flightsId`, so flights on different days have different ids.
 */
const trip = (day: string) =>
  ({
    flightsId: day,
    flightInfo: { departure: { dateTime: `${day} 07:30`, cityName: '南京' }, arrival: { cityName: '北京' } },
  }) as FlightRouteInfo;
/**
 * Shared by the searches and by the record of the repeated search. A record whose `searchedAt`
 * equals it belongs to the same search, while the default 0 in `again` matches none.
 */
const startedAt = 1;
const search = (isOnBusiness: boolean, ...days: string[]) =>
  ({
    startedAt,
    isOnBusiness,
    flightRoutesInfo: days.map(trip),
    flightSearchParams: [],
  }) as unknown as FlightListPageData;
const instead = (day: string, travelType: string): ResearchPageData => ({
  ...trip(day),
  order: { travelType } as FlightOrderDetail,
});
/**
 * The lost flight leaves at 21:15 and the flights from `trip` at 07:30, so a match on the same day
 * can't depend on the time. With `minutesAgo` 5, `since` lies 300,000 ms in the past.
 */
const again = (arrivalCityName: string, minutesAgo: number, day = '2026-12-28', searchedAt = 0) => {
  const segment = { departureCityName: '南京', arrivalCityName, departureDateTime: `${day} 21:15` };
  const order = { routes: [{ segments: [segment] }] } as FlightOrderDetail;
  const since = Date.now() - minutesAgo * 60_000;
  return { isResearch: true, since, searchedAt, order } satisfies ResearchPageData;
};

// The expected values are the departure day, the number of flights, `isOnBusiness`, whether a
// booking is replaced, and `canUseApproval`. In the case with 90 minutes, cities and day match, so
// the age alone rules the record out. For a replacement flight, the order's `travelType` decides
// about `isOnBusiness`: the search there is private, yet true is expected.
it.each<[string, FlightListPageData | undefined, ResearchPageData | undefined, unknown[]]>([
  [
    'starts with both flights of a round trip',
    search(true, '2026-12-28', '2026-12-31'),
    undefined,
    ['2026-12-28', 2, true, false, true],
  ],
  [
    'after a new search for the same day replaces the booking whose fare was gone',
    search(false, '2026-12-28'),
    again('北京', 5),
    ['2026-12-28', 1, false, true, false],
  ],
  [
    'after the repeated search replaces the booking whose fare was gone, also on another day',
    search(true, '2026-12-29'),
    again('北京', 5, '2026-12-28', startedAt),
    ['2026-12-29', 1, true, true, true],
  ],
  [
    'after a later search for another day replaces the booking whose fare was gone',
    { ...search(true, '2026-12-29'), startedAt: Date.now() },
    { ...again('北京', 5), searchedAt: undefined },
    ['2026-12-29', 1, true, true, true],
  ],
  [
    'after an earlier search for another day replaces no booking',
    search(true, '2026-12-29'),
    { ...again('北京', 5), searchedAt: undefined },
    ['2026-12-29', 1, true, false, true],
  ],
  [
    'after an unrelated search for another day replaces no booking',
    search(true, '2027-01-08'),
    again('北京', 5),
    ['2027-01-08', 1, true, false, true],
  ],
  [
    'after a search for another destination replaces no booking',
    search(true, '2026-12-28'),
    again('广州', 5),
    ['2026-12-28', 1, true, false, true],
  ],
  [
    'replaces no booking if its fare was gone more than an hour ago',
    search(true, '2026-12-28'),
    again('北京', 90),
    ['2026-12-28', 1, true, false, true],
  ],
  [
    'starts with the replacement flight of an order, not with the flights searched last',
    search(false, '2026-12-28', '2026-12-31'),
    instead('2027-01-05', 'OnBusiness'),
    ['2027-01-05', 1, true, true, false],
  ],
  [
    'starts with the replacement flight of an order on a device without a search',
    undefined,
    instead('2027-01-05', 'OnPrivate'),
    ['2027-01-05', 1, false, true, false],
  ],
])('the booking form %s', (_name, found, research, expected) => {
  const { flightRoutes, isOnBusiness, replaced, canUseApproval } = entryOf(found, research)!;
  const entry = [
    departureDateOf(flightRoutes),
    flightRoutes.length,
    isOnBusiness,
    !!replaced,
    canUseApproval,
  ];
  expect(entry).toEqual(expected);
});

it('the booking form does not start without a flight', () => {
  expect(entryOf(undefined, undefined)).toBeUndefined();
  // A search without days has an empty flight list, and the record from `again` holds the lost
  // trip but no flight to start with.
  expect(entryOf(search(true), again('北京', 5))).toBeUndefined();
});

// The stored replacement belongs to order 261. The URL of order 26 must not match it, although 261
// begins with the same digits.
it.each([
  ['below the page of its order', '/tabs/tmc/orders/flight-detail/261/fill-order', '2027-01-05'],
  ['after a new search', '/tabs/tmc/flight/list/bunks/fill-order', '2026-12-28'],
  ['below the page of another order', '/tabs/tmc/orders/flight-detail/26/fill-order', '2026-12-28'],
])('a form that opens %s starts with the right flight', async (_place, url, day) => {
  // The id is a number at run time despite its type, so the comparison with the text in the URL
  // has to cope with that.
  const replacement = { ...trip('2027-01-05'), order: { id: 261 as unknown as string } };
  const stored: Record<string, unknown> = {
    fill: search(false, '2026-12-28'),
    [FlightOrderDataKeys.research]: replacement,
  };
  // Answers by key, so the search and the replacement are both stored and the URL decides between
  // them.
  const pageData = { get: (key: string) => of(stored[key]), remove: vi.fn() } as unknown as PageDataService;
  const entry = await firstValueFrom(readEntry(pageData, 'fill', url));
  expect(departureDateOf(entry!.flightRoutes)).toBe(day);
});
