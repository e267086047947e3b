import { OrderOperation } from '@app/core/constants';
import { includesId } from '@app/core/navigation/same-id';
import type {
  FlightOrderDetail,
  FlightOrderPassenger,
  FlightOrderRoute,
  FlightOrderTicket,
} from '../../shared/order-records';

/** The fare rule about refunding or changing a trip. */
export function ruleOf({ segments }: FlightOrderRoute, operation: OrderOperation): string | undefined {
  const { returnPolicy, changePolicy } = segments[0].bunkPolicy ?? {};
  return operation === OrderOperation.returnOrder ? returnPolicy : changePolicy;
}

function isTicketEligible({ ticketOperation }: FlightOrderTicket, operation: OrderOperation): boolean {
  return !!(operation === OrderOperation.returnOrder
    ? ticketOperation?.canBeReturned
    : ticketOperation?.canBeChanged);
}

/** The passenger's tickets on these routes that can still be refunded or changed. */
export const eligibleTickets = (
  { flightOrderTicketBos }: Pick<FlightOrderPassenger, 'flightOrderTicketBos'>,
  routeIndexs: readonly number[],
  operation: OrderOperation,
): FlightOrderTicket[] =>
  routeIndexs.map(index => flightOrderTicketBos[index]).filter(ticket => isTicketEligible(ticket, operation));

/**
 * Whether all these tickets can still be refunded or changed. `ticketIds` are separated by commas. While customer
 * service is working on the order, none can, whatever the tickets say.
 */
export function areTicketsEligible(
  { passengers, modifyStatus }: Pick<FlightOrderDetail, 'passengers' | 'modifyStatus'>,
  ticketIds: string,
  operation: OrderOperation,
): boolean {
  const eligibleIds = passengers
    .flatMap(passenger => passenger.flightOrderTicketBos)
    .filter(ticket => isTicketEligible(ticket, operation))
    .map(ticket => ticket.feeInfo.ticketId);
  return modifyStatus !== 'WaitReview' && ticketIds.split(',').every(id => includesId(eligibleIds, id));
}

/** The indexes of the routes on which a ticket can be refunded or changed. */
export const eligibleRouteIndexes = (
  { routes, passengers }: Pick<FlightOrderDetail, 'routes' | 'passengers'>,
  operation: OrderOperation,
): number[] =>
  [...routes.keys()].filter(index =>
    passengers.some(passenger => eligibleTickets(passenger, [index], operation).length),
  );

/**
 * Returns the chosen routes after a tap on the route `index`. The tap selects this route, or deselects it if
 * it was chosen.
 */
export function toggleRoute(chosen: readonly number[], index: number, canMultiSelect: boolean): number[] {
  if (chosen.includes(index)) return chosen.filter(one => one !== index);
  return canMultiSelect ? [...chosen, index].sort() : [index];
}
