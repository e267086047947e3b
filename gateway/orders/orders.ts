import type { BizType } from '../../src/app/core/constants/api-enums.ts';
import type { TravelType } from '../../src/app/core/constants/kinds.ts';
import type { OrderListItem, OrderListQuery, OrderListResult } from '../../src/app/mine/orders/records.ts';
import type { OrderPaymentDeadlineQuery, UnpaidOrderCounts } from '../../src/app/mine/user-order-records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt, timeOf } from '../clock.ts';
import { allProducts, productOf } from './products.ts';
import {
  canBeCancelled,
  canBePaid,
  canUnitBeGivenBack,
  categoriesOf,
  codeOf,
  decidedStep,
  dueOf,
  dueStep,
  firstStep,
  isHeld,
  isReturned,
  paidStep,
  reviewTime,
} from './stages.ts';
import type { OrderState, OrderUnit } from './stages.ts';
import { employeeOf } from '../session.ts';
import { part } from '../server-state.ts';
import type { ServerState } from '../server-state.ts';

export { codeOf };

/** An order of any product. Lists, detail pages and authorisations are all made from this record. */
export interface Order<Product = unknown> extends OrderState {
  /**
   * Has only digits, so that the app's back button recognises the id in a URL. From "orders/flight-detail/5",
   * the button must open "orders", because "orders/flight-detail" without an id isn't a page.
   */
  id: string;
  bigOrderId: string;
  bigOrderNo: string;
  employeeId: string;
  travelType: TravelType;
  /** The id of the order whose tickets are replaced by this one. */
  originId?: string;
  amount: number;
  placedAt: number;
  /** The data of the flight, train or hotel that order lists show. */
  summary: Pick<OrderListItem, 'flight' | 'train' | 'hotel' | 'commonOrder'>;
  product: Product;
}

export type NewOrder<Product = unknown> = Omit<
  Order<Product>,
  'id' | 'bigOrderId' | 'bigOrderNo' | 'placedAt'
>;

const orders = part(serverState => allProducts().flatMap(product => product.seeds(serverState)));

const release = (serverState: ServerState, order: Order, units: readonly OrderUnit[]): void =>
  productOf(order).released?.(serverState, order, units);

function applyStep(serverState: ServerState, order: Order, step: Partial<OrderState>): void {
  const before = order.stage;
  Object.assign(order, step);
  if (order.stage === before) return;
  const isOver = order.stage === 'Cancelled' || order.stage === 'Failed';
  if (isOver) {
    release(serverState, order, order.units);
    for (const sheet of order.sheets) if (sheet.status === 'WaitAuthorize') sheet.status = 'Cancelled';
  }
  if (!order.originId || !(isOver || order.stage === 'Issued')) return;
  // This order may replace tickets of an older order. Once this order is ticketed, those count as changed. If
  // it is cancelled or fails, they are valid again.
  const origin = orders(serverState).find(({ id }) => id === order.originId);
  const replaced = (origin?.units ?? []).filter(unit => unit.changeId === order.id);
  for (const unit of replaced) {
    unit.state = isOver ? 'Booked' : 'Changed';
    if (isOver) delete unit.changeId;
  }
  if (origin && !isOver && replaced.length) release(serverState, origin, replaced);
}

/**
 * The time of the order's next step. An order that still waits for its authorisation is cancelled when the
 * trip begins; a hotel order, at noon after the first night.
 */
function nextStepAt(order: Order): number | undefined {
  if (order.stage !== 'InApproval') return order.due;
  const [start] = travelDates(order);
  return start.length > 10 ? timeOf(start) : timeOf(`${start} 00:00:00`) + 36 * 3_600_000;
}

/** All orders in their current state: runs every step that is due by now. */
export function allOrders(serverState: ServerState): Order[] {
  const now = Date.now();
  const all = orders(serverState);
  for (const order of all) {
    for (let at = nextStepAt(order); at !== undefined && at <= now; at = nextStepAt(order)) {
      applyStep(serverState, order, dueStep(order, at));
    }
  }
  return all;
}

/** The orders that the user has placed. */
export function ordersOf(call: Call<object>): Order[] {
  const { id } = employeeOf(call);
  return allOrders(call.serverState).filter(order => order.employeeId === id);
}

