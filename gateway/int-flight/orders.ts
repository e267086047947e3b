/*
 * Shows placed international flight orders and handles their pre-billing, cancellation, refund and
 * change, on top of the order code shared by all products. An order has one unit, its ticket, for
 * each passenger and flight, found by an id made from both. Refund and change requests are first
 * turned into such unit ids, with all checks done, and only then passed to the shared code. A
 * change also takes seats for the new dates, which the stock record of each segment identifies.
 */
import type {
  IntFlightChangeApplyRequest,
  IntFlightOrderDetail,
  IntFlightOrderPassenger,
  IntFlightReturnApplyRequest,
} from '../../src/app/int-flight/order-records.ts';
import { travelApprovalOf } from '../approvals.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt, day } from '../clock.ts';
import { flightStatus } from '../flight/product.ts';
import { cipher, maskDocNo, maskMobile } from '../masks.ts';
import { applyChange, applyReturn, cancel, codeOf, orderOf } from '../orders/orders.ts';
import { preBill } from '../orders/validate-and-place-order.ts';
import { registerProduct } from '../orders/products.ts';
import {
  canBeCancelled,
  canBePaid,
  canUnitBeGivenBack,
  insuranceStatusOf,
  reviewTime,
  unitCodeOf,
} from '../orders/stages.ts';
import type { OrderUnit } from '../orders/stages.ts';
import type { ServerState } from '../server-state.ts';
import { takeSeats } from './offers.ts';
import { seedIntFlightOrders } from './order-seeds.ts';
import { feeOf, intFlightParts, unitIdOf } from './product.ts';
import type { IntFlightOrder, IntFlightProduct, StoredPassenger, StoredSegment } from './product.ts';

registerProduct<IntFlightProduct>({
  bizType: 'IntFlight',
  seeds: seedIntFlightOrders,
  codeOf: flightStatus,
  // Gives back one seat per unit. A unit's leg is an index into the flights of all trips in a row:
  // in a round trip with one flight each way, 0 is the outbound and 1 the return flight. The
  // flattening must therefore keep the order in which legs are numbered. Units without a leg are
  // skipped.
  released(serverState, { product }, units) {
    const segments = product.routes.flatMap(route => route.segments);
    for (const unit of units)
      if (unit.leg !== undefined) takeSeats(serverState, [segments[unit.leg].stock], -1);
  },
  hints: `Flights abroad, by the last digit of their number: 6 costs more when the form opens, 7 when it is priced again,
    8 expires, 9 sells out; a 3 before it means two seats. No business class on Wednesdays
  Orders abroad of all kinds: 何景行
  Colleagues of 林知远 on flights abroad: 张雪莹 needs a new passport soon, 赵国栋 collects miles, 马思敏 has papers for
    香港, too, 周予安 has no passport yet`,
});

export const intFlightOrderOf = (call: Call<object>, id: string | undefined): IntFlightOrder =>
  orderOf<IntFlightProduct>(call, id, 'IntFlight');

const segmentsOf = ({ product }: IntFlightOrder): StoredSegment[] =>
  product.routes.flatMap(route => route.segments);
const unitOf = (order: IntFlightOrder, passengerId: string, segmentId: string): OrderUnit | undefined =>
  order.units.find(({ id }) => id === unitIdOf(passengerId, segmentId));

/**
 * One ticket that can be given back is enough, so a passenger can still return one flight after
 * the other has been refunded. Relies on a unit for each pair of passenger and segment.
 */
const canBeGivenBack = (order: IntFlightOrder, { passengerId }: StoredPassenger): boolean =>
  segmentsOf(order).some(({ segmentId }) =>
    canUnitBeGivenBack(order, unitOf(order, passengerId, segmentId)!),
  );
/** Whether the passenger's tickets can be changed. Tickets that come from a change can't be changed again. */
const canBeChanged = (order: IntFlightOrder, passenger: StoredPassenger): boolean =>
  order.flag !== 'Change' && canBeGivenBack(order, passenger);

