import type { AfterSalesCost, AfterSalesTerms } from '@app/booking/after-sales-terms';
import { OrderOperation, PayMode, RefundMode } from '@app/core/constants';
import { includesId } from '@app/core/navigation/same-id';
import { dateText } from '@app/shared/format/dates/day-text';
import { sumOfYuan, yuanText } from '@app/shared/format/money';
import { nameAmong } from '@app/shared/format/names/namesakes';
import type {
  FlightOperationParams,
  FlightOrderDetail,
  FlightOrderRoute,
  FlightReturnApplyRequest,
  RefundModeInfo,
} from '../../shared/order-records';
import { ruleOf } from './selection';

/** Whether the money can be refunded in several ways: only if the traveller has paid it. */
export const hasRefundMode = ({ order }: Pick<FlightOperationParams, 'order'>): boolean =>
  order.payMode === PayMode.Personally;

/**
 * Returns the refund request, without the fields that have no value: the gateway would take an empty field
 * for the user's choice.
 */
export function refundRequest(
  params: FlightOperationParams,
  modes?: RefundModeInfo | null,
): FlightReturnApplyRequest {
  const { order, reason, ticketIds } = params;
  const offered = modes?.refundableModes ?? [];
  const refundMode = offered.includes(RefundMode.RefundByBackTrack)
    ? RefundMode.RefundByBackTrack
    : offered[0];
  return {
    orderId: order.id,
    ...(reason && { returnReason: reason }),
    ticketIds,
    ...(hasRefundMode(params) && {
      ...(refundMode && { refundMode }),
      withdrawFromPreDepositAccount: false,
    }),
  };
}

/**
 * Returns the refund fee of these tickets in yuan, or `undefined` if it is unknown: before a refund, the
 * order may hold no fee, or 0. The ticket ids are separated by commas.
 */
export function refundFee(
  { passengers }: Pick<FlightOrderDetail, 'passengers'>,
  ticketIds: string,
): number | undefined {
  const fees = passengers
    .flatMap(passenger => passenger.flightOrderTicketBos)
    .filter(ticket => includesId(ticketIds.split(','), ticket.feeInfo.ticketId))
    .map(ticket => ticket.feeInfo.returnTicketFee);
  return fees.every(fee => Number(fee)) ? sumOfYuan(...fees) : undefined;
}

/**
 * Returns the passengers, trips and costs that the user has to confirm before a refund. The costs come from
 * `order`, which may be newer than the user's selection.
 */
export function refundTerms(
  { passengers, routes, routeIndexs, ticketIds }: FlightOperationParams,
  order: FlightOrderDetail,
): AfterSalesTerms {
  const isPartly = routes.length < order.routes.length;
  return {
    about: [
      passengers.map(passenger => nameAmong(passenger, order.passengers)).join('、'),
      ...routes.map((route, index) =>
        tripLine(
          route,
          order.routes.length > 1 ? `${isPartly ? '仅退' : ''}${tripWords[routeIndexs[index]]} ` : '',
        ),
      ),
    ],
    costs: refundCosts(refundFee(order, ticketIds), ticketIds.split(',').length, routes, routeIndexs),
  };
}

const tripWords = ['去程', '返程'];

/** Returns the refund fee as text, or the fare rules if the fee is unknown. */
function refundCosts(
  fee: number | undefined,
  ticketCount: number,
  routes: readonly FlightOrderRoute[],
  routeIndexs: readonly number[],
): AfterSalesCost[] {
  if (fee !== undefined) {
    return [{ name: ticketCount > 1 ? `${ticketCount}张客票退票费合计` : '退票费', text: yuanText(fee) }];
  }
  const rules = routes.map(
    route => ruleOf(route, OrderOperation.returnOrder)?.trim() || '按航空公司规定执行',
  );
  if (new Set(rules).size === 1) return [{ name: '退票费', text: rules[0] }];
  return rules.map((text, index) => ({ name: `${tripWords[routeIndexs[index]]}退票费`, text }));
}

/** Returns a text such as "仅退返程 上海-北京 12月30日 08:00". */
function tripLine({ segments: [flight] }: FlightOrderRoute, way: string): string {
  const time = dateText(flight.departureDateTime, 'MM月DD日 HH:mm');
  return `${way}${flight.departureCityName}-${flight.arrivalCityName} ${time}`;
}
