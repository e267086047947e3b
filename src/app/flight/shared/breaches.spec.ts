/*
 * Checks how the policy results of several passengers are merged into one set of breach flags, and
 * when the reasons that the user has typed cover these flags.
 */
import type { FlightTravellerPolicyCheck, SegmentOverrunInfo } from '@app/policy/records';
import { breachesOf, hasAllReasons } from './breaches';

const check = (...flights: SegmentOverrunInfo[]): FlightTravellerPolicyCheck => ({
  passenger: { travellerName: '林知远' },
  routeOverruns: flights.map(flight => ({ segmentOverruns: [flight] })),
});

it('finds a breach of any passenger on any route', () => {
  const checks = [
    check({}, { twoCabinInfo: { twoCabinOverrun: true } }),
    check({ preDaysInfo: { preDaysOverrun: true } }),
  ];
  const breaches = breachesOf(checks);
  expect(breaches).toEqual({
    isLowPriceViolation: true,
    isPreDaysViolation: true,
    isDepartureTimeLimit: false,
    isDiscountViolation: false,
  });

  const lists = { flightOverrunPriceReason: {}, flightOverrunPreDaysReason: {} };
  expect(hasAllReasons(breaches, lists, { lowPriceReasonText: '会议时间固定' })).toBe(false);
  expect(hasAllReasons(breaches, lists, { lowPriceReasonText: 'a', preDaysReasonText: 'b' })).toBe(true);
  // The days-in-advance flag is still set here, but its list of reasons is missing. So the text
  // for the low price is enough.
  expect(hasAllReasons(breaches, { flightOverrunPriceReason: {} }, { lowPriceReasonText: 'a' })).toBe(true);
  expect(breachesOf(undefined).isLowPriceViolation).toBe(false);
});
