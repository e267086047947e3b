/*
 * Connects flight orders to the general order logic and builds what the app reads about them. The
 * registration supplies the hooks that release seats, raise fees and add up refunds, while the
 * detail is put together anew for each request from the stored product, the stage of the order and
 * the units that stand for its tickets. Tickets are matched by position and by id: the n-th ticket
 * of a passenger belongs to the n-th leg, and its `ticketId` is the id of a unit. Personal data is
 * stored in plain form and masked on the way out, so lookups can compare document numbers
 * directly. The remaining handlers find unused tickets, suggest other flights and accept
 * reimbursement requests.
 */
import type {
  FlightOrderDetail,
  FlightOrderPassenger,
  ReimbursementApplyRequest,
  UnusedFlightOrder,
  UnusedFlightOrderQuery,
} from '../../src/app/flight/shared/order-records.ts';
import { travelApprovalOf } from '../approvals.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt } from '../clock.ts';
import { printBoardingPasses, settleCheckIns } from './check-in.ts';
import { registerProduct } from '../orders/products.ts';
import { seedFlightOrders } from './order-seeds.ts';
import { refundedAmountOf, feeShares, flightSheetOf, flightStatus, hoursTo, returnFeeOf } from './product.ts';
import type { FlightProduct } from './product.ts';
import { giveBackSeats, searchFlights } from './flights.ts';
import type { Flight } from './flights.ts';
import { cipher, maskDocNo, maskMobile } from '../masks.ts';
import {
  canBeCancelled,
  canBePaid,
  insuranceStatusOf,
  isHeld,
  isReturned,
  isUnitOpen,
  isWaiting,
  paymentStatusOf,
  unitCodeOf,
} from '../orders/stages.ts';
import { amountOf, cancel, codeOf, orderOf, ordersOf } from '../orders/orders.ts';
import type { Order } from '../orders/orders.ts';
import type { ServerState } from '../server-state.ts';

export type FlightOrder = Order<FlightProduct>;

export const flightOrderOf = (call: Call<object>, id: string | undefined): FlightOrder =>
  orderOf<FlightProduct>(call, id, 'Flight');

/**
 * The type guard lets callers use the flight product without a cast.
 */
const flightOrdersOf = (call: Call<object>): FlightOrder[] =>
  ordersOf(call).filter((order): order is FlightOrder => order.bizType === 'Flight');

/** How many seats these passengers need: infants have none. */
export const seatsOf = (passengers: readonly Pick<FlightOrderPassenger, 'passengerType'>[]): number =>
  passengers.filter(passenger => passenger.passengerType !== 'Infant').length;

registerProduct<FlightProduct>({
  bizType: 'Flight',
  seeds: seedFlightOrders,
  codeOf: flightStatus,
  // Gives back the seats of the released units, leg by leg, because one passenger may give up one
  // flight and keep the other. If two adults and an infant all leave a flight, two seats return to
  // it, as the infant had none.
  released(serverState, { product: { legs, passengers } }, units) {
    const held = new Set(units.map(({ id }) => id));
    legs.forEach(({ seats }, leg) => {
      // The index of the leg also selects the ticket, so each passenger needs one ticket per leg
      // in the order of the legs.
      const holders = passengers.filter(one => held.has(one.flightOrderTicketBos[leg].feeInfo.ticketId));
      giveBackSeats(serverState, seats, seatsOf(holders));
    });
  },
  // Counts one more passed step on each leg. A leg without a count starts from 0, so the first
  // call stores 1.
  raiseFees({ product: { legs } }) {
    for (const leg of legs) leg.passedSteps = (leg.passedSteps ?? 0) + 1;
  },
  // Adds up the tickets of all passengers and legs, starting from 0, so an order without tickets
  // gives 0 and doesn't make `reduce` throw.
  refundOf: ({ product: { passengers } }) =>
    passengers
      .flatMap(passenger => passenger.flightOrderTicketBos)
      .reduce((sum, ticket) => sum + refundedAmountOf(ticket), 0),
  sheetOf: flightSheetOf,
  cancellable: ['UnPaid', 'InApproval'],
  isLockedWhileWaiting: true,
  hints: `Flights, by the last digit of their number: 6 costs more at the price check, 7 before the payment,
    8 changes its time before the payment, 9 can't be booked`,
});

/**
 * Builds the number from the order's id, so it stays the same on every read without being stored.
 * The ticket with index 2 of order 260100815 gets 781-2601008152. Shorter results are padded with
 * zeros, and of longer ones the last ten digits are kept. The index has to stay below 10, or it
 * would run into the digits of the id.
 */
const ticketNoOf = (order: FlightOrder, index: number): string =>
  `781-${(Number(order.id) * 10 + index).toString().padStart(10, '0').slice(-10)}`;

