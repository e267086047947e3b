import type { FlightListPageData, FlightRouteInfo } from '../../shared/flight-records';
import type { FlightOrderDetail, ResearchPageData } from '../../shared/order-records';
import { departureDateOf, entryOf } from './fill-order-entry';

const trip = (day: string) =>
  ({ flightsId: day, flightInfo: { departure: { dateTime: `${day} 07:30` } } }) as FlightRouteInfo;
const search = (isOnBusiness: boolean, ...days: string[]) =>
  ({
    isOnBusiness,
    flightRoutesInfo: days.map(trip),
    flightSearchParams: [],
  }) as unknown as FlightListPageData;
const instead = (day: string, travelType: string): ResearchPageData => ({
  ...trip(day),
  order: { travelType } as FlightOrderDetail,
});

it.each<[string, FlightListPageData | undefined, ResearchPageData | undefined, unknown[]]>([
  ['a round trip', search(true, '2026-12-28', '2026-12-31'), undefined, ['2026-12-28', 2, true, false, true]],
  [
    'a new search after a lost fare',
    search(false, '2026-12-28'),
    { isResearch: true },
    ['2026-12-28', 1, false, true, false],
  ],
  [
    'another flight for an order, whatever was searched last',
    search(false, '2026-12-28', '2026-12-31'),
    instead('2027-01-05', 'OnBusiness'),
    ['2027-01-05', 1, true, true, false],
  ],
  [
    'the same on a device without a search',
    undefined,
    instead('2027-01-05', 'OnPrivate'),
    ['2027-01-05', 1, false, true, false],
  ],
])('starts with %s', (_name, found, research, expected) => {
  const { trips, isOnBusiness, isRetry, canUseApplication } = entryOf(found, research)!;
  const entry = [departureDateOf(trips), trips.length, isOnBusiness, isRetry, canUseApplication];
  expect(entry).toEqual(expected);
});

it('does not start without a flight', () => {
  expect(entryOf(undefined, undefined)).toBeUndefined();
  expect(entryOf(search(true), { isResearch: true })).toBeUndefined();
});
