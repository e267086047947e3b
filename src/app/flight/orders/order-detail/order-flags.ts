/*
 * Derives two views of a flight order without changing it: the actions open to the user, and the
 * insurance products bought with it. Both flatten the tickets of all passengers into one list
 * first, so a single ticket is enough to allow a return or a change for the whole order.
 */
import { FlightFeeDetailUtils } from '@app/shared/format/flight/flight-fee-detail-utils';
import type {
  FlightOrderDetail,
  FlightOrderTicket,
  NetCheckInStatusResult,
} from '../../shared/order-records';

export interface OrderFlags {
  canBeCanceled: boolean;
  canBePaid: boolean;
  canBeReturned: boolean;
  canBeChanged: boolean;
  canNetCheckIn: boolean;
}

const ticketsOf = (order: FlightOrderDetail): FlightOrderTicket[] =>
  order.passengers.flatMap(passenger => passenger.flightOrderTicketBos);

/** What the user may do with an order now. */
export function flagsOf(
  order: FlightOrderDetail,
  restPayTime: number,
  checkIn?: NetCheckInStatusResult | null,
): OrderFlags {
  // Permission to pay isn't enough: a restPayTime of 0 turns canBePaid off, while Infinity, for no
  // known deadline, leaves it on.
  const { canBeCanceled, canBePaid } = order.flightOrderOperation;
  const tickets = ticketsOf(order);
  return {
    canBeCanceled: !!canBeCanceled,
    canBePaid: !!canBePaid && restPayTime > 0,
    canBeReturned: tickets.some(ticket => ticket.ticketOperation?.canBeReturned),
    canBeChanged: tickets.some(ticket => ticket.ticketOperation?.canBeChanged),
    canNetCheckIn: [checkIn?.goingTripNetCheckInStatus, checkIn?.returnTripNetCheckInStatus].some(trip =>
      FlightFeeDetailUtils.checkCanHelpCheckIn(trip),
    ),
  };
}

export interface PurchasedProduct {
  code: string;
  unitPrice: number;
  /** Policies over all tickets. */
  count: number;
}

export function purchasedProducts(order: FlightOrderDetail): PurchasedProduct[] {
  const products = new Map<string, PurchasedProduct>();
  for (const insurance of ticketsOf(order).flatMap(ticket => ticket.insurance ?? [])) {
    const { insuranceProductCode: code, unitPrice, insuranceCount = 1 } = insurance;
    // Adds up per product code, and a missing insuranceCount counts as 1. Two tickets with the
    // same code, one with a count of 2 and one without a count, give 3. The unit price is that of
    // the last ticket read.
    const count = (products.get(code)?.count ?? 0) + insuranceCount;
    products.set(code, { code, unitPrice, count });
  }
  return [...products.values()];
}
