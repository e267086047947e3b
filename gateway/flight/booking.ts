/*
 * Takes a flight booking from the form to the payment. `placeOrder` looks up each chosen cabin
 * again, checks people, seats, policy and repeated bookings, and then stores an order in the stage
 * `Booking`, whose outcome the app polls with `queryBookingResult`. Before paying,
 * `prepayValidate` has to run first, because it leaves its result on the product for
 * `queryPrepayValidateResult` to pick up. Failures are simulated by flight number, and identity
 * checks by the bank of the official card. The remaining handlers supply the form with fees,
 * insurances, document types and warnings.
 */
import type {
  FlightBookingPassenger,
  FlightBookingRequest,
  GpIdentityVerifyItem,
  ProtocolWhitelistQuery,
  ProtocolWhitelistResult,
  RepeatFlightBookingQuery,
  RepeatFlightBookingResult,
} from '../../src/app/flight/shared/booking-records.ts';
import type { TravelType } from '../../src/app/core/constants/kinds.ts';
import type { IdentityVerifyStatus } from '../../src/app/flight/shared/flight-codes.ts';
import type { FlightOverrunInfo, PrepayValidateResult } from '../../src/app/flight/shared/order-records.ts';
import type { RouteOverrunInfo } from '../../src/app/policy/records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { flightOrderOf, seatsOf } from './orders.ts';
import type { FlightOrder } from './orders.ts';
import { overrunsOf } from './policy.ts';
import { fareTypeOf, flightParts, legOf, newTicket } from './product.ts';
import type { FlightProduct, StoredPassenger } from './product.ts';
import { findOffer, takeSeats } from './flights.ts';
import type { CabinKey, Offer } from './flights.ts';
import { canBePaid, verifyingTime } from '../orders/stages.ts';
import { preBill, validateAndPlaceOrder } from '../orders/validate-and-place-order.ts';
import { allOrders, cancel, isPrivateFrom } from '../orders/orders.ts';
import { banks, insurances } from '../resources/catalogue.ts';
import { employeeOf } from '../session.ts';
import { pseudoRandom } from '../pseudo-random.ts';
import { simulatedFailureOf } from './timetable.ts';
import { part } from '../server-state.ts';
import type { ServerState } from '../server-state.ts';

/**
 * Charged for each ticket, but `placeOrder` adds it only to business trips.
 */
const serviceFee = 20;
/**
 * Milliseconds until a new order is due to leave the stage `Booking`.
 */
const bookingTime = 800;
const changeCheckTime = 1000;

/**
 * Finds the cabin that the booking form names. If the search result has expired, the form expects code 9, not
 * the code 3 of the search.
 */
function offerOf(serverState: ServerState, key: CabinKey): Offer {
  let offer: Offer;
  try {
    offer = findOffer(serverState, key);
  } catch {
    throw new Refusal(9, '该舱位已不可预订，请重新查询');
  }
  // Only an explicit `false` blocks the booking. A flight without this field can be booked.
  if (offer.flight.canBookingOnLine === false) throw new Refusal(11, '该航班距离起飞时间过近，无法预订');
  // Compares the adult price at the time of the search with the current one. If it went from 800
  // to 850, the user has to search again; a lower price is refused in the same way.
  const [before, now] = [offer.foundBunk, offer.bunk].map(bunk => bunk.adultPrice.factBunkPrice);
  if (before !== now) throw new Refusal(1, `机票价格由￥${before}变为￥${now}，请重新查询`);
  return offer;
}

function checkPeople({ passengers, contact }: FlightBookingRequest): void {
  if (!passengers?.length) throw new Refusal(98, '请添加乘机人');
  if (passengers.length > 9) throw new Refusal(98, '每个订单最多预订9位乘机人');
  for (const { passengerName, docType, docNo, birthday } of passengers) {
    if (!passengerName || !docType || !docNo || !birthday) throw new Refusal(98, '请完善乘机人信息');
  }
  // A set drops duplicates, so three passengers with only two different numbers give 2 < 3 and are
  // refused. The document type plays no part in this.
  if (new Set(passengers.map(({ docNo }) => docNo)).size < passengers.length) {
    throw new Refusal(98, '同一证件不能重复预订');
  }
  if (!contact?.name || !/^1\d{10}$/.test(contact.mobile ?? '')) throw new Refusal(98, '请完善联系人信息');
}

