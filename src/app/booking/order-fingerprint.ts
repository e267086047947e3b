import { isOrderInPhase } from '@app/core/constants/order-states';
import { shortHash } from '@app/core/session/short-hash';
import type { HotelStay, ListedFlight, ListedTrain, OrderListItem } from '@app/mine/orders/records';
import type { PersonName } from '@app/people/records';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { withoutDots } from '@app/shared/format/names/printed-text';

/** The fields that tell one trip from another, named as in the order list. */
export interface WantedTrip {
  /** Without the room type: one person can't stay in two rooms at the same time. */
  readonly hotel?: Partial<Pick<HotelStay, 'hotelNameCn' | 'checkInDate' | 'checkOutDate'>>;
  readonly flight?: { readonly routes: readonly Pick<ListedFlight, 'flightNo' | 'departureDate'>[] };
  readonly train?: {
    readonly routes: readonly Pick<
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
  /** Hashes of the trip with each traveller's name: they identify the order without storing names. */
  readonly marks: readonly string[];
}

/**
 * Result of the check for a duplicate order.
 * - "free": the order may be sent.
 * - "ask": an earlier order isn't listed yet, so the user decides.
 * - "unsure": the order list could not be loaded.
 * - `placed`: the id of the order that exists already.
 */
export type DuplicateCheck = 'free' | 'ask' | 'unsure' | { readonly placed: string };

/** After an hour an unconfirmed order is dropped: no product waits longer for the payment. */
const lifeMs = 60 * 60_000;
/**
 * How far the phone's clock may be ahead. A larger value would take an order that was cancelled shortly
 * before for the unconfirmed one.
 */
const clockRoomMs = 5 * 60_000;

const dayOf = (moment = ''): string => moment.slice(0, 10);
const minuteOf = (moment = ''): string => moment.slice(0, 16);

/** Gives the same text for a listed order and for the booking form that it came from. */
const tripTextOf = ({ hotel, flight, train }: WantedTrip): string =>
  [
    hotel && [hotel.hotelNameCn, dayOf(hotel.checkInDate), dayOf(hotel.checkOutDate)],
    flight?.routes.map(({ flightNo, departureDate }) => [flightNo, dayOf(departureDate)]),
    train?.routes.map(({ departureStationName, arrivalStationName, departureDate }) => [
      departureStationName,
      arrivalStationName,
      minuteOf(departureDate),
    ]),
  ].join('|');

/** The same name may be written "Lin Zhiyuan", "LIN/ZHIYUAN" or "林·知远". */
const plainName = (name: string): string => withoutDots(name.replace(/[\s/]/g, '')).toUpperCase();

export const marksOf = ({ trip, people }: OrderFingerprint): string[] =>
  people.flatMap(names =>
    names.flatMap(name => (name ? shortHash(`${tripTextOf(trip)}|${plainName(name)}`) : [])),
  );

const isRecent = ({ since }: UnconfirmedOrder, now: number): boolean => Math.abs(now - since) < lifeMs;

/** Drops the orders that were sent more than an hour ago. */
export const stillUnconfirmed = (sent: readonly UnconfirmedOrder[], now: number): UnconfirmedOrder[] =>
  sent.filter(unconfirmed => isRecent(unconfirmed, now));

/** True for the same trip with at least one traveller in common. */
export const isAbout = (fingerprint: OrderFingerprint, { marks }: Pick<UnconfirmedOrder, 'marks'>): boolean =>
  marksOf(fingerprint).some(mark => marks.includes(mark));

function isOrderOf(order: OrderListItem, fingerprint: OrderFingerprint): boolean {
  const travellers = (order.hotel ?? order.flight ?? order.train)?.travellers;
  // An order that lists no travellers matches by its trip alone.
  if (!travellers?.length) return tripTextOf(order) === tripTextOf(fingerprint.trip);
  return isAbout(fingerprint, {
    marks: marksOf({ trip: order, people: travellers.map(({ travellerName }) => [travellerName]) }),
  });
}

/** Compares a new order with the unconfirmed orders, and with the order list if that could be loaded. */
export function checkDuplicate(
  fingerprint: OrderFingerprint,
  sent: readonly UnconfirmedOrder[],
  now: number,
  listed?: readonly OrderListItem[],
): DuplicateCheck {
  const doubts = stillUnconfirmed(sent, now).filter(unconfirmed => isAbout(fingerprint, unconfirmed));
  if (!doubts.length) return 'free';
  if (!listed) return 'unsure';
  const start = Math.min(...doubts.map(({ since }) => since)) - clockRoomMs;
  // An order without a booking time may be the unconfirmed one, so it isn't filtered out.
  const found = listed.filter(
    order => !(timestampOf(order.bookingTime) < start) && isOrderOf(order, fingerprint),
  );
  const live = found.find(({ bizType, status }) => !isOrderInPhase(bizType, status, 'failed', 'over'));
  if (live) return { placed: live.id };
  return found.length < doubts.length ? 'ask' : 'free';
}
