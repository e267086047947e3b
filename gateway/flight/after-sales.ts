/*
 * Handles refunds, changes and online check-in for tickets of existing flight orders. The refund
 * and change handlers load the order, let `ticketsOf` resolve the ticket ids to passenger, ticket
 * and leg, and refuse what the fare rules exclude. Only then do they pass the request to
 * `applyReturn` or `applyChange`, so a refused request leaves the order as it was. The price query
 * and the change itself both use `balanceOf`, which lets the change detect that the amount the
 * user saw is out of date.
 */
import type {
  FlightChangeApplyRequest,
  FlightChangeBalance,
  FlightChangeBalanceQuery,
  FlightReturnApplyRequest,
  RefundModeInfo,
} from '../../src/app/flight/shared/order-records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { applyForCheckIn, checkInStatusOf } from './check-in.ts';
import { flightOrderOf, seatsOf } from './orders.ts';
import type { FlightOrder } from './orders.ts';
import {
  asChange,
  changeBalance,
  feeShares,
  flightParts,
  legOf,
  newTicket,
  returnFeeOf,
  ticketFeeOf,
} from './product.ts';
import type { FareType, StoredPassenger, StoredTicket, Leg } from './product.ts';
import { findOffer, takeSeats } from './flights.ts';
import type { Offer } from './flights.ts';
import { reviewTime } from '../orders/stages.ts';
import { applyChange, applyReturn } from '../orders/orders.ts';

interface Held {
  passenger: StoredPassenger;
  ticket: StoredTicket;
  leg: Leg;
}

/** The tickets of a refund or change request; their ids are separated by commas. */
function ticketsOf({ product }: FlightOrder, ticketIds: string): Held[] {
  // Tickets and legs are parallel lists: a passenger's ticket at index 1 is for the order's second
  // leg.
  const all = product.passengers.flatMap(passenger =>
    passenger.flightOrderTicketBos.map((ticket, index) => ({ passenger, ticket, leg: product.legs[index] })),
  );
  // The result keeps the order of the ids. One unknown id refuses the whole request.
  return ticketIds.split(',').map(id => {
    const held = all.find(({ ticket }) => ticket.feeInfo.ticketId === id);
    if (!held) throw new Refusal(2206, '客票不存在');
    return held;
  });
}

function returnApply(call: Call<FlightReturnApplyRequest>): void {
  requireFields(call.body, 'orderId', 'ticketIds');
  const order = flightOrderOf(call, call.body.orderId);
  const held = ticketsOf(order, call.body.ticketIds);
  // A refund fee share of 1 or more counts as not refundable. One such ticket blocks the whole
  // request.
  if (held.some(({ leg }) => feeShares(leg).refund >= 1)) throw new Refusal(2208, '所选客票不可退票');
  applyReturn(
    call,
    order.id,
    held.map(({ ticket }) => ticket.feeInfo.ticketId),
  );
  // The fees are written only after `applyReturn` has succeeded. If it throws, the tickets keep
  // their old values.
  for (const { ticket, leg } of held) {
    ticket.feeInfo.returnTicketFee = returnFeeOf(ticket, leg);
  }
}

/**
 * The price of changing a ticket to the new flight, or null if its cabin isn't sold to this type of
 * passenger.
 */
function balanceOf(order: FlightOrder, { passenger, ticket, leg }: Held, offer: Offer) {
  const type = passenger.passengerType as FareType;
  let fare: number;
  // Any error from `ticketFeeOf` is taken to mean that the cabin has no fare for this type of
  // passenger.
  try {
    fare = ticketFeeOf(offer, type);
  } catch {
    return null;
  }
  return changeBalance(ticket, leg, fare, order.travelType === 'OnBusiness');
}

const freeChange: FlightChangeBalance = { ticketFee: 0, changeTicketFee: 0, serviceFee: 0 };

function calculateChangeBalance(call: Call<FlightChangeBalanceQuery>): FlightChangeBalance | null {
  requireFields(call.body, 'orderId', 'ticketId', 'segment');
  const order = flightOrderOf(call, call.body.orderId);
  // The query prices a single ticket, so only the first result is used.
  const [held] = ticketsOf(order, call.body.ticketId);
  return balanceOf(order, held, findOffer(call.serverState, call.body.segment));
}

