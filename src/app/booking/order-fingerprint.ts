import { isOrderInPhase } from '@app/core/constants/order-states';
import { includesId, isSameId } from '@app/core/navigation/same-id';
import { shortHash } from '@app/core/session/short-hash';
import type { HotelStay, ListedFlight, ListedTrain, OrderListItem } from '@app/mine/orders/records';
import type { PersonName } from '@app/people/records';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { comparableName } from '@app/shared/format/names/printed-text';

/** The trip of a new booking. The app looks for the same trip among the user's earlier orders. */
export interface WantedTrip {
  /** Without the room type: another room in the same hotel for the same nights is a duplicate, too. */
  readonly hotel?: Partial<Pick<HotelStay, 'hotelNameCn' | 'checkInDate' | 'checkOutDate'>>;
  readonly flight?: { readonly routes?: readonly Pick<ListedFlight, 'flightNo' | 'departureDate'>[] };
  readonly train?: {
    readonly routes?: readonly Pick<
      ListedTrain,
      'departureStationName' | 'arrivalStationName' | 'departureDate'
    >[];
  };
}

/** All names under which the order list may show one person, such as the Chinese and the English name. */
export type NamesOfOne = readonly (string | null | undefined)[];

export const namesOfOne = (person: PersonName): NamesOfOne => [
  NameUtils.getName(person),
  NameUtils.getName(person, true),
];

/** Trip and travellers of an order, by which a duplicate is recognised. */
export interface OrderFingerprint {
  readonly trip: WantedTrip;
  readonly people: readonly NamesOfOne[];
}

/** An order of the last hour, as the device stores it. */
export interface SentOrder {
  /** When the order was sent, or when its latest payment got no result, by the phone's clock. */
  readonly since: number;
  /**
   * Hashes by which a second booking of the same trip is recognised. Each is made of the trip and a
   * traveller's Chinese or English name. The names themselves are not stored. Empty if the user has opened the order
   * from the order list: it may be one whose response got lost.
   */
  readonly marks: readonly string[];
  /** Id of the order, once the app has received it or has found the order in the order list. */
  readonly orderId?: string;
  /**
   * Why the app asks before it orders the same trip again. "order": the user hasn't seen the order yet. "payment": a
   * payment of the order may still succeed. Undefined if the user knows the order.
   */
  readonly unconfirmed?: 'order' | 'payment';
}

/**
 * An unconfirmed order is forgotten after an hour. By then the user has seen and paid the order, or the
 * gateway has cancelled it.
 */
const lifeMs = 60 * 60_000;
/**
 * The phone's clock may be up to 5 minutes ahead of the gateway's. So the order list may show a booking time
 * that is up to 5 minutes before the moment at which the phone sent the order.
 */
const clockRoomMs = 5 * 60_000;

const dayOf = (moment?: string | null): string => moment?.slice(0, 10) ?? '';

/** The trip as text. A booking form and the order that it placed give the same text. */
const tripTextOf = ({ hotel, flight, train }: WantedTrip): string =>
  [
    hotel && [hotel.hotelNameCn, dayOf(hotel.checkInDate), dayOf(hotel.checkOutDate)],
    flight?.routes?.map(({ flightNo, departureDate }) => [flightNo, dayOf(departureDate)]),
    train?.routes?.map(({ departureStationName, arrivalStationName, departureDate }) => [
      departureStationName,
      arrivalStationName,
      // A timestamp, because the order list may write the time in another form than the booking form.
      timestampOf(departureDate),
    ]),
  ].join('|');

export const marksOf = ({ trip, people }: OrderFingerprint): string[] =>
  people.flatMap(names =>
    names.flatMap(name => (name ? shortHash(`${tripTextOf(trip)}|${comparableName(name)}`) : [])),
  );

/**
 * Drops the orders that are too old to matter. An order stays stored a little longer than the app asks about it, so that
 * it isn't taken for a later one without a response.
 */
