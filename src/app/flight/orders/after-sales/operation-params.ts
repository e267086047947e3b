import type { OrderOperation } from '@app/core/constants';
import type {
  FlightOperationParams,
  FlightOrderDetail,
  FlightOrderPassenger,
} from '../../shared/order-records';
import { eligibleTickets } from './selection';

/**
 * The ids of the tickets to refund or change, separated by commas: those of these passengers on these routes
 * that are still eligible.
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

/** The selection that the next page of a refund or change gets. */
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
