import type { OrderOperation } from '@app/core/constants';
import type {
  FlightOperationParams,
  FlightOrderDetail,
  FlightOrderPassenger,
} from '../../shared/order-records';
import { eligibleTickets } from './selection';

/** What is applied for: the open tickets of these passengers on the routes with these places, separated by commas. */
export const getTicketIds = (
  passengers: readonly FlightOrderPassenger[],
  routeIndexs: readonly number[],
  operation: OrderOperation,
): string =>
  passengers
    .flatMap(passenger => eligibleTickets(passenger, routeIndexs, operation))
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
    ticketIds: getTicketIds(passengers, routeIndexs, operation),
    routeIndexs,
  };
}