function passengerOf(
  serverState: ServerState,
  order: IntFlightOrder,
  passenger: StoredPassenger,
): IntFlightOrderPassenger {
  // The fields taken out here are sent in another form or place. Everything left in the rest goes
  // to the app as stored, so a new private field of StoredPassenger has to be taken out here, too.
  const { fees, insurances, doc, mobile, ...shown } = passenger;
  const { docNo = '' } = doc ?? {};
  // With an empty segment id, unitIdOf gives the prefix that all units of this passenger share.
  // This needs the passenger id to come first in a unit id.
  const insuranceStatus = insuranceStatusOf(
    order,
    order.units.filter(({ id }) => id.startsWith(unitIdOf(passenger.passengerId, ''))),
  );
  return {
    ...shown,
    mobile: mobile && maskMobile(mobile),
    mobileCiphertext: mobile && cipher(mobile),
    doc: doc && { ...doc, docNo: maskDocNo(docNo), docNoCiphertext: cipher(docNo) },
    approvalStatus: travelApprovalOf(serverState, passenger.approvalNo)?.approvalStatus,
    canReturnApply: canBeGivenBack(order, passenger),
    canChangeApply: canBeChanged(order, passenger),
    tickets: order.product.routes.map(({ segments }, trip) => ({
      feeInfo: fees[trip],
      segments: segments.map(({ segmentId }) => {
        const unit = unitOf(order, passenger.passengerId, segmentId)!;
        // The app knows a ticket that is simply booked as 'Success'; the other states use the
        // codes of the shared order stages.
        const ticketStatus = unit.state === 'Booked' ? 'Success' : unitCodeOf(order, unit);
        return { orderSegmentId: segmentId, ticketStatus };
      }),
    })),
    insurances: insurances?.map((insurance, number) => ({
      ...insurance,
      insuranceStatus,
      insuranceNumbers:
        insuranceStatus === 'Purchased' ? `PI${order.id}${passenger.passengerId}${number}` : undefined,
    })),
  };
}

const fareRulesOf = (isBuild: boolean): IntFlightOrderDetail['policy'] => ({
  attentions: '请至少在起飞前3小时到达机场。\n入境需提供返程机票与酒店订单，请提前准备并核对签证有效期。',
  returnPolicyDesc: isBuild
    ? '起飞前7天（含）以前：收取票面价20%；\n起飞前7天以内：收取票面价50%；\n起飞后：仅退未使用税费。'
    : '起飞前可退票，按航空公司规定收取手续费；起飞后仅退未使用税费。',
  changePolicyDesc: isBuild
    ? '起飞前：每次收取500元，并补足差价；\n起飞后：每次收取1000元，并补足差价。'
    : '起飞前可改签，按航空公司规定收取手续费，并补足差价。',
  baggagePolicyDesc: '托运行李：每人2件，每件不超过23KG；\n手提行李：每人1件，不超过8KG。',
});

function detailOf(call: Call): IntFlightOrderDetail {
  const order = intFlightOrderOf(call, call.query['orderId']);
  const { routes, isRoundTrip, passengers, contactInfo, specialNotes, orderSource } = order.product;
  const placedAt = clockAt(order.placedAt);
  // The total is the stored amount, not a new sum of the fees. The stock record is removed from
  // each segment, because it only serves the gateway's seat count.
  return {
    baseInfo: {
      orderId: order.id,
      bigOrderNo: order.bigOrderNo,
      status: codeOf(order),
      payMode: order.payMode,
      travelType: order.travelType,
      routeType: isRoundTrip ? 'RoundTrip' : 'OneWay',
    },
    bookingInfo: { createTime: placedAt, bookingTime: placedAt, orderSource, specialNotes },
    contactInfo: contactInfo && {
      ...contactInfo,
      mobile: maskMobile(contactInfo.mobile),
      mobileCiphertext: cipher(contactInfo.mobile),
    },
    feeInfo: { totalAmount: order.amount },
    policy: fareRulesOf(orderSource === 'Build'),
    passengers: passengers.map(passenger => passengerOf(call.serverState, order, passenger)),
    routes: routes.map(({ penalty, segments }) => ({
      penalty,
      segments: segments.map(({ stock: _stock, ...segment }) => segment),
    })),
    canPayment: canBePaid(order),
    canCancelApply: canBeCancelled(order),
  };
}

/** Finds the tickets of a refund or change request: one for each chosen passenger and flight. */
function ticketsFor(
  order: IntFlightOrder,
  passengerIds: readonly string[],
  segmentIds: readonly string[],
  isAllowed: typeof canBeGivenBack,
): string[] {
  // Filtering by the order drops unknown ids, and the comparison of lengths below then detects
  // them: ids 1 and 9 in an order with one passenger leave one of two. A repeated id is refused in
  // the same way.
  const chosen = order.product.passengers.filter(({ passengerId }) => passengerIds.includes(passengerId));
  const segments = segmentsOf(order).filter(({ segmentId }) => segmentIds.includes(segmentId));
  if (!chosen.length || chosen.length < passengerIds.length || segments.length < segmentIds.length) {
    throw new Refusal(2206, '所选客票不存在');
  }
  // One passenger whose tickets aren't allowed blocks the whole request, so nothing is refunded or
  // changed in part.
  if (!chosen.every(passenger => isAllowed(order, passenger))) throw new Refusal(2208, '所选客票不可退改');
  return chosen.flatMap(({ passengerId }) =>
    segments.map(({ segmentId }) => unitIdOf(passengerId, segmentId)),
  );
}

