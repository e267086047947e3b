/*
 * Checks when a new booking counts as a repeat of an order whose outcome the user doesn't know
 * yet. Stored orders and rows of the order list are built from one fingerprint, so a case differs
 * from a plain match only in what it overrides. matchListed runs first, to fill in ids and clear
 * orders that are settled, then unconfirmedFor picks what is left and earlierOrderIdOf chooses the
 * id. The times of the orders are counted from one fixed moment.
 */
import type { OrderListItem } from '@app/mine/orders/records';
import { chineseTimeOf } from '@app/shared/format/dates/timestamp-of';
import {
  type OrderFingerprint,
  type SentOrder,
  earlierOrderIdOf,
  marksOf,
  matchListed,
  unconfirmedFor,
} from './order-fingerprint';

const minute = 60_000;
/**
 * Ten minutes past midnight in China, so an order sent 15 minutes earlier belongs to the previous
 * day and month.
 */
const now = Date.parse('2026-03-01T00:10:00+08:00');
const colleague = ['许念'];
/**
 * The order list below writes this guest without the dot, so the two match only because marksOf
 * passes names through comparableName. Two names give two marks, and one shared mark is enough.
 */
const fingerprint: OrderFingerprint = {
  trip: { hotel: { hotelNameCn: '海悦酒店', checkInDate: '2026-03-09' } },
  people: [['林·知远', 'LIN/ZHIYUAN']],
};
const elsewhere: OrderFingerprint = { ...fingerprint, trip: { hotel: { hotelNameCn: '云栖酒店' } } };

/**
 * A negative minutesAgo puts the order in the future. unconfirmedFor takes the absolute distance
 * and wants less than 60 minutes, so 60 and -60 are both just outside.
 */
const sent = (minutesAgo = 15, { trip, people }: Partial<OrderFingerprint> = {}): SentOrder => ({
  since: now - minutesAgo * minute,
  marks: marksOf({ trip: trip ?? fingerprint.trip, people: people ?? fingerprint.people }),
  unconfirmed: 'order',
});
/**
 * Booked by default at the same moment as sent(). matchListed allows 5 minutes before the earliest
 * unconfirmed order: if that was sent 15 minutes ago, a row of 17 minutes passes and one of 21 is
 * dropped. The last parameter changes hotel fields only.
 */
const listed = (status: string, minutesAgo = 15, more: object = {}): OrderListItem =>
  ({
    id: '7',
    bizType: 'Hotel',
    status,
    bookingTime: chineseTimeOf(now - minutesAgo * minute),
    hotel: { ...fingerprint.trip.hotel, travellers: [{ travellerName: '林知远' }], ...more },
  }) as OrderListItem;
const named = (...names: string[]) => ({ travellers: names.map(travellerName => ({ travellerName })) });

/**
 * This order has marks, so matchListed treats id 7 as taken and doesn't give that row to an order
 * without an id.
 */
const known: SentOrder = { ...sent(16), orderId: '7', unconfirmed: undefined };
/**
 * Without marks, row 7 stays available to an order that has no id. That order takes over the
 * unconfirmed value from here: undefined ends the question, "payment" keeps it.
 */
const opened: SentOrder = { since: now, marks: [], orderId: '7' };
const lost = [sent()];
/**
 * Booking times more than 10 minutes back are outside the window for this order. A row of 15
 * minutes with id 8 is still found, because an order with an id is looked up in the whole list.
 */
const withId = [{ ...sent(5), orderId: '8' }];

/** Returns the order that the question leads to, "ask" if the app has no id of it, or "free" if there is no question. */
function check(wanted: OrderFingerprint, orders: SentOrder[], list: OrderListItem[] = []): string {
  const unconfirmed = unconfirmedFor(wanted, matchListed(wanted, orders, now, list), now);
  // The length decides first, because earlierOrderIdOf returns undefined both for no orders and
  // for orders without an id.
  return unconfirmed.length ? (earlierOrderIdOf(unconfirmed) ?? 'ask') : 'free';
}

