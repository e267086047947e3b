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

/** An order that was sent and whose result the user doesn't know. */
export interface UnconfirmedOrder {
  /** When the order was sent, by the phone's clock. */
  readonly since: number;
  /**
   * Hashes by which a second booking of the same trip is recognised. Each is made of the trip and a
   * traveller's Chinese or English name. The names themselves are not stored.
   */
  readonly marks: readonly string[];
  /** Id of the order, once the app has received it or has found the order in the order list. */
  readonly orderId?: string;
  /** How often a tap on the submit button has opened this order instead of sending a new one. */
  readonly openings?: number;
  /**
   * True if a payment of the order has got no response. The gateway may still be processing it, so the order
   * stays unconfirmed although its page has loaded.
   */
  readonly isPaymentUnknown?: boolean;
}

/**
 * An order that was sent and that the user knows. If the response to a later order is
 * lost, this one must not be taken for it, although it may be for the same trip and traveller.
 */
export interface KnownOrder {
  readonly since: number;
  readonly orderId: string;
  /** The `marks` that it had before. If a payment of the order gets no response, it becomes unconfirmed again. */
  readonly formerMarks?: readonly string[];
}

/** The device stores the orders of the last hour in this form. */
export type SentOrder = UnconfirmedOrder | KnownOrder;

export const isUnconfirmed = (sent: SentOrder): sent is UnconfirmedOrder => 'marks' in sent;

/**
 * Result of the check whether the same trip has already been ordered.
 * - "free": the order may be sent.
 * - "ask": an earlier order was sent, but the order list doesn't have it yet or can't be loaded. Or further taps have
 *   opened the order `maxOpenings` times already. The user decides.
 * - `placed`: the trip has already been ordered; this is the order's id.
 */
export type DuplicateCheck = 'free' | 'ask' | { readonly placed: string };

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
/** After so many taps that have opened an order, the next one asks the user instead. */
const maxOpenings = 2;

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

/** Drops the orders that were sent more than an hour ago: by then they are paid or cancelled. */
export const recentOrders = (sent: readonly SentOrder[], now: number): SentOrder[] =>
  sent.filter(order => {
    // A known order stays a little longer, until every unconfirmed one that could be taken for it is forgotten.
    const life = isUnconfirmed(order) ? lifeMs : lifeMs + clockRoomMs;
    return Math.abs(now - order.since) < life;
  });

/** True if the unconfirmed order is for the same trip and has at least one of the travellers. */
const isAbout = (fingerprint: OrderFingerprint, { marks }: Pick<UnconfirmedOrder, 'marks'>): boolean =>
  marksOf(fingerprint).some(mark => marks.includes(mark));

/** Called when the user knows an order. Returns what is left of it, or nothing if the app has no id of it. */
export const knownOrderOf = ({ since, orderId, marks }: UnconfirmedOrder): KnownOrder[] =>
  orderId ? [{ since, orderId, formerMarks: marks }] : [];

/** Called after a payment without a response. The order becomes unconfirmed again if the user knew it already. */
export function withUnknownPayment(sent: SentOrder): SentOrder {
  const { since, orderId } = sent;
  const marks = isUnconfirmed(sent) ? sent.marks : sent.formerMarks;
  return marks ? { since, orderId, marks, isPaymentUnknown: true } : sent;
}

function isOrderOf(order: OrderListItem, fingerprint: OrderFingerprint): boolean {
  const travellers = (order.hotel ?? order.flight ?? order.train)?.travellers;
  // An order that lists no travellers matches by its trip alone.
  if (!travellers?.length) return tripTextOf(order) === tripTextOf(fingerprint.trip);
  return isAbout(fingerprint, {
    marks: marksOf({ trip: order, people: travellers.map(({ travellerName }) => [travellerName]) }),
  });
}

/** Returns the unconfirmed orders for this trip. */
const doubtsAbout = (
  fingerprint: OrderFingerprint,
  sent: readonly SentOrder[],
  now: number,
): UnconfirmedOrder[] =>
  recentOrders(sent, now)
    .filter(isUnconfirmed)
    .filter(order => isAbout(fingerprint, order));

/**
 * Returns the listed orders that may be one of the unconfirmed orders for this trip (`doubts`). Leaves out those
 * that the app has sent and whose id it knows.
 */
function foundOrders(
  fingerprint: OrderFingerprint,
  doubts: readonly UnconfirmedOrder[],
  sent: readonly SentOrder[],
  listed: readonly OrderListItem[],
): OrderListItem[] {
  const start = Math.min(...doubts.map(({ since }) => since)) - clockRoomMs;
  const ids = sent.map(({ orderId }) => orderId);
  // Keep orders without a booking time as well: one of them may be the unconfirmed order.
  return listed.filter(
    order =>
      !(timestampOf(order.bookingTime) < start) &&
      !includesId(ids, order.id) &&
      isOrderOf(order, fingerprint),
  );
}

/**
 * False if the order was cancelled or has failed, or if a refund, change or cancellation is under way: the user has
 * opened such an order.
 */
const isLive = ({ bizType, status }: OrderListItem): boolean =>
  !isOrderInPhase(bizType, status, 'failed', 'afterSales', 'over');

/**
 * Looks for the unconfirmed orders for this trip in the order list, and stores their ids. Cancelled and failed ones
 * are known from now on. If the list has fewer orders than were sent, the latest ones stay as they are: the gateway
 * may still be creating them. If it has more, the others are known, too, so that no later order is taken for them.
 */
export function matchListed(
  fingerprint: OrderFingerprint,
  sent: readonly SentOrder[],
  now: number,
  listed: readonly OrderListItem[],
): readonly SentOrder[] {
  const doubts = doubtsAbout(fingerprint, sent, now);
  if (!doubts.length) return sent;
  const found = foundOrders(fingerprint, doubts, sent, listed);
  const candidates = [...found.filter(isLive), ...found.filter(order => !isLive(order))];
  const matched = sent.map(order => {
    if (!isUnconfirmed(order) || !doubts.includes(order)) return order;
    const match = order.orderId ? listed.find(({ id }) => isSameId(id, order.orderId)) : candidates.shift();
    if (!match) return order;
    return isLive(match) ? { ...order, orderId: match.id } : { since: order.since, orderId: match.id };
  });
  return [...matched, ...candidates.map(({ id }) => ({ since: now, orderId: id }))];
}

/** Compares a new order with the unconfirmed ones, and with the order list if that could be loaded. */
export function checkDuplicate(
  fingerprint: OrderFingerprint,
  sent: readonly SentOrder[],
  now: number,
  listed?: readonly OrderListItem[],
): DuplicateCheck {
  const orders = listed ? matchListed(fingerprint, sent, now, listed) : sent;
  const doubts = doubtsAbout(fingerprint, orders, now);
  if (!doubts.length) return 'free';
  const placed = doubts
    .filter(({ openings = 0 }) => openings < maxOpenings)
    .flatMap(({ orderId }) => orderId || [])
    .filter(orderId => !listed || listed.some(({ id }) => isSameId(id, orderId)))
    .at(-1);
  return placed ? { placed } : 'ask';
}
