/*
 * Takes train bookings and reports their outcome. `placeOrder` checks the request, stores an order
 * in the stage "Occupying", takes the seats and returns a temporary id. The app then passes this
 * id to `queryBookingResult` until the order has left that stage. Whether a simulated failure will
 * happen is decided when the order is placed, and `willFail` keeps the reason until then. Orders
 * and seats are shared through the server state, so the checks must come before the first change
 * to them.
 */
import type { TravelType } from '../../src/app/core/constants/kinds.ts';
import type {
  TrainBookingPassenger,
  TrainBookingRequest,
  TrainBookingResult,
  TrainInsuranceConfig,
  TrainInsuranceQuery,
} from '../../src/app/train/booking-records.ts';
import { isIdentityCardNo } from '../../src/app/shared/format/documents/document-numbers.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { bookedInvoice } from '../orders/invoices.ts';
import { allOrders, isPrivateFrom, ordersOf } from '../orders/orders.ts';
import { validateAndPlaceOrder } from '../orders/validate-and-place-order.ts';
import { employeeOf } from '../session.ts';
import { newId } from '../server-state.ts';
import { checkPolicy } from './policy.ts';
import { bookingFee, insuranceOf, routeOf, seatNoOf, trainInsurance, trainParts } from './product.ts';
import type { StoredPassenger, TrainOrderRecord, TrainProduct } from './product.ts';
import { isLoggedIn, logOutUnverified } from './rail-accounts.ts';
import { offerOf, seatsLeft, takeSeats } from './search.ts';
import type { SeatClass } from './search.ts';
import { simulatedFailureOf } from './timetable.ts';

const occupyingTime = 1_500;
/** How long the simulated failure "Slow" takes to reserve seats: longer than the app ever waits. */
const slowOccupyingTime = 45_000;

/**
 * Compares month and day as text, which works because both have two digits. On 2026-03-10, a
 * person born on 2008-03-11 is still 17, and turns 18 a day later. Without a birthday the age is
 * 0.
 */
function ageOn(day: string, birthday = day): number {
  const years = Number(day.slice(0, 4)) - Number(birthday.slice(0, 4));
  return day.slice(5) < birthday.slice(5, 10) ? years - 1 : years;
}

function checkPeople({ passengers, contact }: TrainBookingRequest, day: string): void {
  // `placeOrder` reads the number of passengers right after this function, and relies on the list
  // being there.
  if (!passengers?.length) throw new Refusal(98, '请先选择乘客');
  if (passengers.length > 5) throw new Refusal(98, '最多添加5个乘客');
  for (const person of passengers) {
    const { passengerName, docType, docNo, birthday, mobile } = person;
    if (!passengerName || !docType || !docNo || !birthday || !mobile) throw new Refusal(98, '请完善乘客信息');
    if (docType === 'IdCard' && !isIdentityCardNo(docNo)) throw new Refusal(98, '请输入正确的证件号码');
    if (docType === 'Passport' && !(person.country && person.expiredDate)) {
      throw new Refusal(98, '请完善护照的签发国家和有效期');
    }
    // The age counts on the day of travel, so a passenger who turns 18 between booking and
    // departure is accepted.
    if (ageOn(day, birthday) < 18) throw new Refusal(98, '只支持成人订票');
  }
  // Only the numbers are compared, not the document types. Three passengers with two different
  // numbers give 2 < 3, and are refused.
  if (new Set(passengers.map(({ docNo }) => docNo)).size < passengers.length) {
    throw new Refusal(98, '同一证件不能重复预订');
  }
  if (!contact?.name || !/^1\d{10}$/.test(contact.mobile ?? '')) throw new Refusal(98, '请完善联系人');
}

/** Refuses the booking if a passenger already has a ticket for the same train. */
export function checkRepeats(
  call: Call<object>,
  people: readonly { passengerName?: string; docNo?: string }[],
  { trainNo, day }: Omit<SeatClass, 'seatType'>,
  travelType: TravelType,
): void {
  for (const order of allOrders(call.serverState) as TrainOrderRecord[]) {
    // The type check must come before `order.product` is read, because the list also holds orders
    // of other kinds, and the cast hides that.
    if (order.bizType !== 'Train' || order.stage === 'Cancelled' || order.stage === 'Failed') continue;
    if (isPrivateFrom(call, order, travelType)) continue;
    const { seats, passengers } = order.product;
    if (seats.trainNo !== trainNo || seats.day !== day) continue;
    // A ticket has the same id as its passenger. If one of two passengers has returned the ticket,
    // only the other one still blocks a new booking.
    const holds = ({ id }: StoredPassenger) =>
      order.units.some(unit => unit.id === id && unit.state === 'Booked');
    const repeated = people.find(({ docNo }) =>
      passengers.some(other => other.docNo === docNo && holds(other)),
    );
    if (repeated) throw new Refusal(10, `乘客${repeated.passengerName}已预订该车次，不能重复预订`);
  }
}