/**
 * The explicit `undefined` values matter: spread after a ticket, they overwrite a stored seat and
 * boarding pass, which missing keys would leave in place.
 */
const withoutSeat = { netCheckInStatus: 'NotApply', seatNo: undefined, boardingCardFilePath: undefined };

/**
 * Combines each stored ticket with the current state of its unit. Nothing here is written back to
 * the order, so states, fees and insurance numbers in the result are valid for this read only.
 */
function passengersOf(serverState: ServerState, order: FlightOrder): FlightOrderPassenger[] {
  const { legs, passengers } = order.product;
  const isTicketed = order.stage === 'Issued';
  // The first sheet supplies the authorisation status for all tickets of the order. Without a
  // sheet, the status is "None".
  const [sheet] = order.sheets;
  // Taking `docNo` and `mobile` out of the rest object keeps the plain values out of the spread
  // below. Their empty defaults turn a missing value into a string before it is masked.
  return passengers.map(({ docNo = '', mobile = '', ...passenger }, row) => ({
    ...passenger,
    docNo: maskDocNo(docNo),
    docNoCiphertext: cipher(docNo),
    mobile: mobile && maskMobile(mobile),
    mobileCiphertext: mobile && cipher(mobile),
    approvalStatus: travelApprovalOf(serverState, passenger.approvalNo)?.approvalStatus,
    flightOrderTicketBos: passenger.flightOrderTicketBos.map((ticket, index) => {
      // Relies on a unit for each ticket. A ticket without one would make the reads of its state
      // below fail.
      const unit = order.units.find(one => one.id === ticket.feeInfo.ticketId)!;
      const shares = feeShares(legs[index]);
      // An open unit is not enough for the buttons: the fee share must also be below 1, since a
      // share of 1 would take the whole fare.
      const isOpen = isUnitOpen(order, unit);
      // While another ticket of the order waits for its refund, this ticket can't be refunded.
      // `canBeReturned` stays true nevertheless, so the order page keeps its refund button. A tap on it shows
      // an alert that asks the user to try again later.
      const canBeReturned = isOpen && shares.refund < 1;
      // Passes this unit alone, so the insurance follows its own ticket when the other tickets of
      // the order have a different state.
      const insuranceStatus = insuranceStatusOf(order, [unit]);
      return {
        ...ticket,
        ...(!isHeld(unit) && withoutSeat),
        feeInfo: {
          ...ticket.feeInfo,
          // A refunded order lists the whole fare of each ticket, and the refund fee in a row of its own. For
          // a ticket that came from a change, the stored `ticketFee` is only the price difference, so the
          // whole fare replaces it here.
          ...(isReturned(order) && {
            ticketFee: Math.max(ticket.worth, ticket.feeInfo.ticketFee),
            serviceFee: 0,
          }),
          ...(canBeReturned && { returnTicketFee: returnFeeOf(ticket, legs[index]) }),
        },
        status: unitCodeOf(order, unit),
        ticketNo: isTicketed ? ticketNoOf(order, row * legs.length + index) : undefined,
        ticketOperation: {
          canBeReturned,
          canBeChanged: isOpen && shares.change < 1,
        },
        insurance: ticket.insurance?.map((insurance, number) => ({
          ...insurance,
          insuranceStatus,
          insuranceNumbers:
            insuranceStatus === 'Purchased' ? `P${order.id}${row}${index}${number}` : undefined,
        })),
        overrunInfo: ticket.overrunInfo && {
          ...ticket.overrunInfo,
          authorizeStatus: sheet?.status ?? 'None',
        },
      };
    }),
  }));
}

/** How much the adult passengers save through the lower fares that their organisation has agreed on. */
const savingsOf = ({ legs, passengers }: FlightProduct): number | undefined => {
  const adults = passengers.filter(passenger => passenger.passengerType === 'Adult').length;
  // Keeps only fares with a protocol code. Other reductions don't count as savings of the
  // organisation.
  const fares = legs.map(({ segment }) => segment.bunkPrice).filter(fare => fare?.protocolCode);
  // Two legs with a fare of 1000 each, agreed down to 900, save 200 per adult. For two adults the
  // result is 400. Without a positive saving, the result is undefined, so no amount is sent.
  const saved = fares.reduce((sum, fare) => sum + (fare!.bunkPrice ?? 0) - fare!.factBunkPrice, 0);
  return saved > 0 ? saved * adults : undefined;
};

/**
 * The single place that decides which operations an order offers. `applyReimbursement` asks it
 * too, so the button and the request can't disagree.
 */
