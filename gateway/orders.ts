/*
 * Answers the order list of the signed-in employee. A query narrows that employee's orders by tab,
 * status and keyword, gives each a pair of sort values, sorts by them and cuts out one page. The
 * client sends the sort values of its last order back as `searchAfter` to get the next page.
 */
import type {
  OrderCategory,
  OrderListItem,
  OrderListQuery,
  OrderListResult,
} from '../src/app/mine/orders/records.ts';
import { requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { seedOrders } from './order-seeds.ts';
import { employeeOf } from './session.ts';
import { part } from './world.ts';

/** The one record behind all that screens show of an order. */
export interface Order extends Omit<OrderListItem, 'sortValues'> {
  /**
   * Decides who sees the order, and is removed before the order is sent.
   */
  employeeId: string;
  /** The tabs of the order centre that list it. */
  categories: OrderCategory[];
}

const orders = part(seedOrders);

export const ordersOf = (call: Call<object>): Order[] => {
  const { id } = employeeOf(call);
  return orders(call.world).filter(order => order.employeeId === id);
};

/**
 * For a journey with several legs, the departure of the first leg counts.
 */
const travelDate = ({ flight, train, hotel, commonOrder }: Order): string =>
  (flight ?? train)?.routes[0].departureDate ?? hotel?.checkInDate ?? commonOrder?.departureDate ?? '';

/**
 * The text that a keyword is searched in. Stations, airlines and flight numbers aren't part of it.
 */
const names = ({ flight, train, hotel, commonOrder }: Order): string =>
  [
    hotel?.hotelNameCn,
    hotel?.cityName,
    commonOrder?.cityName,
    ...((flight ?? train)?.routes ?? []).flatMap(leg => [leg.departureCityName, leg.arrivalCityName]),
    ...((flight ?? train ?? hotel ?? commonOrder)?.travellers ?? []).map(person => person.travellerName),
  ].join(' ');

/** Trips come in the order of travel, everything else with the latest booking first. */
function getOrders(call: Call<OrderListQuery>): OrderListResult {
  requireFields(call.body, 'pageSize');
  const { searchAfter, pageSize, queryCategory, keyword, status } = call.body;
  const isByTravel = queryCategory === 'ToTravel';
  // `<` binds tighter than `===`, so the earlier date comes first for trips and last in the other
  // lists.
  const rank = (one: string, next: string) => (one === next ? 0 : one < next === isByTravel ? -1 : 1);
  // The id breaks ties between equal dates. Without it, `searchAfter` could skip orders that share
  // a date with the last one shown.
  const compare = ([date, id]: unknown[], [nextDate, nextId]: unknown[]) =>
    rank(String(date), String(nextDate)) || String(id).localeCompare(String(nextId));
  const found = ordersOf(call)
    .filter(order => !queryCategory || order.categories.includes(queryCategory))
    .filter(order => !status?.length || status.includes(order.status))
    .filter(order => !keyword || names(order).includes(keyword))
    .map(order => ({ ...order, sortValues: [isByTravel ? travelDate(order) : order.bookingTime, order.id] }))
    .sort((one, next) => compare(one.sortValues, next.sortValues))
    .filter(order => !searchAfter || compare(order.sortValues, searchAfter) > 0);
  // `found` holds just the orders after `searchAfter`. With 5 left and a page size of 2, two are
  // returned and `hasNext` is true; with exactly 2 left it is false.
  return {
    orders: found
      .slice(0, pageSize)
      .map(({ employeeId: _employee, categories: _categories, ...order }) => order),
    hasNext: found.length > pageSize,
  };
}

export const ordersArea: Area = {
  signedIn: { '/order-service/front/v1/userOrder/getOrders': getOrders },
};