/**
 * Relies on `checkPeople`, which has made sure that name and document number exist.
 */
function passengerOf(
  call: Call<TrainBookingRequest>,
  passenger: TrainBookingPassenger,
  index: number,
  price: number,
): StoredPassenger {
  const { travelType, route, chooseSeats } = call.body;
  // Only the product code is taken from the request. The price comes from the gateway's own
  // insurance data.
  const insurances = (passenger.passengerInsurances ?? []).map(one => insuranceOf(one.insuranceProductCode));
  const serviceFee = travelType === 'OnBusiness' ? bookingFee : 0;
  // With a fare of 200, a service fee of 5 and one insurance of 20, the passenger pays 225. A
  // private trip has no service fee, so it would cost 220.
  const insured = insurances.reduce((sum, { unitPrice }) => sum + unitPrice, 0);
  const { isOver, option, message } = checkPolicy(call, route.seatType);
  // The request's fields come first, so that the values set below replace any of the same name.
  return {
    ...passenger,
    id: newId(),
    passengerName: passenger.passengerName!,
    docNo: passenger.docNo!,
    seatNo: seatNoOf(route.seatType, index, chooseSeats?.[index]),
    ticketFee: { ticketFee: price, serviceFee, paymentAmount: price + serviceFee + insured },
    insurances,
    overrunInfo:
      travelType === 'OnBusiness' && isOver
        ? {
            wasOver: true,
            overrunOption: option,
            overrunWarningMsg: message,
            overrunReasonText: passenger.overrunReasonText,
          }
        : undefined,
  };
}

/**
 * The first stage of an order. If the train number simulates a failure, `willFail` is the reason with which
 * the order fails later. If customer service buys the tickets by hand (`byAgents`), the order never fails.
 */
export function occupying(
  trainNo: string,
  byAgents: boolean,
): Pick<TrainOrderRecord, 'stage' | 'due' | 'willFail'> {
  const simulatedFailure = byAgents ? undefined : simulatedFailureOf(trainNo);
  // Other simulated failures have no reason here, so `willFail` stays undefined for them. "Slow"
  // only moves the due time from 1.5 to 45 seconds ahead.
  const reasons: Partial<Record<string, string>> = {
    Cancelled: '该车次临时调整，订单已取消',
    NoSeat: '该车次余票不足，占座失败',
  };
  return {
    stage: 'Occupying',
    due: Date.now() + (simulatedFailure === 'Slow' ? slowOccupyingTime : occupyingTime),
    willFail: simulatedFailure && reasons[simulatedFailure],
  };
}

