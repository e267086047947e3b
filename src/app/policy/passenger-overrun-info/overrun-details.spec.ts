/*
 * Checks how `overrunDetails` turns policy checks into the lines of the page. The first test lets
 * passengers break different rules and looks at grouping, headings, names and the place of the
 * offer. The table test covers which routes and passengers are listed at all.
 */
import type { FlightTravellerPolicyCheck, SegmentOverrunInfo } from '../records';
import { type RecommendedFare, overrunDetails } from './overrun-details';

/**
 * The discount rule has a warning text but is not broken, so "折扣" must never turn up in an
 * expected line.
 */
const flight: SegmentOverrunInfo = {
  compareHoursInfo: { compareHoursOverrun: true, compareHoursWarningMsg: '非最低价' },
  discountInfo: { discountOverrun: false, discountWarningMsg: '折扣' },
  preDaysInfo: { preDaysOverrun: true, preDaysWarningMsg: '未提前' },
};
/**
 * The flag of the passenger and those of the routes are set separately. `check(false, true)`
 * therefore has a violated route but must still give no line, because `overrunDetails` first drops
 * passengers whose own flag is false.
 */
const check = (overrun: boolean, ...routes: boolean[]): FlightTravellerPolicyCheck => ({
  passenger: { travellerName: '林' },
  overrun,
  routeOverruns: routes.map(isOver => ({ overrun: isOver, segmentOverruns: [flight] })),
});

it('names the passengers where they violate different rules', () => {
  const early: SegmentOverrunInfo = { preDaysInfo: { preDaysOverrun: true, preDaysWarningMsg: '未提前' } };
  const of = (travellerName: string, ...flights: (SegmentOverrunInfo | undefined)[]) => ({
    passenger: { travellerName },
    overrun: flights.some(Boolean),
    routeOverruns: flights.map(one => ({ overrun: !!one, segmentOverruns: one && [one] })),
  });
  // 安 violates nothing and is left out, so three passengers count. On the first route they split
  // into 许,周 and 林, and both groups are named. On the second route all three share one violation,
  // so no names appear.
  const checks = [
    of('许', early, early),
    of('林', flight, early),
    of('周', early, early),
    of('安', undefined),
  ];
  const offer = { tips: '低价' } as RecommendedFare;
  expect(
    overrunDetails(checks, [offer, undefined]).map(({ label, names, compareHours, offer: found, warnings }) =>
      [label, names, compareHours, found?.tips, ...warnings].filter(Boolean).join(' '),
    ),
  ).toEqual(['去程 许,周 未提前', '林 非最低价 低价 未提前', '返程 未提前']);
});

it.each([
  ['a one-way flight', [check(true, true)], ['0: 非最低价 未提前']],
  ['the return flight only', [check(true, false, true)], ['1:返程 非最低价 未提前']],
  ['both flights', [check(true, true, true)], ['0:去程 非最低价 未提前', '1:返程 非最低价 未提前']],
  ['the second passenger only', [check(false, false), check(true, true)], ['0: 非最低价 未提前']],
  ['no passenger if nothing is violated', [check(false, true)], []],
])('lists the policy violations of %s', (_name, checks, expected) => {
  const texts = overrunDetails(checks, []).map(
    ({ index, label, compareHours, warnings }) =>
      `${index}:${label} ${[compareHours, ...warnings].join(' ')}`,
  );
  expect(texts).toEqual(expected);
});