/**
 * Whether the search for double bookings ignores this order, because it is a private trip. Private trips that
 * another user has booked are always ignored. The user's own are ignored if the new booking is for business.
 * `travelType` is the type of the new booking, if the app already knows it.
 */
export const isPrivateFrom = (call: Call<object>, order: Order, travelType?: TravelType): boolean =>
  order.travelType === 'OnPrivate' &&
  (order.employeeId !== employeeOf(call).id || travelType === 'OnBusiness');

/**
 * Finds an order that the user has placed or has to authorise. With `bizType`, the order must belong to that
 * product.
 */
export function orderOf<Product = unknown>(
  call: Call<object>,
  id: string | undefined,
  bizType?: Order['bizType'],
): Order<Product> {
  if (!id) throw new Refusal(98, '参数错误: orderId');
  const reader = employeeOf(call).id;
  const order = allOrders(call.serverState).find(one => one.id === String(id));
  const mayRead = order?.employeeId === reader || order?.sheets.some(sheet => sheet.auditorId === reader);
  if (!order || !mayRead || (bizType && order.bizType !== bizType)) throw new Refusal(2201, '订单不存在');
  return order as Order<Product>;
}

function ownOrder(call: Call<object>, id: string): Order {
  const order = orderOf(call, id);
  if (order.employeeId !== employeeOf(call).id) throw new Refusal(2202, '您没有权限操作该订单');
  return order;
}

/** Stores a new order. The caller must have checked the request before. */
export function place<Product>(call: Call<object>, order: NewOrder<Product>): Order<Product> {
  const all = orders(call.serverState);
  const now = Date.now();
  const id = String(261_000_001 + all.length);
  const placed: Order<Product> = {
    ...order,
    ...firstStep(order, order.amount, now),
    id,
    bigOrderId: `8${id}`,
    bigOrderNo: `${order.bizType[0]}${clockAt(now).slice(2, 10).replaceAll('-', '')}${id.slice(-5)}`,
    placedAt: now,
  };
  if (placed.stage !== order.stage) placed.paidAt = now;
  all.push(placed);
  return placed;
}

/** Returns the order if the user may pay this amount for it now. Refuses the payment otherwise. */
export function payable(call: Call<object>, id: string, amount: number): Order {
  const order = ownOrder(call, id);
  if (!canBePaid(order))
    throw new Refusal(2203, order.paidAt ? '订单已支付，请勿重复支付' : '订单当前不能支付');
  if (Math.round(amount * 100) !== Math.round(order.amount * 100)) {
    throw new Refusal(2204, '支付金额与订单金额不一致');
  }
  return order;
}

/** Marks an order as paid. All payment methods end here. */
export function pay(call: Call<object>, id: string, amount: number, payMode: Order['payMode']): Order {
  const order = payable(call, id, amount);
  const now = Date.now();
  applyStep(call.serverState, order, { ...paidStep(order, now), payMode, paidAt: now });
  return order;
}

export function cancel(call: Call<object>, id: string): Order {
  const order = ownOrder(call, id);
  if (!canBeCancelled(order)) throw new Refusal(2205, '订单当前不能取消');
  applyStep(call.serverState, order, { stage: 'Cancelled', due: undefined });
  return order;
}

function unitsToGiveBack(order: Order, unitIds: readonly string[]): OrderUnit[] {
  const units = order.units.filter(unit => unitIds.includes(unit.id));
  if (!units.length || units.length !== new Set(unitIds).size)
    throw new Refusal(2206, '所选客票或房间不存在');
  if (!units.every(unit => canUnitBeGivenBack(order, unit))) {
    throw new Refusal(2207, '客服正在处理您的订单，请勿重复申请');
  }
  return units;
}

export function applyReturn(call: Call<object>, id: string, unitIds: readonly string[]): Order {
  const order = ownOrder(call, id);
  const units = unitsToGiveBack(order, unitIds);
  for (const unit of units) Object.assign(unit, { state: 'ReturnApply', due: Date.now() + reviewTime });
  order.due = dueOf(order.units);
  release(call.serverState, order, units);
  return order;
}

/**
 * Changes tickets: places the order for the new tickets. The old tickets count as changed once the new order
 * is ticketed.
 */