function detailOf(serverState: ServerState, order: FlightOrder): FlightOrderDetail {
  const { legs, contactInfo, customizeData, invoice, distributionSummary, verifyStatus } = order.product;
  const { mobile = '' } = contactInfo ?? {};
  // A reimbursement needs a trip that the traveller has paid for, with issued tickets that weren't
  // refunded.
  const isPaidByTraveller = order.payMode === 'Personally' && order.stage === 'Issued' && !isReturned(order);
  // A stored distribution means that the request was already made. This keeps a second one from
  // replacing the first.
  const canApplyReimbursement = isPaidByTraveller && !distributionSummary?.distribution;
  const distribution = distributionSummary?.distribution;
  // Some fields merge several facts. A refunded order is flagged "Return" whatever flag it had
  // before, and `verifyStatus` says "WaitVerify" during the verification and "Success" later,
  // provided that a status is stored.
  return {
    id: order.id,
    bigOrderId: order.bigOrderId,
    bigOrderNo: order.bigOrderNo,
    status: codeOf(order),
    paymentStatus: paymentStatusOf(order),
    payMode: order.payMode,
    modifyStatus: isWaiting(order) ? 'WaitReview' : undefined,
    verifyStatus: order.stage === 'Verifying' ? 'WaitVerify' : verifyStatus && 'Success',
    orderFlag: isReturned(order) ? 'Return' : order.flag,
    routeType: legs.length > 1 ? 'RoundTrip' : 'OneWay',
    travelType: order.travelType,
    paymentAmount: amountOf(order),
    savingAmount: savingsOf(order.product),
    createTime: clockAt(order.placedAt),
    bookingTime: clockAt(order.placedAt),
    contactInfo: contactInfo && {
      ...contactInfo,
      mobile: maskMobile(mobile),
      mobileCiphertext: cipher(mobile),
    },
    customizeData,
    flightOrderOperation: {
      canBeCanceled: canBeCancelled(order),
      canBePaid: canBePaid(order),
      canApplyInvoice: canApplyReimbursement,
      canApplyReimbursement,
    },
    routes: legs.map(({ segment }) => ({ segments: [segment] })),
    passengers: passengersOf(serverState, order),
    invoice,
    distributionSummary: distribution && {
      ...distributionSummary,
      distribution: {
        ...distribution,
        mobile: maskMobile(distribution.mobile),
        mobileCiphertext: cipher(distribution.mobile),
      },
    },
  };
}

/**
 * Finds an unused ticket that a passenger of a new booking already has for its route. The user can change
 * this ticket instead of buying another one.
 */
function getUnUsedFlightOrder(call: Call<UnusedFlightOrderQuery>): Partial<UnusedFlightOrder> {
  const { departureCityCode, arrivalCityCode, passengers } = call.body;
  // Holds the plain numbers from the request, which match the stored ones. The masked numbers of
  // the detail would not match.
  const docNos = new Set(passengers.map(({ docNo }) => docNo));
  for (const order of flightOrdersOf(call)) {
    // Looks at the first leg only, so the flight back of a return trip is not suggested.
    const [leg] = order.product.legs;
    const { segment } = leg;
    const isSameWay =
      segment.departureCityCode === departureCityCode && segment.arrivalCityCode === arrivalCityCode;
    // The direction counts: a ticket from Shanghai to Beijing doesn't serve a booking from Beijing
    // to Shanghai. A flight whose departure has been reached is skipped as well.
    if (order.stage !== 'Issued' || !isSameWay || hoursTo(leg) <= 0) continue;
    // The unit must still be booked, which excludes tickets that were refunded or changed although
    // their order counts as issued. The first match ends the search.
    const holder = order.product.passengers.find(
      ({ docNo, flightOrderTicketBos: [ticket] }) =>
        docNos.has(docNo) &&
        order.units.some(unit => unit.id === ticket.feeInfo.ticketId && unit.state === 'Booked'),
    );
    if (holder) {
      return {
        passengerName: holder.passengerName,
        departureDateTime: segment.departureDateTime,
        flightNo: segment.flightNo,
        orderId: order.id,
      };
    }
  }
  // No unused ticket was found. A real gateway may send an empty record then instead of null, so this one
  // does, too.
  return {};
}

const timeAndAirport = ({ dateTime, airportName, terminal }: Flight['departure']) => ({
  dateTime,
  airportName,
  terminal,
});

/**
 * Searches other flights of the same day for an order whose fare is no longer available. The cheapest cabins
 * come first.
 */