/** The policy violations of a ticket with the reasons that the traveller has entered. */
function overrunInfoOf(
  { segmentOverruns: [violations = {}] = [] }: RouteOverrunInfo,
  reasons: FlightBookingPassenger,
): FlightOverrunInfo | undefined {
  // Only the first segment of the route is read. Without one, `violations` is an empty object, so
  // each of these values can be undefined.
  const { compareHoursInfo, discountInfo, preDaysInfo, departureTimeLimitInfo } = violations;
  // The message from the comparison of nearby hours takes precedence over the one about the
  // current flight. The two-cabin message is added to either. With no message the text is empty,
  // which counts as no price violation below.
  const lowPriceWarningMsg = [
    compareHoursInfo?.compareHoursWarningMsg ?? violations.curFlightLowPriceInfo?.curFlightLowestWarningMsg,
    violations.twoCabinInfo?.twoCabinWarningMsg,
  ]
    .filter(Boolean)
    .join('；');
  // `placeOrder` relies on undefined here, because it treats any object as a violation.
  if (!lowPriceWarningMsg && !discountInfo && !preDaysInfo && !departureTimeLimitInfo) return undefined;
  return {
    lowPriceOverrun: !!lowPriceWarningMsg,
    lowPriceWarningMsg,
    lowPriceReasonText: reasons.lowPriceReasonText,
    discountOverrun: !!discountInfo,
    discountOverrunWarningMsg: discountInfo?.discountWarningMsg,
    discountOverrunReasonText: reasons.overrunDiscountReasonText,
    preDaysOverrun: !!preDaysInfo,
    preDaysWarningMsg: preDaysInfo?.preDaysWarningMsg,
    preDaysReasonMsg: reasons.preDaysReasonText,
    departureTimeLimitOverrun: !!departureTimeLimitInfo,
    departureTimeLimitWarningMsg: departureTimeLimitInfo?.departureTimeLimitWarningMsg,
    departureTimeLimitReasonMsg: reasons.departureTimeLimitReasonText,
  };
}

/**
 * Whether the traveller must still give a reason for a policy violation. A high price needs none if the user
 * has taken the cheaper flight that the app offered, or if that flight was sold out.
 */
const lacksReason = (info: FlightOverrunInfo | undefined, isOfferSettled: boolean): boolean =>
  !!info &&
  ((!!info.lowPriceOverrun && !info.lowPriceReasonText && !isOfferSettled) ||
    (!!info.discountOverrun && !info.discountOverrunReasonText) ||
    (!!info.preDaysOverrun && !info.preDaysReasonMsg) ||
    (!!info.departureTimeLimitOverrun && !info.departureTimeLimitReasonMsg));

/**
 * Returns the id of the new order. All checks come before the order is stored and the seats are
 * taken, so a refused booking leaves neither behind.
 */
