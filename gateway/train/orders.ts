/*
 * Shows train orders to the signed-in user and handles their cancellation, refund and change.
 * Refunds and changes take two requests: the first stores the current fee under a fee key, and the
 * second brings that key back and is refused if the fee has changed since. The test that fills the
 * refusal reasons in the order details also guards both operations. A change places a new order
 * that carries only the price difference and the fees, and takes its seats once that order is
 * placed. The registration at the top hands the train-specific hooks to the shared order code.
 */
import type {
  TrainChangeFeeRequest,
  TrainChangeRequest,
  TrainOperationFeeInfo,
  TrainRefundRequest,
} from '../../src/app/train/booking-records.ts';
import type {
  TrainOrder,
  TrainOrderPassenger,
  TrainOrderTicketFee,
} from '../../src/app/train/order-records.ts';
import { travelApprovalOf, authorizeHistoryOf } from '../approvals.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt, timeOf } from '../clock.ts';
import { cipher, maskDocNo, maskMobile } from '../masks.ts';
import { invoiceOf } from '../orders/invoices.ts';
import { amountOf, applyChange, applyReturn, cancel, orderOf, pay } from '../orders/orders.ts';
import { preBill } from '../orders/validate-and-place-order.ts';
import { registerProduct } from '../orders/products.ts';
import {
  canBeCancelled,
  canBePaid,
  canUnitBeGivenBack,
  insuranceStatusOf,
  isReturned,
  paymentStatusOf,
  unitCodeOf,
} from '../orders/stages.ts';
import { newId, part } from '../server-state.ts';
import type { ServerState } from '../server-state.ts';
import { checkRepeats, occupying } from './booking.ts';
import { seedTrainOrders } from './order-seeds.ts';
import { routeOf, seatNoOf, trainParts, trainSheetOf, trainStatus } from './product.ts';
import type { StoredPassenger, TrainOrderRecord, TrainProduct } from './product.ts';
import { isLoggedIn } from './rail-accounts.ts';
import { offerOf, seatsLeft, takeSeats } from './search.ts';
import { simulatedFailureOf } from './timetable.ts';

registerProduct<TrainProduct>({
  bizType: 'Train',
  seeds: seedTrainOrders,
  codeOf: trainStatus,
  sheetOf: trainSheetOf,
  // Adds up what ticketFeeOf gives for each passenger, so the refunded total and the fees shown
  // per ticket come from the same calculation.
  refundOf: order =>
    order.product.passengers.reduce((sum, one) => sum + ticketFeeOf(order, one).paymentAmount, 0),
  // The negative count puts seats back into the same stock from which changeTickets takes them.
  released: (serverState, { product }, units) => takeSeats(serverState, product.seats, -units.length),
  raiseFees({ product }) {
    // Each call moves the order one step up the fee table. Quotes given out before then fail in
    // checkQuote if the step makes the fee different.
    product.passedSteps = (product.passedSteps ?? 0) + 1;
  },
  isFreeChangeConfirmed: true,
  hints: `Trains, by the last digit of their number: 9 no seat, 8 a seat comes too late, 7 the rail account has to log in
    again, 6 refused until customer service buys the tickets, 5 cancelled; 4 two cheap seats left, 3 dear classes sold out
  Rail accounts (12306): any password of at least six characters; the last digit of the number asks for 1 an SMS
    code, 2 a proof of the number, 3 or 4 a visit elsewhere, 5 fails. 林知远's is logged in and nearly full, 周予安's has
    expired
  Passengers on trains: 赵国栋 isn't known to the railways, 黄佩珊 has to send a message first, the traveller 孙一诺 is
    too young
  Train orders of all kinds: 何景行; a change to confirm: 林知远 as a member`,
});

const trainOrderOf = (call: Call<object>, id: string | undefined): TrainOrderRecord =>
  orderOf<TrainProduct>(call, id, 'Train');

/**
 * The result is fractional, and negative once the train has left.
 */
const hoursTo = ({ product }: TrainOrderRecord): number =>
  (timeOf(product.route.departureDateTime) - Date.now()) / 3_600_000;

