import type { AuthorizeSheet } from '../../src/app/approval/records.ts';
import type { IdentityVerifyStatus } from '../../src/app/flight/shared/flight-codes.ts';
import type {
  FlightChangeBalance,
  FlightFeeInfo,
  FlightOrderDetail,
  FlightOrderInsurance,
  FlightOrderPassenger,
  FlightOrderSegment,
  FlightOrderTicket,
  PrepayValidateResult,
} from '../../src/app/flight/shared/order-records.ts';
import { clock, clockAt } from '../clock.ts';
import { fareRule, feeStepsOf } from './rules.ts';
import type { FeeStep } from './rules.ts';
import { reducedFare, seatClassOf } from './flights.ts';
import type { Bunk, Flight, SeatClass } from './flights.ts';
import { codedBy } from '../orders/stages.ts';
import type { OrderUnit } from '../orders/stages.ts';
import type { NewOrder, Order } from '../orders/orders.ts';
import { insurances } from '../resources/catalogue.ts';
import type { Departure, Fare } from './timetable.ts';
import { newId } from '../server-state.ts';

/** The flight data of an order. */
export interface FlightProduct extends Pick<
  FlightOrderDetail,
  'contactInfo' | 'customizeData' | 'invoice' | 'distributionSummary'
> {
  legs: Leg[];
  /**
   * The passengers with their tickets. Document and phone numbers are complete here, and masked in responses.
   * The fee for a future refund isn't stored: it depends on the time, so each response gets the current one.
   */
  passengers: StoredPassenger[];
  verifyStatus?: IdentityVerifyStatus;
  /** The last price check before the payment. Until `doneAt`, the app gets the response "still checking". */
  priceCheck?: { doneAt: number; result: PrepayValidateResult };
  /**
   * After the airline has changed the time of the flight: whether the traveller has accepted the new time.
   */
  acceptedChange?: boolean;
}

export interface StoredTicket extends FlightOrderTicket {
  /**
   * The whole fare of the ticket, from which refunds and changes are calculated. For a ticket that comes from
   * a change, the user has paid less: only the price difference.
   */
  worth: number;
  /** The seats that the passenger prefers, from the check-in request. */
  wishes?: string[];
  appliedAt?: number;
  failedReason?: string;
}
export interface StoredPassenger extends FlightOrderPassenger {
  flightOrderTicketBos: StoredTicket[];
}

export interface Leg {
  segment: FlightOrderSegment;
  seats: SeatClass;
  /** Whether tickets for this flight can't be refunded or changed. */
  isFinal?: boolean;
  /**
   * For tests: how many steps of the fee table to skip. Refunds and changes then cost as much as they would
   * closer to the departure.
   */
  passedSteps?: number;
}

export interface LegSource {
  departure: Departure;
  fare: Fare;
  flight: Flight;
  bunk: Bunk;
}

const minutesOf = (flight: Flight): number =>
  (Date.parse(`${flight.arrival.dateTime}Z`) - Date.parse(`${flight.departure.dateTime}Z`)) / 60_000;

export function legOf({ departure, fare, flight, bunk }: LegSource): Leg {
  const { bunkName, bunkCode, adultPrice } = bunk;
  return {
    seats: seatClassOf(departure, fare),
    segment: {
      flightNo: flight.flightNo,
      airline: flight.airline,
      airlineName: flight.airlineName,
      codeShare: flight.codeShare,
      opFlightNo: flight.opFlightNo,
      planeType: flight.planeType,
      meal: flight.meal,
      departureDateTime: `${flight.departure.dateTime}:00`,
      arrivalDateTime: `${flight.arrival.dateTime}:00`,
      duration: minutesOf(flight),
      departureCityName: flight.departure.cityName,
      arrivalCityName: flight.arrival.cityName,
      departureCityCode: flight.departure.cityCode,
      arrivalCityCode: flight.arrival.cityCode,
      departureAirportName: flight.departure.airportName,
      arrivalAirportName: flight.arrival.airportName,
      departureTerminal: flight.departure.terminal,
      arrivalTerminal: flight.arrival.terminal,
      displayBunkPrice: { bunkName, bunkCode },
      bunkPrice: { ...adultPrice, bunkName, bunkCode },
      stopInfo: departure.stops,
      bunkPolicy: fareRule(flight.airline, bunkCode),
    },
  };
}

export type FareType = 'Adult' | 'Child' | 'Infant';

