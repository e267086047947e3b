import type { ApplicationTerms } from '@app/booking/application-terms';
import { PayMode, RefundMode } from '@app/core/constants';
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

/** Only money that the traveller has paid has a way back to choose. */
export const hasRefundMode = ({ order }: Pick<FlightOperationParams, 'order'>): boolean =>
  order.payMode === PayMode.Personally;

/** The application for a refund. It holds no key without a value: the gateway takes each for a wish. */
export function returnRequest(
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
 * What these tickets, with their ids separated by commas, cost to give back, in yuan. Where one doesn't name its price,
 * only the rules can tell.
 */
export function returnFee(
  { passengers }: Pick<FlightOrderDetail, 'passengers'>,
  ticketIds: string,
): number | undefined {
  const fees = passengers
    .flatMap(passenger => passenger.flightOrderTicketBos)
    .filter(ticket => includesId(ticketIds.split(','), ticket.feeInfo.ticketId))
    .map(ticket => ticket.feeInfo.returnTicketFee);
  return fees.every(fee => fee != null) ? sumOfYuan(...fees) : undefined;
}

/** What the user agrees to with a refund, by the order as it stands now. */
export function returnTerms(
  { passengers, routes, routeIndexs, ticketIds }: FlightOperationParams,
  order: FlightOrderDetail,
): ApplicationTerms {
  const fee = returnFee(order, ticketIds);
  const count = ticketIds.split(',').length;
  return {
    about: [
      passengers.map(passenger => nameAmong(passenger, order.passengers)).join('、'),
      ...routes.map((route, index) =>
        tripLine(route, order.routes.length > 1 ? (tripWords[routeIndexs[index]] ?? '') : ''),
      ),
    ],
    costs: [
      {
        name: count > 1 ? `${count}张客票退票费合计` : '退票费',
        text: fee === undefined ? '按航空公司规定执行' : yuanText(fee),
      },
    ],
  };
}

const tripWords = ['去程 ', '返程 '];

/** "返程 上海-北京 12月30日 08:00" */
function tripLine({ segments: [flight] }: FlightOrderRoute, way: string): string {
  const time = dateText(flight.departureDateTime, 'MM月DD日 HH:mm');
  return `${way}${flight.departureCityName}-${flight.arrivalCityName} ${time}`;
}