/**
 * The index is the number of limits in hoursBefore that have been passed, so this list needs one
 * entry more than that one.
 */
const feeShares = [0, 0.05, 0.1, 0.2];
/** The refund fee rises to its next step at each of these numbers of hours before departure. */
const hoursBefore = [192, 48, 24];

/** The current refund fee of a ticket. Refunds are free until eight days before departure. */
function feeFor(order: TrainOrderRecord): number {
  const { route, passedSteps = 0 } = order.product;
  const hours = hoursTo(order);
  // With 30 hours left, the limits 192 and 48 are passed but 24 is not, which gives step 2. One
  // passed step on top makes it 3.
  const step = hoursBefore.filter(limit => hours < limit).length + passedSteps;
  // Step 2 of a ticket for 553 costs 10%, rounded down from 55.3 to 55. The cap keeps the index
  // inside the table, however many steps have been added.
  return Math.floor(route.ticketPrice * feeShares[Math.min(step, feeShares.length - 1)]);
}

/**
 * Returns the text that tells the user why this ticket can't be refunded or changed, or undefined
 * if it can. The first reason that applies wins, so an order handled by customer service gives
 * that answer whatever its stage.
 */
function whyNotGivenBack(order: TrainOrderRecord, passenger: StoredPassenger): string | undefined {
  // Units get their ids from the passengers in trainParts, and the lookup relies on that. Giving a
  // passenger a new id without its unit would break it.
  const unit = order.units.find(({ id }) => id === passenger.id)!;
  if (order.product.manualOrder) return '该订单由客服处理，请联系客服退改';
  if (order.stage !== 'Issued') return '该车票尚未出票';
  if (!canUnitBeGivenBack(order, unit)) return '该车票已退改，或正在处理中';
  if (hoursTo(order) <= 0) return '列车已发车';
  return passenger.isFinal ? '该车票已换取纸质车票，请到车站窗口办理' : undefined;
}

function ticketFeeOf(
  order: TrainOrderRecord,
  { ticketFee, insurances = [], returnFee = 0 }: StoredPassenger,
): TrainOrderTicketFee {
  // Only a refund order needs the calculation. Other orders show the fee that was stored when they
  // were placed.
  if (!isReturned(order)) return ticketFee;
  // A ticket that replaced another one is also refunded at its full price. The user has paid this
  // price in two parts: with the old ticket, and as the price difference.
  const price = order.product.route.ticketPrice;
  const insuranceFee = insurances.reduce((sum, { unitPrice }) => sum + unitPrice, 0);
  // For a price of 553, insurance of 30 and a return fee of 60, the user gets 523 back. The return
  // fee already contains the service fee, which is why the service fee is given as 0 below.
  const paymentAmount = price + insuranceFee - returnFee;
  return { ticketFee: price, returnTicketFee: returnFee, insuranceFee, serviceFee: 0, paymentAmount };
}

function shownPassenger(
  serverState: ServerState,
  order: TrainOrderRecord,
  passenger: StoredPassenger,
): TrainOrderPassenger & Partial<StoredPassenger> {
  // The plain document and phone numbers are taken out here so that the spread below can't carry
  // them into the response. Only their masked and enciphered forms are added again.
  const { docNo, mobile, ...shown } = passenger;
  const unit = order.units.find(({ id }) => id === passenger.id)!;
  // One reason decides both the refund and the change. A ticket from an earlier change can still
  // be refunded, so the ban on a second change is added separately below.
  const reason = whyNotGivenBack(order, passenger);
  const approval = travelApprovalOf(serverState, passenger.approvalNo);
  const insuranceStatus = insuranceStatusOf(order, [unit]);
  return {
    ...shown,
    isFinal: undefined,
    returnFee: undefined,
    docNo: maskDocNo(docNo),
    docNoCiphertext: cipher(docNo),
    mobile: mobile && maskMobile(mobile),
    mobileCiphertext: mobile && cipher(mobile),
    status: unitCodeOf(order, unit),
    ...approval,
    approvalInfo: approval,
    overrunInfo: passenger.overrunInfo && {
      ...passenger.overrunInfo,
      authorizeStatus: order.sheets[0]?.status ?? 'None',
      authorizeHis: authorizeHistoryOf(serverState, order),
    },
    ticketFee: ticketFeeOf(order, passenger),
    insurances: passenger.insurances?.map(insurance => ({
      ...insurance,
      insuranceStatus,
      insuranceNumbers:
        insuranceStatus === 'Purchased'
          ? `TA${passenger.id.replaceAll('-', '').slice(0, 12).toUpperCase()}`
          : undefined,
    })),
    operation: {
      canBePaid: canBePaid(order),
      canBeCanceled: canBeCancelled(order),
      canBeReturned: !reason,
      canBeChanged: !reason && order.flag !== 'Change',
      reasonForCannotReturn: reason,
      reasonForCannotChange: reason ?? (order.flag === 'Change' ? '改签后的车票不能再次改签' : undefined),
    },
  };
}

