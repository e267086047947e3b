/*
 * Checks how a chosen flight is stored in the page data for its trip, and which flights leave too
 * early after the outbound one.
 */
import { addSelectRoutes, leavesTooEarly } from './chosen-trips';
import type { FlightInfo, FlightListPageData, FlightRouteInfo } from './flight-records';

const trip = (flightsId: string) => ({ flightsId }) as FlightRouteInfo;

// Flights before `tripIndex` are kept; the one at that index and any later ones give way to the
// new flight.
it.each([
  [0, ['old', 'older'], ['new']],
  [1, ['first', 'second'], ['first', 'new']],
])('choosing a flight for trip %i after %j gives %j', (tripIndex, before, after) => {
  const pageData = { tripIndex, flightRoutesInfo: before.map(trip) } as FlightListPageData;
  const next = addSelectRoutes(pageData, trip('new'));
  expect(next.flightRoutesInfo.map(route => route.flightsId)).toEqual(after);
  expect(next.tripIndex).toBe(tripIndex + 1);
  // The page data passed in must stay as it was.
  expect(pageData).toEqual({ tripIndex, flightRoutesInfo: before.map(trip) });
});

// The outbound flight lands at 11:30. Leaving at that very minute is still too early, and the
// first trip has no limit.
it.each([
  ['2027-01-04 11:25', 1, true],
  ['2027-01-04 11:30', 1, true],
  ['2027-01-04 11:35', 1, false],
  ['2027-01-04 07:00', 0, false],
])('a flight at %s on trip %i leaves too early: %s', (dateTime, tripIndex, expected) => {
  const outbound = { flightInfo: { arrival: { dateTime: '2027-01-04 11:30:00' } } };
  const pageData = { tripIndex, flightRoutesInfo: [outbound] } as unknown as FlightListPageData;
  expect(leavesTooEarly(pageData, { departure: { dateTime } } as FlightInfo)).toBe(expected);
});