function placeOrder(call: Call<TrainBookingRequest>): string {
  const { serverState, body } = call;
  requireFields(body, 'route', 'travelType', 'contact');
  const { route, travelType, placeBySelf, turnToManualBooking: byAgents } = body;
  // Day, price and seats are taken from this offer in the steps below.
  const offer = offerOf(serverState, route);
  checkPeople(body, offer.day);
  if (seatsLeft(serverState, offer.seats) < body.passengers.length)
    throw new Refusal(8, '余票不足，请重新选择');
  checkRepeats(call, body.passengers, offer.seats, travelType);
  const simulatedFailure = byAgents ? undefined : simulatedFailureOf(route.trainNo);
  if (simulatedFailure === 'Refused') throw new Refusal(999, '12306暂时无法受理该订单');
  // Buying by customer service takes precedence: then no 12306 login is needed, even if
  // `placeBySelf` is set.
  const isBySelf = placeBySelf && !byAgents;
  if (isBySelf && !isLoggedIn(call, body.loginUsername))
    throw new Refusal(1, '12306账号登录已失效，请重新登录');
  const { isOver, isForbidden, needsReason } = checkPolicy(call, route.seatType);
  const isOnBusiness = travelType === 'OnBusiness';
  // The travel policy can forbid a seat only on a business trip.
  if (isOnBusiness && isForbidden) throw new Refusal(98, '所选席别超出差旅标准，禁止预订');

  const { from, to } = offer.trip;
  const product: TrainProduct = {
    tempId: newId(),
    route: routeOf(offer.trip, offer.day, route.seatType),
    seats: offer.seats,
    passengers: body.passengers.map((passenger, index) => passengerOf(call, passenger, index, offer.price)),
    contactInfo: body.contact,
    invoice: bookedInvoice(body.invoice),
    loginUsername: isBySelf ? body.loginUsername : undefined,
    turnToManualBooking: !!byAgents,
    simulatedFailure,
  };
  const state = occupying(route.trainNo, !!byAgents);
  // `logOutUnverified` comes last in the condition because it isn't just a test: it may run only
  // for the user's own 12306 account and this simulated failure.
  if (isBySelf && simulatedFailure === 'AccountUnverified' && logOutUnverified(call, body.loginUsername)) {
    state.willFail = '账号待核验，请重新登录12306账号';
  }
  // `state` is spread after the parts of the product, so its stage and due time win. One passenger
  // without a reason is enough for `lacksReason`.
  validateAndPlaceOrder<TrainProduct>(
    call,
    {
      ...trainParts(product, [from.station.cityName ?? '', to.station.cityName ?? '']),
      ...state,
      travelType,
    },
    {
      isOver: isOnBusiness && isOver,
      lacksReason: needsReason && body.passengers.some(({ overrunReasonText }) => !overrunReasonText),
      travellers: body.passengers,
      customizeData: body.customizeData,
    },
  );
  // Comes after `validateAndPlaceOrder`, so that an order refused there takes no seats. Nothing
  // here waits, so no other call can take seats between the check of `seatsLeft` and this line.
  takeSeats(serverState, offer.seats, body.passengers.length);
  return product.tempId!;
}

function queryBookingResult(call: Call): TrainBookingResult {
  requireFields(call.query, 'tempOrderId');
  const order = (ordersOf(call) as TrainOrderRecord[]).find(
    ({ bizType, product }) => bizType === 'Train' && product.tempId === call.query['tempOrderId'],
  );
  if (!order) throw new Refusal(2201, '订单不存在');
  const { stage, willFail, product } = order;
  if (stage === 'Occupying') return { bookingStatus: 'Booking' };
  // Must come before the general case of "Failed", or a train cancelled by the simulation would be
  // reported as an ordinary failure.
  if (stage === 'Failed' && product.simulatedFailure === 'Cancelled') {
    return { bookingStatus: 'Cancelled', cancelled: true, result: willFail };
  }
  if (stage === 'Failed') return { bookingStatus: 'Fail', result: willFail };
  if (stage === 'Cancelled') return { bookingStatus: 'Cancelled', cancelled: true, result: '订单已取消' };
  // Any other stage means that the seats are reserved, even if the order still has to be paid.
  // From here on, the app gets the real order id.
  return { bookingStatus: 'Success', trainOrderId: order.id };
}

/**
 * On a business trip the insurance is preselected, and users of `corp-audit` can't change that
 * choice. On a private trip nothing is preselected.
 */
function insurancesForBooking(call: Call<TrainInsuranceQuery>): TrainInsuranceConfig {
  requireFields(call.body, 'travelType', 'ticketPrice');
  const { code, price, description } = trainInsurance;
  const isOnBusiness = call.body.travelType === 'OnBusiness';
  return {
    trainInsuranceOptionsForBooking: 'Single',
    defaultInsuranceCode: isOnBusiness ? code : undefined,
    canModify: !(isOnBusiness && employeeOf(call).corpId === 'corp-audit'),
    insurances: [{ code: code!, price, description }],
  };
}

const base = '/front/v1/train/';

export const trainBookingArea: Area = {
  signedIn: {
    // The same constant that `passengerOf` charges for business trips, so the fee shown and the
    // fee charged agree.
    [`${base}getBookingServiceFee`]: () => bookingFee,
    '/front/v1/trainInsurance/queryInsurancesForBooking': insurancesForBooking,
    [`${base}placeOrder`]: placeOrder,
    [`${base}queryBookingResult`]: queryBookingResult,
  },
};