function detailOf(call: Call): TrainOrder {
  const order = trainOrderOf(call, call.query['orderId']);
  const { product, stage, due, units } = order;
  // These are built first because allTicketsEqual compares the fees as shown, which for a refund
  // order differ from the stored ones. Tickets count as equal if their fees and their number of
  // insurances match.
  const passengers = product.passengers.map(passenger => shownPassenger(call.serverState, order, passenger));
  const { contactInfo, route } = product;
  const isIssued = stage === 'Issued';
  return {
    id: order.id,
    bigOrderNo: order.bigOrderNo,
    status: trainStatus(stage, units),
    orderFlag: isReturned(order) ? 'Return' : order.flag,
    paymentAmount: amountOf(order),
    paymentStatus: paymentStatusOf(order),
    payMode: order.payMode,
    expirationDateTime: stage === 'UnPaid' && due ? clockAt(due) : undefined,
    bookingDateTime: clockAt(order.placedAt),
    travelType: order.travelType,
    manualOrder: product.manualOrder,
    turnToManualBooking: product.turnToManualBooking,
    loginUsername: product.loginUsername,
    ticketNo: isIssued ? `E${order.id}` : undefined,
    ticketGate: isIssued ? 'B12' : undefined,
    allTicketsEqual:
      new Set(passengers.map(one => JSON.stringify([one.ticketFee, one.insurances?.length]))).size < 2,
    invoice: invoiceOf(call, order),
    contactInfo: contactInfo && {
      ...contactInfo,
      mobile: contactInfo.mobile && maskMobile(contactInfo.mobile),
      mobileCiphertext: contactInfo.mobile && cipher(contactInfo.mobile),
    },
    route,
    passengers,
  };
}

/**
 * A fee for a refund or change that the app has shown to the user. The user can accept it for five minutes,
 * unless the fee changes before.
 */
interface Quote {
  /**
   * Ties the key to one order, so that a fee quoted for another order isn't accepted.
   */
  orderId: string;
  /**
   * The railway fee for one ticket, without the service fee. This is the part that checkQuote
   * compares with the current fee.
   */
  fee: number;
  serviceFee: number;
  /**
   * The last moment of validity, in milliseconds like Date.now().
   */
  until: number;
}
/**
 * Kept in the server state, so quotes belong to one state and aren't shared between several.
 */
const quotes = part(() => new Map<string, Quote>());
const quoteLifetime = 5 * 60_000;

function quote(call: Call<object>, order: TrainOrderRecord, fee: number): TrainOperationFeeInfo {
  const price = { fee, serviceFee: serviceFeeOf(order) };
  const feeKey = newId();
  quotes(call.serverState).set(feeKey, { ...price, orderId: order.id, until: Date.now() + quoteLifetime });
  return { ...price, feeKey, description: '以铁路部门实际收取为准' };
}
/**
 * The fee for changing a ticket. It is 0 unless the new ticket is cheaper: then it is subtracted from the
 * price difference that the user gets back.
 */
