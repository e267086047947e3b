import type { OrderListItem } from '@app/mine/orders/records';
import { chineseTimeOf } from '@app/shared/format/dates/timestamp-of';
import {
  type UnconfirmedOrder,
  type OrderFingerprint,
  type DuplicateCheck,
  marksOf,
  checkDuplicate,
} from './order-fingerprint';

const minute = 60_000;
const now = Date.parse('2026-03-01T00:10:00+08:00');
const colleague = ['许念'];
const fingerprint: OrderFingerprint = {
  trip: { hotel: { hotelNameCn: '海悦酒店', checkInDate: '2026-03-09' } },
  people: [['林·知远', 'LIN/ZHIYUAN']],
};
const elsewhere: OrderFingerprint = { ...fingerprint, trip: { hotel: { hotelNameCn: '云栖酒店' } } };

const sent = (minutesAgo = 15, { trip, people }: Partial<OrderFingerprint> = {}): UnconfirmedOrder => ({
  since: now - minutesAgo * minute,
  marks: marksOf({ trip: trip ?? fingerprint.trip, people: people ?? fingerprint.people }),
});
const listed = (status: string, minutesAgo = 15, more: object = {}): OrderListItem =>
  ({
    id: '7',
    bizType: 'Hotel',
    status,
    bookingTime: chineseTimeOf(now - minutesAgo * minute),
    hotel: { ...fingerprint.trip.hotel, travellers: [{ travellerName: '林知远' }], ...more },
  }) as OrderListItem;
const named = (...names: string[]) => ({ travellers: names.map(travellerName => ({ travellerName })) });

const placed = { placed: '7' };
const lost = [sent()];

it.each<[string, DuplicateCheck, UnconfirmedOrder[], OrderListItem[]?]>([
  ['nothing is in doubt', 'free', []],
  ['only another trip is in doubt', 'free', [sent(15, elsewhere)]],
  ["only somebody else's order is in doubt", 'free', [sent(15, { people: [colleague] })]],
  ['the doubt is an hour old', 'free', [sent(60)]],
  ['the clock was an hour ahead then', 'free', [sent(-60)]],
  ['the order was cancelled', 'free', lost, [listed('Cancelled')]],
  ['the order has failed', 'free', lost, [listed('TicketFailed')]],
  ['no order is listed', 'ask', lost, []],
  ['only an older order is listed', 'ask', lost, [listed('TicketSuccess', 21)]],
  ['only another hotel is listed', 'ask', lost, [listed('Submitted', 15, { hotelNameCn: '云栖酒店' })]],
  ['only somebody else is listed', 'ask', lost, [listed('Submitted', 15, named('许念'))]],
  ['two are in doubt and one was cancelled', 'ask', [sent(20), sent()], [listed('Cancelled')]],
  ['it waits for its payment', placed, lost, [listed('Submitted')]],
  ['it was paid', placed, lost, [listed('TicketSuccess')]],
  ['one was cancelled and one is live', placed, lost, [listed('Cancelled'), listed('WaitConfirm')]],
  [
    'it was for two, and one of them is wanted',
    placed,
    [sent(15, { people: [...fingerprint.people, colleague] })],
    [listed('Submitted', 15, named('许念', '林知远'))],
  ],
  ['its names are written otherwise', placed, lost, [listed('Submitted', 15, named('Lin Zhiyuan'))]],
  ['it is for another room', placed, lost, [listed('Submitted', 15, { roomTypeNameCn: '豪华套房' })]],
  ['it does not say when it was booked', placed, lost, [{ ...listed('Submitted'), bookingTime: undefined! }]],
  ['it names nobody', placed, lost, [listed('Submitted', 15, named())]],
  ["the phone's clock is 2 minutes ahead", placed, lost, [listed('Submitted', 17)]],
  ['the orders could not be asked for', 'unsure', lost],
])('a new order is checked when %s: %o', (_case, verdict, doubts, orders) => {
  expect(checkDuplicate(fingerprint, doubts, now, orders)).toEqual(verdict);
});