/** The passenger type, by the passenger's age on the day of the flight. */
export function fareTypeOf(birthday: string, date: string): FareType {
  const years = Number(date.slice(0, 4)) - Number(birthday.slice(0, 4));
  const age = date.slice(5, 10) < birthday.slice(5, 10) ? years - 1 : years;
  return age < 2 ? 'Infant' : age < 12 ? 'Child' : 'Adult';
}

/** The fare that one passenger pays. For a child or baby, refuses fares that are only sold to adults. */
export function ticketFeeOf({ departure, fare, bunk }: LegSource, type: FareType): number {
  return type === 'Adult' ? bunk.adultPrice.factBunkPrice : reducedFare(departure, fare, type).factBunkPrice;
}

export function newTicket(
  source: LegSource,
  type: FareType,
  serviceFee: number,
  productCodes: readonly string[],
): StoredTicket {
  const tax = { Adult: 'adultTax', Child: 'childTax', Infant: 'infantTax' } as const;
  const insurance = productCodes.map((code): FlightOrderInsurance => {
    const product = insurances.find(one => one.code === code);
    const price = product?.price ?? 0;
    return {
      insuranceProductCode: code,
      unitPrice: price,
      totalPrice: price,
      insuranceCount: 1,
      insuranceDescription: product?.description,
    };
  });
  const worth = ticketFeeOf(source, type);
  return {
    worth,
    netCheckInStatus: 'NotApply',
    feeInfo: {
      ticketId: newId(),
      ticketFee: worth,
      ...source.flight[tax[type]],
      serviceFee,
      insuranceFee: insurance.reduce((sum, one) => sum + one.unitPrice, 0),
    },
    insurance,
  };
}

const priceOf = (fee: FlightFeeInfo): number =>
  fee.ticketFee +
  fee.airportFee +
  fee.oilFee +
  fee.serviceFee +
  (fee.insuranceFee ?? 0) +
  (fee.changeTicketFee ?? 0);

/** The flight-specific fields of a new order. */
export function flightParts(
  product: FlightProduct,
): Pick<NewOrder<FlightProduct>, 'bizType' | 'product' | 'summary' | 'units' | 'amount'> {
  const tickets = product.passengers.flatMap(({ passengerName, flightOrderTicketBos }) =>
    flightOrderTicketBos.map(({ feeInfo }, leg) => ({ name: passengerName, feeInfo, leg })),
  );
  return {
    bizType: 'Flight',
    product,
    amount: tickets.reduce((sum, { feeInfo }) => sum + priceOf(feeInfo), 0),
    units: tickets.map(({ name, feeInfo, leg }): OrderUnit => {
      return { id: feeInfo.ticketId, name, leg, state: 'Booked' };
    }),
    summary: {
      flight: {
        routes: product.legs.map(({ segment }) => ({
          departureCityName: segment.departureCityName,
          arrivalCityName: segment.arrivalCityName,
          departureDate: segment.departureDateTime,
          arrivalDate: segment.arrivalDateTime,
          airlineName: segment.airlineName,
          flightNo: segment.flightNo,
          departureAirportName: segment.departureAirportName,
          departureTerminal: segment.departureTerminal,
        })),
        travellers: product.passengers.map(({ passengerName }) => ({ travellerName: passengerName })),
      },
    },
  };
}

/**
 * Returns the status code of a flight order, domestic or international. `mixed` is the code of an order of
 * which only some tickets were refunded or changed.
 */
export const flightStatus = codedBy({
  Booking: 'Submitted',
  Occupying: 'Occupying',
  Verifying: 'Submitted',
  UnPaid: 'Submited',
  InApproval: 'WaitTicket',
  Issuing: 'Ticketing',
  Issued: 'TicketSuccess',
  mixed: 'Multiple',
  Failed: 'TicketFailed',
  Cancelled: 'Cancelled',
});

export const hoursTo = ({ segment }: Leg): number =>
  (Date.parse(`${segment.departureDateTime.replace(' ', 'T')}Z`) -
    Date.parse(`${clock().replace(' ', 'T')}Z`)) /
  3_600_000;

/**
 * The current fees for a refund and a change of this flight, as shares of the fare. 1 means that the refund
 * or change isn't possible.
 */
export function feeShares(leg: Leg): Pick<FeeStep, 'refund' | 'change'> {
  const hours = hoursTo(leg);
  if (leg.isFinal || hours <= 0) return { refund: 1, change: 1 };
  const steps = feeStepsOf(leg.seats.bunkCode);
  const now = steps.findIndex(step => hours >= step.hoursBefore) + (leg.passedSteps ?? 0);
  return steps[Math.min(now, steps.length - 1)];
}

