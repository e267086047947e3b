import type { AfterSalesTerms } from '@app/booking/after-sales-terms';
import { dateText } from '@app/shared/format/dates/day-text';
import type {
  IntFlightOrderDetail,
  IntFlightOrderPolicy,
  IntFlightOrderRoute,
  IntFlightOrderSegment,
} from '../../order-records';
import { isOutOfOrder } from './after-sales-rules';

const chosenOf = ({ segments }: IntFlightOrderRoute): IntFlightOrderSegment[] =>
  (segments ?? []).filter(({ isSelected }) => isSelected);

/** Text for a trip, such as "上海-伦敦 12月30日 08:00". */
function tripText(segments: readonly IntFlightOrderSegment[]): string {
  const { departure } = segments[0];
  const { cityName } = segments.at(-1)!.arrival;
  return `${departure.cityName}-${cityName} ${dateText(departure.dateTime, 'MM月DD日 HH:mm')}`;
}

/**
 * Text for the refund fee. For international tickets the gateway sends no amount, only the airline's rules.
 */
function refundFeeText(isVoluntary: boolean, policy?: IntFlightOrderPolicy): string {
  if (!isVoluntary) return '以航空公司审核结果为准';
  return policy?.returnPolicyDesc?.trim() || '按航空公司退改规则收取';
}

/** The text that the user confirms before a refund request is sent. */
export const refundTerms = (
  names: readonly string[],
  routes: readonly IntFlightOrderRoute[],
  isVoluntary: boolean,
  order?: Pick<IntFlightOrderDetail, 'policy'> | null,
): AfterSalesTerms => ({
  about: [
    names.join('、'),
    ...routes.flatMap((route, index) => {
      const segments = chosenOf(route);
      return segments.length ? `第${index + 1}程 ${tripText(segments)}` : [];
    }),
  ],
  costs: [{ name: '退票费', text: refundFeeText(isVoluntary, order?.policy) }],
});

/**
 * The text that the user confirms before a change request. It contains no price, because customer service
 * chooses the new flights later.
 */
export const changeTerms = (
  names: readonly string[],
  routes: readonly IntFlightOrderRoute[],
): AfterSalesTerms => ({
  about: [
    names.join('、'),
    ...routes
      .flatMap(chosenOf)
      .map(segment => `${tripText([segment])} 改至 ${dateText(segment.changeDate, 'MM月DD日')}`),
    ...(isOutOfOrder(routes) ? ['返程的出发日期早于去程'] : []),
  ],
  costs: [],
});