export function applyChange<Product>(
  call: Call<object>,
  id: string,
  unitIds: readonly string[],
  change: Omit<NewOrder<Product>, 'flag' | 'originId'>,
): Order<Product> {
  const units = unitsToGiveBack(ownOrder(call, id), unitIds);
  const placed = place(call, { ...change, flag: 'Change', originId: id } as NewOrder<Product>);
  for (const unit of units) Object.assign(unit, { state: 'ChangeApply', changeId: placed.id });
  return placed;
}

/** Called when an employee has approved or rejected the authorisation of an order. */
export function sheetDecided(
  serverState: ServerState,
  orderId: string,
  sheetId: string,
  isPassed: boolean,
): void {
  const order = allOrders(serverState).find(one => one.id === orderId);
  const sheet = order?.sheets.find(one => one.id === sheetId);
  if (!order || !sheet) return;
  sheet.status = isPassed ? 'Passed' : 'Rejected';
  applyStep(serverState, order, decidedStep(order, Date.now()));
}

/** The order's summary without travellers whose tickets or nights were all refunded or changed. */
function withRemainingTravellers(
  { flight, train, hotel }: Order['summary'],
  units: readonly OrderUnit[],
  held: readonly OrderUnit[],
): Order['summary'] {
  const namesOf = (some: readonly OrderUnit[]) => new Set(some.flatMap(({ name }) => name.split('、')));
  const [all, staying] = [namesOf(units), namesOf(held)];
  const still = <Product extends { travellers?: readonly { travellerName: string }[] }>(product?: Product) =>
    product && {
      ...product,
      travellers: product.travellers?.filter(
        ({ travellerName: name }) => staying.has(name) || !all.has(name),
      ),
    };
  return { flight: still(flight), train: still(train), hotel: still(hotel) };
}

/**
 * The order as the itinerary shows it: without refunded tickets and nights, unless all of them were refunded.
 */
function summaryOf({ summary, units }: Order): Order['summary'] {
  const held = units.filter(isHeld);
  const { flight, train, hotel } = withRemainingTravellers(summary, units, held);
  const isUsed = (_: unknown, leg: number) => held.some(unit => (unit.leg ?? leg) === leg);
  if (flight?.routes.some(isUsed)) return { flight: { ...flight, routes: flight.routes.filter(isUsed) } };
  if (train?.routes.some(isUsed)) return { train: { ...train, routes: train.routes.filter(isUsed) } };
  const nights = held.flatMap(({ night }) => night ?? []).sort();
  if (!hotel || !nights.length) return summary;
  return {
    hotel: {
      ...hotel,
      checkInDate: nights[0],
      checkOutDate: clockAt(timeOf(`${nights.at(-1)} 00:00:00`) + 86_400_000).slice(0, 10),
      days: new Set(nights).size,
      roomsCount: Math.max(...nights.map(night => nights.filter(one => one === night).length)),
    },
  };
}

/**
 * The price that the list of upcoming trips shows for an order: without the tickets or nights that were
 * refunded or changed, and without their share of the service fees. An order of which nothing is left isn't
 * in that list.
 */
function heldAmountOf(order: Order): number {
  const { amount, units } = order;
  const { priceOf } = productOf(order);
  const held = units.filter(isHeld);
  if (!priceOf || !held.length) return amount;
  const costOf = (some: readonly OrderUnit[]) => some.reduce((sum, unit) => sum + priceOf(order, unit), 0);
  const fees = ((amount - costOf(units)) * held.length) / units.length;
  return Math.round((costOf(held) + fees) * 100) / 100;
}

/** The amount that the order shows: its price or, after a complete refund, the refunded amount. */
export function amountOf(order: Order): number {
  const { refundOf } = productOf(order);
  return refundOf && isReturned(order) ? Math.round(refundOf(order) * 100) / 100 : order.amount;
}

function travelDates(order: Order): [start: string, end: string] {
  const { flight, train, hotel, commonOrder } = summaryOf(order);
  const routes = (flight ?? train)?.routes;
  if (routes) return [routes[0].departureDate, routes[routes.length - 1].arrivalDate];
  if (hotel) return [hotel.checkInDate, `${hotel.checkOutDate} 12:00:00`];
  return [commonOrder?.departureDate ?? '', commonOrder?.arrivalDate ?? ''];
}

const categories = (order: Order) => categoriesOf(order, timeOf(travelDates(order)[1]) < Date.now());