export const returnFeeOf = ({ worth }: StoredTicket, leg: Leg): number =>
  Math.round(worth * feeShares(leg).refund);

/** The amount that the user gets back for a refunded ticket. */
export const refundedAmountOf = ({ worth, feeInfo }: StoredTicket): number =>
  worth + feeInfo.airportFee + feeInfo.oilFee + (feeInfo.insuranceFee ?? 0) - (feeInfo.returnTicketFee ?? 0);

/** The price of changing this ticket: the fare difference and the fees. */
export const changeBalance = (
  { worth }: StoredTicket,
  leg: Leg,
  newFare: number,
  isOnBusiness: boolean,
): FlightChangeBalance => ({
  ticketFee: Math.max(0, newFare - worth),
  changeTicketFee: Math.round(worth * feeShares(leg).change),
  serviceFee: isOnBusiness ? 10 : 0,
});

/**
 * The ticket that replaces a changed one. It costs only what the change costs (`balance`), without taxes,
 * because they were paid with the old ticket.
 */
export const asChange = (ticket: StoredTicket, balance: FlightChangeBalance): StoredTicket => ({
  ...ticket,
  feeInfo: { ...ticket.feeInfo, ...balance, airportFee: 0, oilFee: 0 },
});

type PolicyViolations = NonNullable<NonNullable<AuthorizeSheet['flightBo']>['ticketBo']>['overrunInfo'];

/**
 * The policy violations of all tickets, as texts for the employee who authorises the order. If those of the
 * outbound and the return flight differ, each text begins with "去程" or "返程".
 */
function violationsOf(tickets: readonly StoredTicket[]): PolicyViolations {
  const textsOf = (name: keyof NonNullable<PolicyViolations>) =>
    tickets.map(({ overrunInfo }) => overrunInfo?.[name]);
  const warning = (name: keyof NonNullable<PolicyViolations>) => {
    const texts = textsOf(name);
    if (new Set(texts).size < 2) return texts[0];
    return texts.flatMap((text, leg) => (text ? `${leg ? '返程' : '去程'}：${text}` : [])).join('；');
  };
  const reason = (name: keyof NonNullable<PolicyViolations>) => textsOf(name).find(Boolean);
  return {
    lowPriceWarningMsg: warning('lowPriceWarningMsg'),
    preDaysWarningMsg: warning('preDaysWarningMsg'),
    departureTimeLimitWarningMsg: warning('departureTimeLimitWarningMsg'),
    discountOverrunWarningMsg: warning('discountOverrunWarningMsg'),
    preDaysReasonMsg: reason('preDaysReasonMsg'),
    lowPriceReasonText: reason('lowPriceReasonText'),
    departureTimeLimitReasonMsg: reason('departureTimeLimitReasonMsg'),
    discountOverrunReasonText: reason('discountOverrunReasonText'),
  };
}

const flightFeeOf = ({ ticketFee, changeTicketFee = 0 }: FlightFeeInfo): number =>
  ticketFee + changeTicketFee;

/** The flight data that an authorisation shows to the employee who decides about it. */
export function flightSheetOf({
  amount,
  placedAt,
  product: { legs, passengers },
}: Pick<Order<FlightProduct>, 'amount' | 'placedAt' | 'product'>): Partial<AuthorizeSheet> {
  const [{ segment: first }] = legs;
  const tickets = passengers[0].flightOrderTicketBos;
  return {
    travelDate: first.departureDateTime.slice(0, 10),
    orderDesc: `${first.departureCityName} - ${first.arrivalCityName} 机票超标`,
    flightBo: {
      segments: legs.map(({ segment }, index) => ({
        ...segment,
        bunkPrice: {
          bunkName: segment.bunkPrice?.bunkName,
          discount: Number(segment.bunkPrice?.discount),
        },
        displayBunkPrice: {
          // The app shows no separate change fee in an authorisation, so this fare includes the change fee.
          factBunkPrice: tickets[index] && flightFeeOf(tickets[index].feeInfo),
          airportFee: tickets[index]?.feeInfo.airportFee,
          oilFee: tickets[index]?.feeInfo.oilFee,
          insuranceFeePerTicket: tickets[index]?.feeInfo.insuranceFee,
          serviceFee: tickets[index]?.feeInfo.serviceFee,
        },
      })),
      ticketBo: { feeInfo: { paymentAmount: amount }, overrunInfo: violationsOf(tickets) },
      orderPlaceTime: clockAt(placedAt),
    },
  };
}
