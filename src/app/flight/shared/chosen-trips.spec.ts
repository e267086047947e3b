import { addSelectRoutes } from './chosen-trips';
import type { FlightListPageData, FlightRouteInfo } from './flight-records';

const trip = (flightsId: string) => ({ flightsId }) as FlightRouteInfo;

it.each([
  [0, ['old', 'older'], ['new']],
  [1, ['first', 'second'], ['first', 'new']],
])('the choice of trip %i after %j', (tripIndex, before, after) => {
  const pageData = { tripIndex, flightRoutesInfo: before.map(trip) } as FlightListPageData;
  const next = addSelectRoutes(pageData, trip('new'));
  expect(next.flightRoutesInfo.map(route => route.flightsId)).toEqual(after);
  expect(next.tripIndex).toBe(tripIndex + 1);
  expect(pageData).toEqual({ tripIndex, flightRoutesInfo: before.map(trip) });
});