function placeOrder(call: Call<FlightBookingRequest>): string {
  const { serverState, body } = call;
  requireFields(body, 'routes', 'travelType');
  checkPeople(body);
  const isOnBusiness = body.travelType === 'OnBusiness';
  // Each route contributes one segment, so `keys`, `offers`, `overruns` and the legs of the
  // product share the same index.
  const keys = body.routes.map(route => route.segments[0]);
  const offers = keys.map(key => offerOf(serverState, key));
  // Private trips aren't checked against the policy. The empty list leaves `overrunInfo` undefined
  // on their tickets.
  const overruns = isOnBusiness ? overrunsOf(call, body.routes) : [];
  const product: FlightProduct = {
    legs: offers.map(legOf),
    passengers: body.passengers.map((passenger): StoredPassenger => {
      // The departure of the first leg decides the passenger type for the whole order. A child who
      // has a birthday before the return flight keeps the same type on both legs. `checkPeople`
      // has already made sure that there is a birthday.
      const type = fareTypeOf(passenger.birthday!, offers[0].departure.departs);
      const codes = (passenger.passengerInsurances ?? []).map(one => one.insuranceProductCode);
      return {
        ...passenger,
        passengerType: type,
        expiredDate: passenger.docExpiredDate,
        verifyIdentityBankCode: passenger.verifyIdentityBankCode ?? undefined,
        flightOrderTicketBos: offers.map((offer, index) => ({
          ...newTicket(offer, type, isOnBusiness ? serviceFee : 0, codes),
          overrunInfo: overruns[index] && overrunInfoOf(overruns[index], passenger),
        })),
      };
    }),
    contactInfo: {
      name: body.contact.name,
      mobile: body.contact.mobile,
      email: body.contact.email ?? undefined,
      dynamicRequired: !!body.contact.dynamicRequired,
    },
    customizeData: body.customizeData,
    invoice: body.invoice as FlightProduct['invoice'],
  };
  if (body.requireReimbursement && body.distribution?.city) {
    product.distributionSummary = {
      distribution: body.distribution as NonNullable<FlightProduct['distributionSummary']>['distribution'],
      distributionTracking: { customerDistStatus: 'WaitDist', traces: [] },
    };
  }
  const seats = seatsOf(product.passengers);
  // Each leg needs enough seats for the whole group. If one of two flights is short, nothing is
  // booked.
  if (offers.some(offer => offer.bunk.remainNum < seats)) {
    throw new Refusal(8, '该舱位剩余座位不足，请重新查询');
  }
  // The violations depend on the routes and not on the passenger, so the tickets of the first
  // passenger show them for all legs.
  const violations = product.passengers[0].flightOrderTicketBos.map(ticket => ticket.overrunInfo);
  // This has to run before the order is stored, so that the new order isn't compared with itself.
  // Warnings don't stop the booking here; only blocking messages do.
  const { blockBookingMessages } = repeatsOf(call, body.passengers, product, body.travelType);
  if (blockBookingMessages?.length) throw new Refusal(10, blockBookingMessages[0]);

  // For a card that is checked by hand, calling `recognise` also starts the waiting time if it
  // isn't running yet.
  const mustBeVerified =
    employeeOf(call).corpConfig.corpType.startsWith('Government') &&
    product.passengers.some(passenger => recognise(serverState, passenger) === 'WaitVerify');
  // One failing flight makes the whole order fail. The order is still created, and the app learns
  // of the failure by polling.
  const fails = offers.some(({ seats: { flightNo } }) => simulatedFailureOf(flightNo) === 'BookingFails');
  const order = validateAndPlaceOrder(
    call,
    {
      ...flightParts({ ...product, ...(mustBeVerified && { verifyStatus: 'WaitVerify' as const }) }),
      travelType: body.travelType,
      stage: 'Booking',
      due: Date.now() + bookingTime,
      willFail: fails ? '航空公司未确认座位，订座失败' : undefined,
      mustBeVerified,
    },
    {
      isOver: violations.some(Boolean),
      lacksReason: violations.some((info, index) =>
        lacksReason(info, !!keys[index].ignoreOverrunCheckForRecommendPrice),
      ),
      travellers: body.passengers,
      customizeData: body.customizeData,
    },
  );
  // Seats are taken only after the order has been accepted, so a refusal by
  // `validateAndPlaceOrder` uses up none.
  for (const { seats: seatClass } of offers) takeSeats(serverState, seatClass, seats);
  return order.id;
}

/**
 * Status 1 tells the app to keep polling. 2 and 3 end the wait with a reason, and 0 stands for
 * every other stage, which means that the booking went through.
 */
function queryBookingResult(call: Call): { status: number; bookingResult?: string } {
  const { stage, willFail } = flightOrderOf(call, call.query['orderId']);
  if (stage === 'Booking') return { status: 1 };
  if (stage === 'Failed') return { status: 2, bookingResult: willFail };
  return stage === 'Cancelled' ? { status: 3, bookingResult: '订单已取消' } : { status: 0 };
}

