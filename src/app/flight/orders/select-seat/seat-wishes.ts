import { FlightFeeDetailUtils } from '@app/shared/format/flight/flight-fee-detail-utils';
import type {
  NetCheckInApplyRequest,
  NetCheckInTripStatus,
  TicketNetCheckInStatus,
} from '../../shared/order-records';

export const seatWishes = ['靠窗', '靠过道', '靠安全出口', '尽量前排', '尽量后排'] as const;
export const firstWishes: readonly string[] = ['靠过道'];
/** If passengers want to sit together, their seat request contains this text before the seat preferences. */
const sideBySide = '坐在一起';

type Trip = NetCheckInTripStatus | null | undefined;
type Ticket = TicketNetCheckInStatus;

/** The check-in of all passengers. A missing status means that no check-in was requested. */
export const ticketsOf = (trip: Trip): Ticket[] =>
  (trip?.ticketNetCheckInStatus ?? []).map(ticket => ({
    ...ticket,
    netCheckInStatus: ticket.netCheckInStatus || 'NotApply',
  }));
export const canRequestCheckIn = (trip: Trip): boolean => FlightFeeDetailUtils.checkCanHelpCheckIn(trip);
export const ticketsToCheckIn = (trip: Trip): Ticket[] =>
  canRequestCheckIn(trip) ? ticketsOf(trip).filter(ticket => ticket.canApplyNetCheckIn) : [];

/** Returns why no passenger can be checked in for this trip, or an empty text. */
export function validatedMessage(trip: Trip): string {
  if (!trip) return '';
  if (!trip.airlineOk) return '该航线暂不支持网上值机，请前往机场柜台办理';
  if (!trip.orderOk) return '您的订单状态暂不支持申请值机，请谅解';
  if (!trip.timeOk) return '该时段无法网上值机，请前往机场柜台办理';
  return trip.passengerOk ? '' : '没有可值机的乘客';
}

/**
 * Whether the user can choose between seats side by side and separate seats. False for a single passenger, or
 * if the seat request of any passenger is final.
 */
export function canSelectType(going: Trip, back: Trip): boolean {
  const isRequestFinal = ({ netCheckInStatus, canApplyNetCheckIn }: Ticket) =>
    netCheckInStatus !== 'NotApply' && !canApplyNetCheckIn;
  // If the gateway has sent no tickets for the outbound flight, those for the return flight are counted.
  const people = ticketsOf(ticketsOf(going).length ? going : back);
  return people.length !== 1 && ![...ticketsOf(going), ...ticketsOf(back)].some(isRequestFinal);
}

/**
 * Returns the names and the seat preferences of the passengers if all of them have requested to sit together.
 * Otherwise, returns `undefined`.
 */
export function groupOf(trip: Trip): { names: string; wishes: string } | undefined {
  const tickets = ticketsOf(trip);
  const isOfGroup = ({ netCheckInStatus, seatRequirements }: Ticket) =>
    netCheckInStatus === 'Applied' && !!seatRequirements?.includes(sideBySide);
  if (!tickets.length || !tickets.every(isOfGroup)) return undefined;
  const wishes = tickets.at(-1)?.seatRequirements ?? '';
  return {
    names: tickets.map(ticket => ticket.passengerName).join('、'),
    wishes: wishes.replace(new RegExp(`${sideBySide},?`), ''),
  };
}

/**
 * Whether the user can choose the seats for the outbound and the return flight at once. For this, each
 * passenger must have the same check-in status on both flights.
 */
export function checkCombineTrip(going: Trip, back: Trip): boolean {
  if (canRequestCheckIn(going) !== canRequestCheckIn(back)) return false;
  return ticketsOf(going).every(ticket => {
    const other = ticketsOf(back).find(({ passengerId }) => passengerId === ticket.passengerId);
    return (
      !other ||
      (other.netCheckInStatus === ticket.netCheckInStatus &&
        !!other.canApplyNetCheckIn === !!ticket.canApplyNetCheckIn)
    );
  });
}

export interface SeatChoice {
  /** The shared seat preferences if all passengers want to sit together. Otherwise, `byTicket` counts. */
  common?: readonly string[];
  byTicket: Readonly<Record<string, readonly string[]>>;
  /** Whether the seat preferences for the outbound trip also count for the return trip. */
  isForBoth: boolean;
}

/** Builds the request for online check-in, which says where each passenger would like to sit. */
export function seatRequest(
  going: Trip,
  back: Trip,
  { common, byTicket, isForBoth }: SeatChoice,
): Pick<NetCheckInApplyRequest, 'ticketRequirements'> & { names: string[] } {
  const keyOf = (ticket: Ticket): string =>
    (isForBoth && ticketsOf(going).find(({ passengerId }) => passengerId === ticket.passengerId)?.ticketId) ||
    ticket.ticketId;
  const chosen = [...ticketsToCheckIn(going), ...ticketsToCheckIn(back)]
    .map(ticket => ({ ticket, wishes: common ?? byTicket[keyOf(ticket)] ?? firstWishes }))
    .filter(({ wishes }) => wishes.length);
  // A passenger with two tickets, outbound and return, is named only once. The map's keys are the passengers'
  // ids, since two passengers may have the same name.
  const names = new Map(chosen.map(({ ticket }) => [ticket.passengerId, ticket.passengerName]));
  return {
    ticketRequirements: chosen.map(({ ticket, wishes }) => ({
      requirements: common ? [sideBySide, ...wishes] : [...wishes],
      ticketId: ticket.ticketId,
    })),
    names: [...names.values()],
  };
}