export const recentOrders = (sent: readonly SentOrder[], now: number): SentOrder[] =>
  sent.filter(({ since }) => Math.abs(now - since) < lifeMs + clockRoomMs);

/** True if the order is for the same trip and has at least one of the travellers. */
export const isAbout = (fingerprint: OrderFingerprint, { marks }: Pick<SentOrder, 'marks'>): boolean =>
  marksOf(fingerprint).some(mark => marks.includes(mark));

function isOrderOf(order: OrderListItem, fingerprint: OrderFingerprint): boolean {
  const travellers = (order.hotel ?? order.flight ?? order.train)?.travellers;
  // An order that lists no travellers matches by its trip alone.
  if (!travellers?.length) return tripTextOf(order) === tripTextOf(fingerprint.trip);
  return isAbout(fingerprint, {
    marks: marksOf({ trip: order, people: travellers.map(({ travellerName }) => [travellerName]) }),
  });
}

/** Returns the unconfirmed orders for this trip. */
export const unconfirmedFor = (
  fingerprint: OrderFingerprint,
  sent: readonly SentOrder[],
  now: number,
): SentOrder[] =>
  sent.filter(
    order => order.unconfirmed && Math.abs(now - order.since) < lifeMs && isAbout(fingerprint, order),
  );

/**
 * Returns the id of the unconfirmed order that 查看订单 opens, or undefined if the app doesn't have it. An order that the
 * user hasn't seen comes before one with a running payment.
 */
export function earlierOrderIdOf(unconfirmed: readonly SentOrder[]): string | undefined {
  const unseen = unconfirmed.filter(order => order.unconfirmed === 'order');
  return (unseen.length ? unseen : unconfirmed).flatMap(({ orderId }) => orderId ?? []).at(-1);
}

/**
 * False if the order was cancelled or has failed, or if a refund, change or cancellation is under way: the user has
 * opened such an order.
 */
const isLive = ({ bizType, status }: OrderListItem): boolean =>
  !isOrderInPhase(bizType, status, 'failed', 'afterSales', 'over');

/**
 * Looks for the unconfirmed orders for this trip in the order list, and stores their ids. Those that were cancelled are
 * known from now on. An order that the app has no id of may be any listed one for the same trip that wasn't sent
 * with another id. But if that one was cancelled, the user must have opened it: otherwise, it could be a third order.
 * If the list has fewer orders than were sent, the latest ones stay as they are: the gateway may still be creating them.
 */
export function matchListed(
  fingerprint: OrderFingerprint,
  sent: readonly SentOrder[],
  now: number,
  listed: readonly OrderListItem[],
): readonly SentOrder[] {
  const unconfirmed = unconfirmedFor(fingerprint, sent, now);
  const start = Math.min(...unconfirmed.map(({ since }) => since)) - clockRoomMs;
  const opened = sent.filter(({ marks }) => !marks.length);
  const openedOf = ({ id }: OrderListItem) => opened.find(({ orderId }) => isSameId(orderId, id));
  const sentIds = sent.filter(order => !opened.includes(order)).map(({ orderId }) => orderId);
  const candidates = listed.filter(
    order =>
      // Keep orders without a booking time as well: one of them may be the unconfirmed order.
      !(timestampOf(order.bookingTime) < start) &&
      !includesId(sentIds, order.id) &&
      isOrderOf(order, fingerprint) &&
      (isLive(order) || openedOf(order)),
  );
  // First those that the user hasn't opened yet: the question must lead to them.
  const queue = [...candidates.filter(order => !openedOf(order)), ...candidates.filter(openedOf)];
  return sent.map(order => {
    if (!unconfirmed.includes(order)) return order;
    const match = order.orderId ? listed.find(({ id }) => isSameId(id, order.orderId)) : queue.shift();
    if (!match) return order;
    const state = (order.orderId ? undefined : openedOf(match)) ?? order;
    return { ...order, orderId: match.id, unconfirmed: isLive(match) ? state.unconfirmed : undefined };
  });
}