/** Finds other orders in which these passengers fly on the same days. */
function repeatsOf(
  call: Call<object>,
  people: readonly { docNo?: string }[],
  { legs }: Pick<FlightProduct, 'legs'>,
  travelType?: TravelType,
): RepeatFlightBookingResult {
  const docNos = new Set(people.map(({ docNo }) => docNo));
  // Sets keep a message from appearing twice if several orders or legs lead to the same text.
  const blocks = new Set<string>();
  const warnings = new Set<string>();
  for (const order of allOrders(call.serverState) as FlightOrder[]) {
    // The list holds orders of all kinds despite the cast. The flight fields below may only be
    // read after this check of `bizType`.
    if (order.bizType !== 'Flight' || order.stage === 'Cancelled' || order.stage === 'Failed') continue;
    if (isPrivateFrom(call, order, travelType)) continue;
    for (const { passengerName, docNo, flightOrderTicketBos } of order.product.passengers) {
      if (!docNos.has(docNo)) continue;
      order.product.legs.forEach(({ segment }, index) => {
        const { ticketId } = flightOrderTicketBos[index].feeInfo;
        // A ticket counts only while its unit is still in the state `Booked`. The `return` skips
        // just this leg, not the whole order.
        if (!order.units.some(unit => unit.id === ticketId && unit.state === 'Booked')) return;
        for (const { segment: wanted } of legs) {
          // The first ten characters are the date, such as "2026-03-05" from
          // "2026-03-05T08:00:00". Comparing texts avoids any shift between time zones.
          const day = segment.departureDateTime.slice(0, 10);
          if (day !== wanted.departureDateTime.slice(0, 10)) continue;
          // The same flight on the same day blocks the booking, while a different flight on that
          // day only gives a warning.
          if (segment.flightNo === wanted.flightNo) {
            blocks.add(`乘机人${passengerName}已预订${day}的${segment.flightNo}航班，不能重复预订`);
          } else {
            const way = `${segment.departureCityName}-${segment.arrivalCityName}`;
            warnings.add(`乘机人${passengerName}已预订${day}${way}的${segment.flightNo}航班`);
          }
        }
      });
    }
  }
  return {
    hasRepeat: blocks.size + warnings.size > 0,
    canBook: blocks.size === 0,
    blockBookingMessages: [...blocks],
    warningMessages: [...warnings],
  };
}

function getRepeatFlightBooking(call: Call<RepeatFlightBookingQuery>): RepeatFlightBookingResult {
  const { body } = call;
  requireFields(body, 'routes', 'passengers');
  // The search for repeats reads only these two fields of the wanted legs, so the cast to full
  // legs below holds up. Code that reads more of them in `repeatsOf` would find them missing here.
  const legs = body.routes.map(({ flightNo, departureDateTime }) => ({
    segment: { flightNo, departureDateTime },
  }));
  return repeatsOf(call, body.passengers, { legs: legs as FlightProduct['legs'] });
}

/**
 * Whether passengers may use the prices that airlines have agreed with the organisation: seven of eight may.
 */
function checkProtocolWhitelist({ body }: Call<ProtocolWhitelistQuery>): ProtocolWhitelistResult {
  requireFields(body, 'passengers', 'protocols');
  const passengers = body.passengers.map(one => ({
    ...one,
    matched: pseudoRandom(one.docNo ?? '') % 8 !== 0,
  }));
  // One passenger without a match is enough to make the overall answer false. The list still shows
  // the result for each passenger.
  return { matched: passengers.every(one => one.matched), passengers };
}

/**
 * For some official cards, the gateway pretends that an employee checks the card by hand, which takes three
 * minutes. This map holds the time at which the check began, by the passenger's document number.
 */
const verifications = part(() => new Map<string, number>());

/**
 * The bank of the official card selects the simulated result, so that you can try each. With BOC, the
 * passenger waits three minutes, as if an employee checked the card.
 */
function recognise(
  serverState: ServerState,
  { docNo = '', verifyIdentityBankCode: bin }: Pick<GpIdentityVerifyItem, 'docNo' | 'verifyIdentityBankCode'>,
): IdentityVerifyStatus {
  const bank = banks.find(one => one.bin === bin)?.code;
  // A passenger without an official card, or with a bank that isn't in the catalogue, needs no
  // verification.
  if (!bank) return 'None';
  if (bank === 'CCB') return 'Failure';
  if (bank !== 'BOC') return 'Success';
  const known = verifications(serverState);
  // Only the first call stores the start time. Repeated calls for the same document number keep
  // it, so polling doesn't start the wait again.
  if (!known.has(docNo)) known.set(docNo, Date.now());
  return Date.now() - known.get(docNo)! >= verifyingTime ? 'Success' : 'WaitVerify';
}

/**
 * Stores the result on the product instead of returning it. A new call replaces the earlier
 * result.
 */