// If the user has opened row 7 of the rows 7 and 8, the queue is 8, then 7. The order sent 20
// minutes ago gets 8, the later one gets 7, and the question leads to 8.
it.each<[string, string, SentOrder[], OrderListItem[]?]>([
  ['no earlier order is unconfirmed', 'free', []],
  ['only an order for another trip is unconfirmed', 'free', [sent(15, elsewhere)]],
  ['only an order for a colleague is unconfirmed', 'free', [sent(15, { people: [colleague] })]],
  ['the unconfirmed order is an hour old', 'free', [sent(60)]],
  ["the unconfirmed order was sent while the phone's clock was an hour ahead", 'free', [sent(-60)]],
  ['the order was cancelled', 'free', [{ ...sent(), orderId: '7' }], [listed('Cancelled')]],
  ['the order has failed', 'free', [{ ...sent(), orderId: '7' }], [listed('TicketFailed')]],
  [
    'the order was cancelled after a payment without a response',
    'free',
    [{ ...known, unconfirmed: 'payment' }],
    [listed('Cancelled')],
  ],
  ['a cancelled order for the same trip is listed', 'ask', lost, [listed('Cancelled')]],
  ['the user has opened the listed order', 'free', [...lost, opened], [listed('Submitted')]],
  ['the user has cancelled the listed order', 'free', [...lost, opened], [listed('Cancelled')]],
  [
    'a payment of the listed order got no response',
    '7',
    [...lost, { ...opened, unconfirmed: 'payment' }],
    [listed('Submitted')],
  ],
  [
    'the user has opened one of two listed orders',
    '8',
    [sent(20), sent(), opened],
    [listed('Submitted'), { ...listed('Submitted'), id: '8' }],
  ],
  [
    'a payment of one of two listed orders got no response',
    '8',
    [sent(20), sent(), { ...opened, unconfirmed: 'payment' }],
    [listed('Submitted'), { ...listed('Submitted'), id: '8' }],
  ],
  [
    "an order isn't listed yet, and a payment of an earlier one got no response",
    'ask',
    [{ ...known, unconfirmed: 'payment' }, ...lost],
    [listed('Submitted', 16)],
  ],
  ['the order list is empty', 'ask', lost, []],
  ['the order list holds only an older order', 'ask', lost, [listed('TicketSuccess', 21)]],
  [
    'the order list holds only an order for another hotel',
    'ask',
    lost,
    [listed('Submitted', 15, { hotelNameCn: '云栖酒店' })],
  ],
  [
    'the order list holds only an order for another guest',
    'ask',
    lost,
    [listed('Submitted', 15, named('许念'))],
  ],
  [
    'two orders are unconfirmed and only a cancelled one is listed',
    'ask',
    [sent(20), sent()],
    [listed('Cancelled')],
  ],
  ['the user knows the listed order', 'ask', [known, ...lost], [listed('TicketSuccess', 16)]],
  ['the user has just refunded the listed order', 'ask', [known, ...lost], [listed('ReturnApply', 16)]],
  [
    'the user knows one listed order, and another one is for the same trip',
    '8',
    [known, ...lost],
    [listed('TicketSuccess', 16), { ...listed('Submitted'), id: '8' }],
  ],
  ['the listed order waits for its payment', '7', lost, [listed('Submitted')]],
  ['the listed order was paid', '7', lost, [listed('TicketSuccess')]],
  [
    'one listed order was cancelled and another is active',
    '8',
    lost,
    [listed('Cancelled'), { ...listed('WaitConfirm'), id: '8' }],
  ],
  [
    'the listed order is for two guests, and one of them is booked again',
    '7',
    [sent(15, { people: [...fingerprint.people, colleague] })],
    [listed('Submitted', 15, named('许念', '林知远'))],
  ],
  [
    "the listed order spells the guest's name differently",
    '7',
    lost,
    [listed('Submitted', 15, named('Lin Zhiyuan'))],
  ],
  [
    'the listed order is for another room type',
    '7',
    lost,
    [listed('Submitted', 15, { roomTypeNameCn: '豪华套房' })],
  ],
  ['the listed order has no booking time', '7', lost, [{ ...listed('Submitted'), bookingTime: null! }]],
  [
    'two other listed orders have no trip yet',
    '7',
    lost,
    [
      { ...listed('Submitted', 15, { checkInDate: null }), id: '9' },
      { ...listed('Submitted'), id: '8', hotel: undefined, flight: { routes: null! } },
      listed('Submitted'),
    ],
  ],
  ['the listed order names no guests', '7', lost, [listed('Submitted', 15, named())]],
  ["the phone's clock is 2 minutes ahead", '7', lost, [listed('Submitted', 17)]],
  ['the id is known, but the order list holds only another order', '8', withId, [listed('Submitted', 9)]],
  [
    "the id is known, the order was cancelled, and the phone's clock is 10 minutes ahead",
    'free',
    withId,
    [{ ...listed('Cancelled'), id: '8' }],
  ],
  ['the order list could not be loaded', 'ask', lost],
  ['the order list could not be loaded, but the id is known', '7', [{ ...sent(), orderId: '7' }, sent(5)]],
])('when %s, the check for duplicate orders returns %o', (_case, expected, orders, list) => {
  // A row without a list passes undefined, which becomes an empty list: a list that didn't load
  // and an empty one take the same path.
  expect(check(fingerprint, orders, list)).toBe(expected);
});

it.each(['2026-03-09 15:00:00', '2026-03-09T15:00:00'])(
  'a listed train order with the departure "%s" counts as the unconfirmed one',
  departureDate => {
    const route = { departureStationName: '北京南', arrivalStationName: '上海虹桥' };
    // This time has no seconds, unlike the listed ones. The trips match because tripTextOf turns
    // train departures into timestamps.
    const wanted: OrderFingerprint = {
      trip: { train: { routes: [{ ...route, departureDate: '2026-03-09 15:00' }] } },
      people: [['林知远']],
    };
    const train = { routes: [{ ...route, departureDate }], travellers: [{ travellerName: '林知远' }] };
    // With no hotel, isOrderOf reads the travellers from the train.
    const order = { ...listed('Occupied'), bizType: 'Train', hotel: undefined, train } as OrderListItem;
    expect(check(wanted, [sent(15, wanted)], [order])).toBe('7');
  },
);
