/*
 * Tests the pure functions behind the cheaper flights: picking one offer per trip from the
 * passengers' checks, writing accepted offers into the order request, and telling whether the
 * low-price question is settled. The helpers build small records whose ids show where a flight
 * came from, such as `flight A` for an offer and `back` for the original return flight.
 */
import type { FlightTravellerPolicyCheck, RecommendPriceInfo } from '@app/policy/records';
import type { FlightBookingRequest } from '../../shared/booking-records';
import { type Offers, isLowPriceDone, offersOf, requestWith } from './offers';

const cheaper = (name: string): RecommendPriceInfo => ({
  bunkId: `bunk ${name}`,
  flightId: `flight ${name}`,
  flightsId: `search ${name}`,
  flightNo: name,
  departureDateTime: '',
  price: 500,
  priceDiff: 100,
});
/**
 * One passenger's check; the position of an offer is the index of its trip.
 */
const check = (...offers: (RecommendPriceInfo | undefined)[]): FlightTravellerPolicyCheck => ({
  passenger: { travellerName: '' },
  overrun: true,
  routeOverruns: offers.map(recommendPriceInfo => ({ segmentOverruns: [{ recommendPriceInfo }] })),
});
const segment = (flightId: string) => ({
  bunkId: 'B',
  flightsId: 'S',
  flightId,
  ignoreOverrunCheckForRecommendPrice: false,
});
const request = {
  routes: [{ segments: [segment('there')] }, { segments: [segment('back')] }],
  passengers: [{ id: '1' }, { id: '2' }],
} as FlightBookingRequest;

// Trip 0 gets A, B and an empty record, which is dropped for its empty `flightId`, so B is the
// last. Trip 1 has a missing route, a missing offer and an empty record, which leaves `undefined`.
it('keeps the last offer for each trip', () => {
  const none = { ...cheaper(''), flightId: '', price: 0 };
  const offers = offersOf([check(cheaper('A')), check(cheaper('B'), undefined), check(none, none)], 2);
  expect(offers.map(offer => offer?.flightNo)).toEqual(['B', undefined]);
});

// After the offers come the expected flight ids, the `ignore` marks in the request and the result
// of `isLowPriceDone`. A trip without an offer counts as not done, whereas a sold-out offer keeps
// the old flight but still counts as done.
it.each<[string, Offers, string[], boolean[], boolean]>([
  [
    'the user has accepted no cheaper flight',
    [cheaper('A'), undefined],
    ['there', 'back'],
    [false, false],
    false,
  ],
  [
    'the user has accepted a cheaper flight for one trip, and the other trip has no offer',
    [{ ...cheaper('A'), selected: true, ignore: true }, undefined],
    ['flight A', 'back'],
    [true, false],
    false,
  ],
  [
    'the user has accepted a cheaper flight for one trip, and the offer for the other is sold out',
    [
      { ...cheaper('A'), selected: true, ignore: true },
      { ...cheaper('B'), selected: false, ignore: true },
    ],
    ['flight A', 'back'],
    [true, true],
    true,
  ],
])('orders the right flights when %s', (_name, offers, flights, isSettled, isDone) => {
  const { routes, passengers } = requestWith(request, offers, { preDaysReasonText: '临时' });
  const flown = routes.map(route => route.segments[0]);
  expect(flown.map(({ flightId }) => flightId)).toEqual(flights);
  expect(flown.map(one => one.ignoreOverrunCheckForRecommendPrice)).toEqual(isSettled);
  expect(passengers.map(({ preDaysReasonText }) => preDaysReasonText)).toEqual(['临时', '临时']);
  expect(isLowPriceDone(offers)).toBe(isDone);
});
