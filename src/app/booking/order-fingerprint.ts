import { isOrderInPhase } from '@app/core/constants/order-states';
import { shortHash } from '@app/core/session/short-hash';
import type { HotelStay, ListedFlight, ListedTrain, OrderListItem } from '@app/mine/orders/records';
import type { PersonName } from '@app/people/records';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { withoutDots } from '@app/shared/format/names/printed-text';

/** What tells a trip from others, in the words of the order centre. */
export interface WantedTrip {
  /** Whichever the room: nobody sleeps in two. */
  readonly hotel?: Partial<Pick<HotelStay, 'hotelNameCn' | 'checkInDate' | 'checkOutDate'>>;
  readonly flight?: { readonly routes: readonly Pick<ListedFlight, 'flightNo' | 'departureDate'>[] };
  readonly train?: {
    readonly routes: readonly Pick<
      ListedTrain,
      'departureStationName' | 'arrivalStationName' | 'departureDate'
    >[];
  };
}

/** All that one person may be called in a list of orders. */
export type NamesOfOne = readonly (string | null | undefined)[];

export const namesOfOne = (person: PersonName): NamesOfOne => [
  NameUtils.getName(person),
  NameUtils.getName(person, true),
];

/** A trip for just these people. */
export interface OrderFingerprint {
  readonly trip: WantedTrip;
  readonly people: readonly NamesOfOne[];
}

/** An order that went out, and of which the user hasn't heard what became of it. */
export interface UnconfirmedOrder {
  /** When it went out, by the phone's clock. */
  readonly since: number;
  /** One for the trip and each name. They tell orders apart, but nobody can read them on the device. */
  readonly marks: readonly string[];
}

/**
 * What is known of an order before it goes out: it may, the user has to decide, nobody could look, or it has been placed
 * already.
 */
export type DuplicateCheck = 'free' | 'ask' | 'unsure' | { readonly placed: string };

/** No product's orders wait longer for their payment. */
const lifeMs = 60 * 60_000;
/**
 * So far the phone's clock may be ahead. With more room, an order that was cancelled just before would pass for the one
 * in doubt.
 */
const clockRoomMs = 5 * 60_000;

const dayOf = (moment = ''): string => moment.slice(0, 10);
const minuteOf = (moment = ''): string => moment.slice(0, 16);

/** The same text for an order and for the wish that it came from. */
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

/** One name may be written in several ways. */
const plainName = (name: string): string => withoutDots(name.replace(/[\s/]/g, '')).toUpperCase();

export const marksOf = ({ trip, people }: OrderFingerprint): string[] =>
  people.flatMap(names =>
    names.flatMap(name => (name ? shortHash(`${tripTextOf(trip)}|${plainName(name)}`) : [])),
  );

const isRecent = ({ since }: UnconfirmedOrder, now: number): boolean => Math.abs(now - since) < lifeMs;

/** The orders that may still become, or be, somebody's trip. */
export const stillUnconfirmed = (sent: readonly UnconfirmedOrder[], now: number): UnconfirmedOrder[] =>
  sent.filter(unconfirmed => isRecent(unconfirmed, now));

/** The same trip, with somebody in common. */
export const isAbout = (fingerprint: OrderFingerprint, { marks }: Pick<UnconfirmedOrder, 'marks'>): boolean =>
  marksOf(fingerprint).some(mark => marks.includes(mark));

function isOrderOf(order: OrderListItem, fingerprint: OrderFingerprint): boolean {
  const travellers = (order.hotel ?? order.flight ?? order.train)?.travellers;
  // An order that names nobody can't tell, and counts as theirs.
  if (!travellers?.length) return tripTextOf(order) === tripTextOf(fingerprint.trip);
  return isAbout(fingerprint, {
    marks: marksOf({ trip: order, people: travellers.map(({ travellerName }) => [travellerName]) }),
  });
}

/** Judges a wish by the orders in doubt, and by those that the order centre lists, if it could be asked. */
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
  // An order without its time may be the one.
  const found = listed.filter(
    order => !(timestampOf(order.bookingTime) < start) && isOrderOf(order, fingerprint),
  );
  const live = found.find(({ bizType, status }) => !isOrderInPhase(bizType, status, 'failed', 'over'));
  if (live) return { placed: live.id };
  return found.length < doubts.length ? 'ask' : 'free';
}