function searchAlternativeFlights(call: Call) {
  // The alternatives replace the first leg. For a return trip, the second one isn't searched.
  const { segment } = flightOrderOf(call, call.query['orderId']).product.legs[0];
  // Searches by city and not by airport, so flights from another airport of the same city are
  // found, too. The first ten characters of the departure time are its date.
  const { id, flights } = searchFlights(call.serverState, {
    departureCode: segment.departureCityCode ?? '',
    departureCodeIsCity: true,
    arrivalCode: segment.arrivalCityCode ?? '',
    arrivalCodeIsCity: true,
    flightDate: segment.departureDateTime.slice(0, 10),
  });
  // A missing cabin counts as infinitely expensive and would sort last.
  const priceOf = (bunk?: { adultPrice: { factBunkPrice: number } }) =>
    bunk?.adultPrice.factBunkPrice ?? Infinity;
  // Leaves out the flight whose fare is gone. A flight without the `canBookingOnLine` field counts
  // as bookable, since only an explicit `false` excludes it.
  const found = flights
    .filter(flight => flight.flightNo !== segment.flightNo && flight.canBookingOnLine !== false)
    .map(flight => {
      // `filter` returns a new array, so the sorting below doesn't reorder the cabins of the
      // search result itself.
      const open = flight.bunks.filter(bunk => bunk.remainNum > 0 && bunk.bunkType === 'Y');
      return { ...flight, bunks: open.sort((one, next) => priceOf(one) - priceOf(next)) };
    })
    .filter(flight => flight.bunks.length)
    .sort((one, next) => priceOf(one.bunks[0]) - priceOf(next.bunks[0]));
  // At most one code-share flight is sent, and it comes after up to three others whatever it
  // costs. Cheapest fares of 500 for a code share and 600, 700, 800 and 900 for the rest give 600,
  // 700, 800, 500.
  const shared = found.find(flight => flight.codeShare);
  const chosen = found.filter(flight => !flight.codeShare).slice(0, 3);
  return {
    id,
    // Sends only the fields that the app shows; a flight search returns more, such as taxes and cities.
    flights: [...chosen, ...(shared ? [shared] : [])].map((flight, index) => ({
      id: flight.id,
      codeShare: flight.codeShare,
      stops: flight.stops,
      airline: flight.airline,
      airlineName: flight.airlineName,
      flightNo: flight.flightNo,
      planeType: flight.planeType,
      meal: flight.meal,
      departure: timeAndAirport(flight.departure),
      arrival: timeAndAirport(flight.arrival),
      bunks: flight.bunks.map(({ id: bunkId, bunkName, adultPrice }, place) => ({
        id: bunkId,
        bunkName,
        adultPrice: { discount: adultPrice.discount, factBunkPrice: adultPrice.factBunkPrice },
        wasTodayLowestPrice: !index && !place,
      })),
    })),
  };
}

function applyReimbursement(call: Call<ReimbursementApplyRequest>): boolean {
  // This check has to come first, because the next one reads the fields of `distribution`.
  requireFields(call.body, 'orderId', 'distribution');
  requireFields(call.body.distribution, 'consignee', 'mobile', 'city', 'address');
  const order = flightOrderOf(call, call.body.orderId);
  if (!detailOf(call.serverState, order).flightOrderOperation.canApplyReimbursement) {
    throw new Refusal(1, '该订单已申请报销凭证，或当前不能申请');
  }
  const { distribution, invoice } = call.body;
  // Storing the distribution is also what turns `canApplyReimbursement` off for this order. The
  // delivery starts out waiting, without any traces.
  order.product.distributionSummary = {
    distribution: distribution as NonNullable<FlightProduct['distributionSummary']>['distribution'],
    distributionTracking: { customerDistStatus: 'WaitDist', traces: [] },
  };
  order.product.invoice = invoice as FlightProduct['invoice'];
  return true;
}

const base = '/front/v1/flight/';

export const flightOrdersArea: Area = {
  signedIn: {
    // The check-ins and boarding passes are brought up to date before the detail is built, because
    // `detailOf` reads the tickets from the same product. In the opposite order, the response
    // would lag one request behind.
    [`${base}getFlightOrderDetail`]: call => {
      requireFields(call.query, 'flightOrderId');
      const order = flightOrderOf(call, call.query['flightOrderId']);
      settleCheckIns(order.product);
      printBoardingPasses(order.product, call.origin);
      return detailOf(call.serverState, order);
    },
    // Resolves the id as a flight order first, so the general cancellation isn't reached with the
    // id of another product.
    [`${base}cancelApply`]: call => {
      cancel(call, flightOrderOf(call, call.query['orderId']).id);
    },
    [`${base}getUnUsedFlightOrder`]: getUnUsedFlightOrder,
    [`${base}searchAlternativeFlights`]: searchAlternativeFlights,
    '/front/v1/reimbursement/applyReimbursement': applyReimbursement,
  },
};