function returnApply(call: Call<IntFlightReturnApplyRequest>): void {
  requireFields(call.body, 'orderId', 'passengerIds', 'segmentIds');
  const { orderId, passengerIds, segmentIds } = call.body;
  const order = intFlightOrderOf(call, orderId);
  applyReturn(call, order.id, ticketsFor(order, passengerIds, segmentIds, canBeGivenBack));
}

/** Moves a flight to another date, at the same time of day. */
function movedTo(segment: StoredSegment, date: string): StoredSegment {
  // Both dates are read as midnight UTC, so the difference is a whole number of days, negative for
  // an earlier date.
  const days = (Date.parse(date) - Date.parse(segment.departure.dateTime.slice(0, 10))) / 86_400_000;
  // The times are local to each airport. The Z only makes the calculation independent of the
  // server's time zone. A flight from the 1st at 23:30 to the 2nd at 03:10, moved to the 4th,
  // arrives on the 5th at 03:10.
  const later = (dateTime: string) =>
    new Date(Date.parse(`${dateTime.replace(' ', 'T')}Z`) + days * 86_400_000)
      .toISOString()
      .slice(0, 16)
      .replace('T', ' ');
  // The stock has to move as well, or the seats would be counted on the old day.
  return {
    ...segment,
    departure: { ...segment.departure, dateTime: later(segment.departure.dateTime) },
    arrival: { ...segment.arrival, dateTime: later(segment.arrival.dateTime) },
    stock: { ...segment.stock, day: date },
  };
}

/**
 * Changes tickets to other dates: places a new order for the new tickets. The old tickets count as changed
 * once the new ones are issued.
 */
function changeApply(call: Call<IntFlightChangeApplyRequest>): void {
  requireFields(call.body, 'orderId', 'passengerIds', 'segments');
  const { orderId, passengerIds, segments } = call.body;
  // Dates in this form compare correctly as text, which is why the form is tested first. Yesterday
  // is still accepted.
  if (segments.some(({ changeDate }) => !/^\d{4}-\d\d-\d\d$/.test(changeDate) || changeDate < day(-1))) {
    throw new Refusal(98, '请选择改签日期');
  }
  const order = intFlightOrderOf(call, orderId);
  // A segment that is listed twice counts once, with its last date.
  const wishes = new Map(segments.map(({ segmentId, changeDate }) => [segmentId, changeDate]));
  const unitIds = ticketsFor(order, passengerIds, [...wishes.keys()], canBeChanged);
  // Keeps only the chosen flights and drops trips left empty. If just the return flight of a round
  // trip changes, the new order is a one-way trip.
  const routes = order.product.routes
    .map(route => ({
      ...route,
      segments: route.segments
        .filter(({ segmentId }) => wishes.has(segmentId))
        .map(segment => movedTo(segment, wishes.get(segment.segmentId)!)),
    }))
    .filter(route => route.segments.length);
  const free = feeOf({ ticketFee: 0, taxFee: 0 }, 0);
  // The fees need one entry for each remaining trip, since the order detail reads them by the
  // trip's index. They are zero, so the change costs nothing, and insurances aren't carried over.
  const product: IntFlightProduct = {
    ...order.product,
    routes,
    isRoundTrip: routes.length > 1,
    passengers: order.product.passengers
      .filter(({ passengerId }) => passengerIds.includes(passengerId))
      .map(passenger => ({ ...passenger, fees: routes.map(() => free), insurances: undefined })),
  };
  const stocks = routes.flatMap(route => route.segments.map(({ stock }) => stock));
  // Takes a seat on each flight for each passenger. This stays outside the try block: takeSeats
  // checks all stocks before it books any, so after its refusal there is nothing to release.
  takeSeats(call.serverState, stocks, product.passengers.length);
  try {
    const now = Date.now();
    applyChange<IntFlightProduct>(call, order.id, unitIds, {
      ...intFlightParts(product),
      employeeId: order.employeeId,
      travelType: order.travelType,
      payMode: order.payMode,
      sheets: [],
      stage: 'Issuing',
      due: now + reviewTime,
      paidAt: now,
    });
  } catch (error) {
    // Without this, a failed change would leave seats taken that belong to no order.
    takeSeats(call.serverState, stocks, -product.passengers.length);
    throw error;
  }
}

const base = '/front/v1/intFlight/';

export const intFlightOrdersArea: Area = {
  signedIn: {
    [`${base}orderQuery/queryOrderDetail`]: detailOf,
    [`${base}orderProcess/orderPrebilling`]: call =>
      preBill(call, intFlightOrderOf(call, call.query['orderId']), '国际机票'),
    [`${base}orderProcess/cancelApply`]: call => {
      cancel(call, intFlightOrderOf(call, call.query['orderId']).id);
    },
    [`${base}orderProcess/returnApply`]: returnApply,
    [`${base}orderProcess/changeApply`]: changeApply,
  },
};