function prepayValidate(call: Call): void {
  const order = flightOrderOf(call, call.query['orderId']);
  if (!canBePaid(order)) throw new Refusal(2203, '订单当前不能支付');
  const { product } = order;
  const simulatedFailures = product.legs.map(({ seats }) => simulatedFailureOf(seats.flightNo));
  const check = (): PrepayValidateResult => {
    // The price rise is tested first, so it wins if the legs of an order simulate both failures.
    if (simulatedFailures.includes('FareRisesBeforePayment')) {
      return { status: 2, prepayValidateResult: '航班价格变动，订单已取消' };
    }
    // Once the app has been told of the new time, `acceptedChange` is set, and the next check
    // passes.
    if (simulatedFailures.includes('TimeChangesBeforePayment') && !product.acceptedChange) {
      return { status: 5, prepayValidateResult: '航班起飞时间推迟20分钟' };
    }
    return { status: 0 };
  };
  const result = check();
  // If the price or time of the flight has changed, the result comes a second later, so the app has to poll
  // for it.
  product.priceCheck = { doneAt: Date.now() + (result.status ? changeCheckTime : 0), result };
}

function queryPrepayValidateResult(call: Call): PrepayValidateResult {
  const order = flightOrderOf(call, call.query['orderId']);
  const { product } = order;
  if (!product.priceCheck) throw new Refusal(2212, '请先验价');
  const { doneAt, result } = product.priceCheck;
  // Status 1 means that the check is still running. The result is held back until `doneAt`.
  if (Date.now() < doneAt) return { status: 1 };
  // The time change is reported once. This call still returns status 5, because `result` was read
  // before the replacement, but the next poll gets 0.
  if (result.status === 5) {
    product.acceptedChange = true;
    product.priceCheck = { doneAt, result: { status: 0 } };
  }
  // The condition keeps a repeated poll from cancelling an order that can no longer be paid.
  if (result.status === 2 && canBePaid(order)) cancel(call, order.id);
  return result;
}

function orderPrebilling(call: Call): void {
  requireFields(call.query, 'orderId', 'payAmount');
  preBill(call, flightOrderOf(call, call.query['orderId']), '机票', Number(call.query['payAmount']));
}

/**
 * Business trips get `FLIGHT_ACCIDENT_20` as their default insurance. On private trips that
 * product isn't offered at all, and there is no default.
 */
function queryFlightInsurances({ query }: Call) {
  requireFields(query, 'travelType');
  const isOnBusiness = query['travelType'] === 'OnBusiness';
  const offered = insurances
    .filter(product => product.type.startsWith('Flight'))
    .filter(product => isOnBusiness || product.code !== 'FLIGHT_ACCIDENT_20')
    .map(({ code, price, type, description }) => ({
      code,
      price: String(price),
      insuranceType: type,
      description,
    }));
  return { defaultInsuranceCode: isOnBusiness ? 'FLIGHT_ACCIDENT_20' : undefined, insurances: offered };
}

const documents = [
  'IdCard',
  'Passport',
  'HomeReturnCard',
  'TaiwanCard',
  'HKMATWResidenceCard',
  'ForeignCard',
  'ResidenceBooklet',
  'BirthCertificate',
];

const base = '/front/v1/flight/';

export const flightBookingArea: Area = {
  signedIn: {
    [`${base}placeOrder`]: placeOrder,
    [`${base}queryBookingResult`]: queryBookingResult,
    [`${base}getRepeatFlightBooking`]: getRepeatFlightBooking,
    // Both fields must be present, but their values don't change the fee.
    [`${base}getFlightServiceFee`]: ({ body }) => {
      requireFields(body, 'flightPriceSource', 'operateCategory');
      return serviceFee;
    },
    [`${base}checkProtocolWhitelist`]: checkProtocolWhitelist,
    // The answer keeps the order of the request and adds a status to each item. For cards that are
    // checked by hand, this call can start the waiting time that `placeOrder` looks at later.
    [`${base}recognitionGpIdentity`]: ({ serverState, body }: Call<GpIdentityVerifyItem[]>) =>
      body.map(one => ({ ...one, verifyStatus: recognise(serverState, one) })),
    [`${base}prepayValidate`]: prepayValidate,
    [`${base}queryPrepayValidateResult`]: queryPrepayValidateResult,
    [`${base}orderPrebilling`]: orderPrebilling,
    '/front/v1/flightInsurance/queryFlightInsurances': queryFlightInsurances,
    // Government bookings also accept a soldier's card.
    '/v1/front/certType/getCertTypesForBooking': ({ query }) => {
      // This check has to come first, because `toUpperCase` would fail on a missing value. The
      // comparison ignores case, so "gp" also adds the extra card.
      requireFields(query, 'priceSource');
      return query['priceSource'].toUpperCase() === 'GP' ? [...documents, 'MiliCard'] : documents;
    },
  },
};
