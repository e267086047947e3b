/*
 * Checks the texts of `flightRules` for single rules, for absent values and for several rules at
 * once. Only the texts are compared, not the rule names.
 */
import type { FlightPolicyConfig } from '../records';
import { flightRules } from './flight-rules';

const weekday = [
  { startTime: '07:00', endTime: '12:00' },
  { startTime: '14:00', endTime: '22:00' },
];

// An absent list of weekday times leaves out that part, whereas an empty one keeps "(周一至周五);"
// without times. The last case gives the discount before the advance days, yet expects the
// reverse, since the order comes from the table in `flightRules`.
it.each<[string, FlightPolicyConfig, string[]]>([
  ['none for rules that are switched off', { preDays: 3, discountLimit: 8 }, []],
  [
    'departure times for weekdays only',
    {
      departureTimeLimitEnabled: true,
      limitedDepartureTimeInWeekday: weekday,
      limitedDepartureTimeInWeekend: [],
    },
    ['仅可预订 07:00-12:00/14:00-22:00(周一至周五); 时段内的航班'],
  ],
  [
    'departure times for weekends and an empty list for weekdays',
    {
      departureTimeLimitEnabled: true,
      limitedDepartureTimeInWeekday: [],
      limitedDepartureTimeInWeekend: [{ startTime: '09:00', endTime: '20:00' }],
    },
    ['仅可预订 (周一至周五); 09:00-20:00(周六周日) 时段内的航班'],
  ],
  [
    'numbers that the gateway has left out',
    { preDaysEnabled: true, compareHoursEnabled: true, discountLimitEnabled: true },
    ['需提前0天预订', '需选择前后0小时最低价预订', '国内机票不能超过0折'],
  ],
  [
    'several rules in the order of the policy page',
    { discountLimitEnabled: true, discountLimit: 8, preDaysEnabled: true, preDays: 3 },
    ['需提前3天预订', '国内机票不能超过8折'],
  ],
])('the text of the flight policy: %s', (_name, policy, texts) => {
  expect(flightRules(policy).map(rule => rule.text)).toEqual(texts);
});
