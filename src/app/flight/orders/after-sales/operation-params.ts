import type { OrderOperation } from '@app/core/constants';
import type {
  FlightOperationParams,
  FlightOrderDetail,
  FlightOrderPassenger,
} from '../../shared/order-records';
import { eligibleTickets } from './selection';

/**
 * Returns the ids of the tickets that these passengers can still refund or change on these routes, separated
 * by commas.
 */
export const getTicketIds = (
  passengers: readonly FlightOrderPassenger[],
  routeIndexs: readonly number[],
  operation: OrderOperation,
): string =>
  passengers
    .flatMap(passenger => eligibleTickets(passenger, routeIndexs, operation))
    .map(ticket => ticket.feeInfo.ticketId)
    .join(',');

/** Returns the user's selection for the next page of a refund or change. */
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