function changeApply(call: Call<FlightChangeApplyRequest>): string {
  const { serverState, body } = call;
  requireFields(body, 'orderId', 'ticketIds', 'segment');
  const order = flightOrderOf(call, body.orderId);
  const held = ticketsOf(order, body.ticketIds);
  // The legs are compared as objects. This works because `ticketsOf` takes them straight from
  // `product.legs`, so two tickets for the same leg share one object.
  if (new Set(held.map(({ leg }) => leg)).size > 1) throw new Refusal(2209, '每次只能改签一个航段');
  if (held.some(({ leg }) => feeShares(leg).change >= 1)) throw new Refusal(2209, '所选客票不可改签');
  const offer = findOffer(serverState, body.segment);
  // The change fees that the app showed to the user, by passenger type. If the app leaves one out
  // although the new cabin has a fare for that type, the comparison below refuses the change.
  const shown: Record<string, number | undefined> = {
    Adult: body.changeTicketFee,
    Child: body.childChangeTicketFee,
    Infant: body.infantChangeTicketFee,
  };
  const codes = (body.insurances ?? []).map(insurance => insurance.insuranceProductCode);
  const passengers = held.map((one): StoredPassenger => {
    const balance = balanceOf(order, one, offer);
    // If the app showed a fee of 100 and it is now 120, the user has to confirm again. Without a
    // balance there is no fee to compare.
    if (balance && balance.changeTicketFee !== shown[one.passenger.passengerType]) {
      throw new Refusal(2210, '改签手续费已变化，请重新确认');
    }
    const type = one.passenger.passengerType as FareType;
    // If the cabin isn't sold to the passenger, customer service finds a seat, and the change is free.
    const ticket = balance
      ? asChange(newTicket(offer, type, balance.serviceFee, codes), balance)
      : asChange({ ...newTicket(offer, 'Adult', 0, codes), worth: one.ticket.worth }, freeChange);
    // The new ticket keeps the insurance that was paid with the old one.
    const insurance = one.ticket.insurance?.length ? one.ticket.insurance : ticket.insurance;
    // The new order has one leg, so each passenger gets exactly one ticket, which keeps tickets
    // and legs aligned by index. The passenger is copied, so the old order keeps its own tickets.
    return { ...one.passenger, flightOrderTicketBos: [{ ...ticket, insurance }] };
  });
  // This must come before `applyChange`, which would otherwise alter the old order for a flight
  // without enough seats.
  if (offer.bunk.remainNum < seatsOf(passengers)) throw new Refusal(8, '该舱位剩余座位不足，请重新选择');
  const { contactInfo, customizeData } = order.product;
  const parts = flightParts({ legs: [legOf(offer)], passengers, contactInfo, customizeData });
  const now = Date.now();
  const changed = applyChange(
    call,
    order.id,
    held.map(({ ticket }) => ticket.feeInfo.ticketId),
    {
      ...parts,
      employeeId: order.employeeId,
      travelType: order.travelType,
      payMode: order.payMode,
      sheets: [],
      // The organisation pays the price difference at once, without a payment page.
      ...(order.payMode === 'CorpCredit'
        ? { stage: 'Issuing' as const, due: now + reviewTime, paidAt: now }
        : { stage: 'UnPaid' as const }),
    },
  );
  // Seats are taken only once the change is recorded, so an error in `applyChange` uses up none.
  takeSeats(serverState, parts.product.legs[0].seats, seatsOf(passengers));
  return changed.id;
}

const base = '/front/v1/flight/';

export const flightAfterSalesArea: Area = {
  signedIn: {
    // The user can choose where the money goes only if they paid personally. For other orders the
    // list is empty.
    [`${base}getRefundModeInfoForOrder`]: (call): RefundModeInfo => ({
      refundableModes:
        flightOrderOf(call, call.query['orderId']).payMode === 'Personally'
          ? ['RefundToPreDepositAccount', 'RefundByBackTrack']
          : [],
    }),
    [`${base}returnApply`]: returnApply,
    [`${base}calculateChangeBalance`]: calculateChangeBalance,
    [`${base}changeApply`]: changeApply,
    [`${base}getNetCheckInStatus`]: call => checkInStatusOf(flightOrderOf(call, call.query['orderId'])),
    [`${base}netCheckInApply`]: call => applyForCheckIn(flightOrderOf(call, call.body.orderId), call),
  },
};
