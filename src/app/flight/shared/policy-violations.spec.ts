/*
 * Follows policy checks through both steps: they are reduced to four flags, and the flags then
 * decide which reasons the user still owes.
 */
import type { FlightTravellerPolicyCheck, SegmentOverrunInfo } from '@app/policy/records';
import { violationsOf, hasAllReasons } from './policy-violations';

/**
 * Puts each flight into a route of its own, since `violationsOf` reads just the first segment of a
 * route.
 */
const check = (...flights: SegmentOverrunInfo[]): FlightTravellerPolicyCheck => ({
  passenger: { travellerName: '林知远' },
  routeOverruns: flights.map(flight => ({ segmentOverruns: [flight] })),
});

it('finds a violation by any passenger on any route', () => {
  const checks = [
    check({}, { twoCabinInfo: { twoCabinOverrun: true } }),
    check({ preDaysInfo: { preDaysOverrun: true } }),
  ];
  const violations = violationsOf(checks);
  expect(violations).toEqual({
    isLowPriceViolation: true,
    isPreDaysViolation: true,
    isDepartureTimeLimit: false,
    isDiscountViolation: false,
  });

  // An empty object is truthy, so it counts as a list of reasons on offer and makes a reason
  // compulsory. Leaving the key out, as in the pre-days case below, lifts that duty.
  const lists = { flightOverrunPriceReason: {}, flightOverrunPreDaysReason: {} };
  expect(hasAllReasons(violations, lists, { lowPriceReasonText: '会议时间固定' })).toBe(false);
  // A reason of blanks is trimmed to nothing and doesn't count.
  expect(hasAllReasons(violations, lists, { lowPriceReasonText: 'a', preDaysReasonText: ' ' })).toBe(false);
  expect(hasAllReasons(violations, lists, { lowPriceReasonText: 'a', preDaysReasonText: 'b' })).toBe(true);
  expect(hasAllReasons(violations, { flightOverrunPriceReason: {} }, { lowPriceReasonText: 'a' })).toBe(true);
  expect(violationsOf(undefined).isLowPriceViolation).toBe(false);
});