const searchText = ({ summary: { flight, train, hotel, commonOrder } }: Order): string =>
  [
    hotel?.hotelNameCn,
    hotel?.cityName,
    commonOrder?.cityName,
    ...((flight ?? train)?.routes ?? []).flatMap(leg => [leg.departureCityName, leg.arrivalCityName]),
    ...((flight ?? train ?? hotel ?? commonOrder)?.travellers ?? []).map(person => person.travellerName),
  ].join(' ');

/**
 * Returns a page of the order list. Upcoming trips are sorted by date of travel, all other lists start with
 * the latest booking.
 */
function getOrders(call: Call<OrderListQuery>): OrderListResult {
  requireFields(call.body, 'pageSize');
  const { searchAfter, pageSize, queryCategory, keyword, status } = call.body;
  const isByTravel = queryCategory === 'ToTravel';
  const rank = (one: string, next: string) => (one === next ? 0 : one < next === isByTravel ? -1 : 1);
  const compare = ([date, id]: unknown[], [nextDate, nextId]: unknown[]) =>
    rank(String(date), String(nextDate)) || String(id).localeCompare(String(nextId));
  const found = ordersOf(call)
    .filter(order => !queryCategory || categories(order).includes(queryCategory))
    .filter(order => !keyword || searchText(order).includes(keyword))
    .map((order): OrderListItem => {
      const bookingTime = clockAt(order.placedAt);
      return {
        id: order.id,
        bizType: order.bizType,
        status: codeOf(order),
        totalAmount: isByTravel ? heldAmountOf(order) : amountOf(order),
        bookingTime,
        sortValues: [isByTravel ? travelDates(order)[0] : bookingTime, order.id],
        ...(isByTravel ? summaryOf(order) : order.summary),
      };
    })
    .filter(order => !status?.length || status.includes(order.status))
    .sort((one, next) => compare(one.sortValues, next.sortValues))
    .filter(order => !searchAfter || compare(order.sortValues, searchAfter) > 0);
  return { orders: found.slice(0, pageSize), hasNext: found.length > pageSize };
}

function getUnPaidOrders(call: Call): UnpaidOrderCounts {
  const unpaid = ordersOf(call).filter(order => order.stage === 'UnPaid');
  return {
    items: allProducts().map(({ bizType }) => ({
      bizType: bizType as BizType,
      count: unpaid.filter(order => order.bizType === bizType).length,
    })),
  };
}

function getOrderPaymentDeadline(call: Call<OrderPaymentDeadlineQuery>) {
  requireFields(call.body, 'bigOrderId', 'orderId', 'bizType');
  const { stage, due } = orderOf(call, call.body.orderId);
  const hasDeadline = stage === 'UnPaid' && due !== undefined;
  return { hasDeadline, paymentDeadline: hasDeadline ? new Date(due).toISOString() : undefined };
}

export const ordersArea: Area = {
  open: {
    // For tests: makes the gateway do its next step for an order at once, such as issuing the tickets. Uses
    // the latest order if the query has no order id.
    '/__gateway/due': ({ serverState, query }) => {
      const id = query['orderId'];
      const order = id ? orders(serverState).find(one => one.id === id) : orders(serverState).at(-1);
      if (order?.due === undefined) throw new Refusal(98, `没有待执行的步骤: ${id}`);
      order.due = Date.now();
      for (const unit of order.units) if (unit.due) unit.due = order.due;
      allOrders(serverState);
      return { orderId: order.id, stage: order.stage };
    },
    // For tests: raises the refund and change fees of an order to the next step of its fee table.
    '/__gateway/raise-fees': ({ serverState, query }) => {
      const order = orders(serverState).find(one => one.id === query['orderId']);
      const { raiseFees } = order ? productOf(order) : {};
      if (!order || !raiseFees) throw new Refusal(98, `没有退改费用可调整: ${query['orderId']}`);
      raiseFees(order);
      return { orderId: order.id };
    },
  },
  signedIn: {
    '/order-service/front/v1/userOrder/getOrders': getOrders,
    '/front/v1/user-order/getUnPaidOrders': getUnPaidOrders,
    '/front/v1/user-order/getOrderPaymentDeadline': getOrderPaymentDeadline,
  },
};
