/*
 * Handles check-in for issued flight orders, with all of its state kept on the stored tickets
 * themselves. An application marks a ticket `Applied` and notes the time; no timer runs, so the
 * decision is made by the next call of `settleCheckIns` after the wait. Reading the status settles
 * first, and applying goes through that same status, so an overdue request is decided before a new
 * one is judged. Boarding passes are added only to tickets that are already settled as successful,
 * so settling has to come before printing.
 */
import type {
  NetCheckInApplyRequest,
  NetCheckInStatusResult,
  NetCheckInTripStatus,
  TicketNetCheckInStatus,
} from '../../src/app/flight/shared/order-records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Call } from '../area.ts';
import { hoursTo } from './product.ts';
import type { FlightProduct, StoredPassenger, Leg } from './product.ts';
import { isWaiting } from '../orders/stages.ts';
import type { Order } from '../orders/orders.ts';
import { pseudoRandom } from '../pseudo-random.ts';

/**
 * In milliseconds, as it is compared with `Date.now()`. A request sent at 10:00:00 stays `Applied`
 * until a settling call at 10:00:30 or later.
 */
const answerTime = 30_000;

/**
 * Accepts or refuses check-in requests, some seconds after they were sent. Seats by the emergency exits are
 * always taken.
 */
export function settleCheckIns({ passengers, legs }: FlightProduct): void {
  for (const { passengerName, flightOrderTicketBos } of passengers) {
    flightOrderTicketBos.forEach((ticket, index) => {
      const { netCheckInStatus, appliedAt = 0, wishes = [] } = ticket;
      // This `return` skips one ticket, not the loop. A ticket without `appliedAt` counts as sent
      // at time 0 and is settled at once.
      if (netCheckInStatus !== 'Applied' || Date.now() - appliedAt < answerTime) return;
      // Tested before the window wish, so a request with both wishes fails.
      if (wishes.includes('靠安全出口')) {
        Object.assign(ticket, { netCheckInStatus: 'Failed', failedReason: '安全出口座位已满' });
        return;
      }
      const letter = wishes.includes('靠窗') ? 'A' : 'C';
      // Tickets stand in the order of the legs, so `index` finds the flight of the ticket. A
      // remainder of 0 to 19 gives rows 31 to 50; 7 with a window wish becomes seat 38A.
      const row = 31 + (pseudoRandom(passengerName, legs[index].segment.flightNo) % 20);
      Object.assign(ticket, { netCheckInStatus: 'Success', seatNo: `${row}${letter}` });
    });
  }
}

/** Adds a boarding pass to the ticket of every checked-in passenger. */
export function printBoardingPasses({ passengers, legs }: FlightProduct, origin: string): void {
  for (const { passengerName, flightOrderTicketBos } of passengers) {
    flightOrderTicketBos.forEach((ticket, index) => {
      if (ticket.netCheckInStatus !== 'Success') return;
      const name = `登机牌 ${passengerName} ${legs[index].segment.flightNo} ${ticket.seatNo}`;
      ticket.boardingCardFilePath = `${origin}/manual/${encodeURIComponent(name)}.pdf`;
    });
  }
}

function tripStatus(order: Order<FlightProduct>, leg: Leg, index: number): NetCheckInTripStatus {
  const hours = hoursTo(leg);
  const orderOk = order.stage === 'Issued' && !isWaiting(order);
  // Passengers of the airline HO can only check in at the airport.
  const airlineOk = leg.segment.airline !== 'HO';
  // Both limits are included. At 1.5 hours `timeOk` is false while `departureTimeOk` is still
  // true, so the two flags tell "too late to apply" from "already departed".
  const timeOk = hours <= 48 && hours >= 2;
  const entry = (passenger: StoredPassenger, row: number): TicketNetCheckInStatus => {
    const ticket = passenger.flightOrderTicketBos[index];
    // The state of a ticket is kept in the order's units, joined by ticket id. Without a matching
    // unit the passenger can't apply.
    const unit = order.units.find(one => one.id === ticket.feeInfo.ticketId);
    const { netCheckInStatus = 'NotApply' } = ticket;
    return {
      passengerId: `${order.id}-${row}`,
      passengerName: passenger.passengerName,
      ticketId: ticket.feeInfo.ticketId,
      netCheckInStatus,
      canApplyNetCheckIn:
        orderOk &&
        airlineOk &&
        timeOk &&
        unit?.state === 'Booked' &&
        ['NotApply', 'Failed'].includes(netCheckInStatus),
      seatNo: ticket.seatNo,
      netCheckInFailedReason: ticket.failedReason,
      seatRequirements: ticket.wishes?.join(','),
    };
  };
  // Infants are dropped before the numbering, so `row` counts only the listed passengers. As their
  // tickets are missing here, `applyForCheckIn` refuses them.
  const tickets = order.product.passengers
    .filter(({ passengerType }) => passengerType !== 'Infant')
    .map(entry);
  return {
    airlineOk,
    orderOk,
    timeOk,
    departureTimeOk: hours > 0,
    passengerOk: tickets.some(ticket => ticket.canApplyNetCheckIn),
    ticketNetCheckInStatus: tickets,
  };
}

export function checkInStatusOf(order: Order<FlightProduct>): NetCheckInStatusResult {
  settleCheckIns(order.product);
  // An order with one leg gives `null` for the return trip.
  const [goingTripNetCheckInStatus, returnTripNetCheckInStatus = null] = order.product.legs.map(
    (leg, index) => tripStatus(order, leg, index),
  );
  return { goingTripNetCheckInStatus, returnTripNetCheckInStatus };
}

export function applyForCheckIn(order: Order<FlightProduct>, { body }: Call<NetCheckInApplyRequest>): void {
  requireFields(body, 'ticketRequirements');
  if (!body.ticketRequirements.length) throw new Refusal(98, '请指定乘机需求');
  const { goingTripNetCheckInStatus: going, returnTripNetCheckInStatus: back } = checkInStatusOf(order);
  const open = [going, back].flatMap(trip => trip?.ticketNetCheckInStatus ?? []);
  const tickets = order.product.passengers.flatMap(one => one.flightOrderTicketBos);
  // All tickets are checked before the first one is changed, so a refusal leaves the whole request
  // without effect.
  for (const { ticketId } of body.ticketRequirements) {
    if (!open.some(ticket => ticket.ticketId === ticketId && ticket.canApplyNetCheckIn)) {
      throw new Refusal(2211, '该乘机人当前不能申请值机');
    }
  }
  for (const { ticketId, requirements } of body.ticketRequirements) {
    const ticket = tickets.find(({ feeInfo }) => feeInfo.ticketId === ticketId);
    // The `!` holds because the loop above has found each id among tickets of the same order.
    // `Applied` also blocks a second application until this one is settled.
    Object.assign(ticket!, { netCheckInStatus: 'Applied', wishes: requirements, appliedAt: Date.now() });
  }
}
