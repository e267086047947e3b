/*
 * Turns the settings of the flight policy into short texts for the user. `flightRules` builds a
 * table of flag, name and text, and keeps the rows whose flag is on.
 */
import type { FlightPolicyConfig, TimeWindow } from '../records';

export interface FlightRule {
  name: string;
  text: string;
}

const timeRangesText = (list: readonly TimeWindow[]): string =>
  list.map(({ startTime, endTime }) => `${startTime}-${endTime}`).join('/');

function departureTimes(policy: FlightPolicyConfig): string {
  const { limitedDepartureTimeInWeekday: weekday, limitedDepartureTimeInWeekend: weekend } = policy;
  // Parts that are undefined or false are filtered out before joining, so no double spaces arise.
  // An empty weekday list is truthy and stays, unlike an empty weekend list.
  return [
    '仅可预订',
    weekday && `${timeRangesText(weekday)}(周一至周五);`,
    !!weekend?.length && `${timeRangesText(weekend)}(周六周日)`,
    '时段内的航班',
  ]
    .filter(text => !!text)
    .join(' ');
}

/** Returns the enabled rules of the flight policy as texts for the user. */
export function flightRules(policy: FlightPolicyConfig): FlightRule[] {
  // The defaults replace only undefined, so an absent `preDays` reads "需提前0天预订".
  const { preDays = 0, compareHours = 0, discountLimit = 0 } = policy;
  // All texts are built before filtering, even for disabled rules, so `departureTimes` must accept
  // absent lists.
  const table: [boolean | undefined, string, string][] = [
    [policy.preDaysEnabled, '提前预订管控', `需提前${preDays}天预订`],
    [policy.compareHoursEnabled, '航班低价管控', `需选择前后${compareHours}小时最低价预订`],
    [policy.twoCabinEnabled, '舱位管控', '只可预订经济舱'],
    [policy.discountLimitEnabled, '折扣管控', `国内机票不能超过${discountLimit}折`],
    [policy.departureTimeLimitEnabled, '起飞时间管控', departureTimes(policy)],
  ];
  return table.filter(([isOn]) => isOn).map(([, name, text]) => ({ name, text }));
}
