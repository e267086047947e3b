import { isOrderInPhase } from '@app/core/constants/order-states';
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

/**
 * Returns the notice about the check of the passengers' official cards (公务卡): "waiting" until the order can
 * be paid, "refused" if the check has failed.
 */
export function identityCheckOf({
  status,
  paymentStatus,
  verifyStatus,
}: Pick<FlightOrderDetail, 'status' | 'paymentStatus' | 'verifyStatus'>): 'waiting' | 'refused' | undefined {
  if (verifyStatus === 'Failure' && paymentStatus === 'UnPaid') return 'refused';
  const canComeThrough = !isOrderInPhase('Flight', status, 'unpaid', 'failed', 'over');
  return verifyStatus === 'WaitVerify' && canComeThrough ? 'waiting' : undefined;
}

const ticketsOf = (order: FlightOrderDetail): FlightOrderTicket[] =>
  order.passengers.flatMap(passenger => passenger.flightOrderTicketBos);

/** Returns which actions the user may take with the order now. */
export function allowedActionsOf(
  order: FlightOrderDetail,
  restPayTime: number,
  checkIn?: NetCheckInStatusResult | null,
): OrderFlags {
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