const changeFeeFor = (order: TrainOrderRecord, newPrice: number): number =>
  newPrice < order.product.route.ticketPrice ? feeFor(order) : 0;
/**
 * Charged per ticket: both returnTickets and changeTickets add it for each chosen passenger.
 */
const serviceFeeOf = ({ travelType }: TrainOrderRecord): number => (travelType === 'OnBusiness' ? 5 : 0);

/**
 * Returns the stored quote if it still holds. The caller passes in the fee as it is now, because
 * refunds and changes work it out differently.
 */
function checkQuote(call: Call<object>, order: TrainOrderRecord, feeKey: string, feeNow: number): Quote {
  const found = quotes(call.serverState).get(feeKey);
  // An unknown key gives undefined here, which never equals the order id, so it is refused like a
  // key of another order or an expired one.
  if (found?.orderId !== order.id || found.until < Date.now()) {
    throw new Refusal(2210, '手续费信息已过期，请重新确认');
  }
  // Time alone can cause this: a ticket for 553 quoted 27 just over 48 hours before departure
  // costs 55 a few minutes later.
  if (found.fee !== feeNow) throw new Refusal(2210, '手续费已变化，请重新确认');
  return found;
}

/**
 * Returns the chosen passengers in the order in which they are stored, not in that of the request.
 * It throws if even one of them can't be given back, so a request is never carried out in part.
 */
function checkTickets(
  call: Call<object>,
  order: TrainOrderRecord,
  passengerIds: readonly string[],
): StoredPassenger[] {
  const chosen = order.product.passengers.filter(({ id }) => passengerIds.includes(id));
  // An id given twice also ends here, since it finds one passenger but counts as two ids.
  if (!chosen.length || chosen.length < passengerIds.length) throw new Refusal(2206, '所选车票不存在');
  const reason = chosen.map(passenger => whyNotGivenBack(order, passenger)).find(Boolean);
  if (reason) throw new Refusal(2208, reason);
  const { loginUsername } = order.product;
  // Orders without a rail account skip this. For the others, the account has to be the one last
  // logged in to, with a login that is still valid.
  if (loginUsername && !isLoggedIn(call, loginUsername)) {
    throw new Refusal(3, '12306账号登录已失效，请重新登录后再试');
  }
  return chosen;
}

/**
 * Makes the handler for one of the two refund routes. The flag says whether the route is meant for
 * orders that were turned over to manual booking.
 */
const returnTickets =
  (byAgents: boolean) =>
  (call: Call<TrainRefundRequest>): void => {
    requireFields(call.body, 'orderId', 'feeKey', 'passengerIds');
    const order = trainOrderOf(call, call.body.orderId);
    // The double negation turns a missing flag into false, so that ordinary orders match the
    // ordinary route.
    if (!!order.product.turnToManualBooking !== byAgents) throw new Refusal(98, '退票方式与订单不符');
    const chosen = checkTickets(call, order, call.body.passengerIds);
    const { fee, serviceFee } = checkQuote(call, order, call.body.feeKey, feeFor(order));
    applyReturn(call, order.id, call.body.passengerIds);
    // Comes after applyReturn, so a refusal thrown there leaves no fee on the tickets. Each ticket
    // bears the whole fee: 55 and a service fee of 5 make 60 for each passenger.
    for (const passenger of chosen) passenger.returnFee = fee + serviceFee;
  };

function getChangeFee(call: Call<TrainChangeFeeRequest>): TrainOperationFeeInfo {
  requireFields(call.body, 'orderId', 'route');
  const { price } = offerOf(call.serverState, call.body.route);
  const order = trainOrderOf(call, call.body.orderId);
  return quote(call, order, changeFeeFor(order, price));
}

/**
 * Places the order that replaces the chosen tickets. The user pays only the price difference and the fees.
 */
