import type { OrderOperation } from '@app/core/constants';
import type {
  FlightOperationParams,
  FlightOrderDetail,
  FlightOrderPassenger,
} from '../../shared/order-records';

/** The tickets of these passengers on the routes with these places in the order, separated by commas. */
export const getTicketIds = (
  passengers: readonly FlightOrderPassenger[],
  routeIndexs: readonly number[],
): string =>
  passengers
    .flatMap(({ flightOrderTicketBos }) =>
      flightOrderTicketBos.filter((_, index) => routeIndexs.includes(index)),
    )
    .map(ticket => ticket.feeInfo.ticketId)
    .join(',');

/** The selection with which a refund or a change goes on. */
export function prepareOperationParams(
  operation: OrderOperation,
  order: FlightOrderDetail,
  routeIndexs: number[],
  passengers: FlightOrderPassenger[] = [],
  reason = '',
): FlightOperationParams {
  return {
    operation,
    order,
    routes: routeIndexs.map(index => order.routes[index]),
    passengers,
    reason,
    ticketIds: getTicketIds(passengers, routeIndexs),
    routeIndexs,
  };
}