function changeTickets(call: Call<TrainChangeRequest>): string {
  const { serverState, body } = call;
  requireFields(body, 'orderId', 'feeKey', 'passengerIds', 'route');
  const order = trainOrderOf(call, body.orderId);
  // Has to be checked here because checkTickets lets such tickets pass, as they may still be
  // refunded.
  if (order.flag === 'Change') throw new Refusal(2209, '改签后的车票不能再次改签');
  const chosen = checkTickets(call, order, body.passengerIds);
  const offer = offerOf(serverState, body.route);
  // The fee is worked out for the train in this request. A key with fee 0 from a dearer train is
  // therefore refused if the new train is cheaper and the change now costs something.
  const { fee: changeTicketFee, serviceFee } = checkQuote(
    call,
    order,
    body.feeKey,
    changeFeeFor(order, offer.price),
  );
  // This and the check for repeats come before applyChange, so a refusal leaves the old order and
  // the seats as they were.
  if (seatsLeft(serverState, offer.seats) < chosen.length) throw new Refusal(8, '余票不足，请重新选择');
  checkRepeats(call, chosen, offer.seats, order.travelType);
  // Negative if the new train is cheaper. Going from 553 to 400 with a fee of 55 and a service fee
  // of 5 gives -153 + 60 = -93 per ticket, which the user gets back.
  const difference = offer.price - order.product.route.ticketPrice;
  // Starts from the old product to keep data such as the contact and the rail account. Whatever
  // belongs to the old journey is replaced, including the skipped fee steps, and the passengers
  // get new ids because the units of the new order are made from them.
  const product: TrainProduct = {
    ...order.product,
    passedSteps: undefined,
    tempId: newId(),
    simulatedFailure: simulatedFailureOf(body.route.trainNo),
    route: routeOf(offer.trip, offer.day, body.route.seatType),
    seats: offer.seats,
    passengers: chosen.map((passenger, index) => ({
      ...passenger,
      id: newId(),
      seatNo: seatNoOf(body.route.seatType, index, body.chooseSeats?.[index]),
      ticketFee: {
        ticketFee: difference,
        changeTicketFee,
        serviceFee,
        paymentAmount: difference + changeTicketFee + serviceFee,
      },
    })),
  };
  const { from, to } = offer.trip;
  applyChange<TrainProduct>(call, order.id, body.passengerIds, {
    ...trainParts(product, [from.station.cityName ?? '', to.station.cityName ?? '']),
    ...occupying(body.route.trainNo, false),
    employeeId: order.employeeId,
    travelType: order.travelType,
    payMode: order.payMode,
    sheets: [],
  });
  takeSeats(serverState, offer.seats, chosen.length);
  // The app gets the temporary id rather than the order id, and polls with it until the seats are
  // reserved.
  return product.tempId!;
}

/**
 * Completes a change for which nothing is left to pay, with an amount of zero or below. A change
 * with a positive amount has to go through payment instead.
 */
function confirmChange(call: Call): void {
  const { id, amount, flag, payMode } = trainOrderOf(call, call.query['orderId']);
  if (flag !== 'Change' || amount > 0) throw new Refusal(2204, '该订单需要支付');
  pay(call, id, amount, payMode);
}

const base = '/front/v1/train/';

export const trainOrdersArea: Area = {
  signedIn: {
    [`${base}getTrainOrder`]: detailOf,
    [`${base}getTrainOrderWithDesensitization`]: detailOf,
    [`${base}cancelOrder`]: call => {
      cancel(call, trainOrderOf(call, call.query['orderId']).id);
      return '已占席位将自动释放';
    },
    [`${base}preBill`]: call => preBill(call, trainOrderOf(call, call.query['orderId']), '火车票'),
    [`${base}confirmChange`]: confirmChange,
    // The quoted fee is for a single ticket, however many the user then chooses. Its key works for
    // either refund route, as far as the order matches that route.
    [`${base}getReturnFee`]: call => {
      const order = trainOrderOf(call, call.query['orderId']);
      return quote(call, order, feeFor(order));
    },
    [`${base}applyReturn`]: returnTickets(false),
    [`${base}applyReturnForTurnToManualBooking`]: returnTickets(true),
    [`${base}getChangeFee`]: getChangeFee,
    [`${base}applyChange`]: changeTickets,
  },
};
