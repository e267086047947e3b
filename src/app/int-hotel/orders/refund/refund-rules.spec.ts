/*
 * Checks the rules for refunding nights of an international hotel order, with made-up orders
 * instead of a gateway. `stay()` builds an order from two short status texts, and
 * `refundableNightsOf` turns it into the set of nights that the request and estimate tests pass
 * on. Each test builds its own orders, so one may change them without affecting another. Every
 * current time is passed in as a number, so no result depends on when the tests run.
 */
import type { OrderStatus } from '@app/core/constants/order-states';
import type { IntHotelOrder } from '../../order-records';
import { canBeReturned } from '../order-detail/order-rules';
import {
  checkFreeReturnTimeLimit,
  areAllRefundable,
  refundableDateRangeOf,
  refundableNightsOf,
  processReturnInfo,
  refundEstimateOf,
} from './refund-rules';

/** Two rooms with three nights from 2027-01-20; "-" marks a confirmed night. */
function stay(first = '- - -', second = '- - -') {
  // Each word of a text is one night: `stay('Returned - -')` gives room1 a refunded night followed
  // by two confirmed ones, while room2 keeps three confirmed nights. The room fees are text, so a
  // sum that forgets to convert them fails.
  const rooms = [first, second].map((room, index) => ({
    subOrderId: `room${index + 1}`,
    guests: [],
    dayInfos: room.split(' ').map((status, night) => ({
      // Night ids repeat in each room.
      id: `${night + 1}`,
      begin: `2027-01-${20 + night}`,
      end: `2027-01-${21 + night}`,
      status: status === '-' ? 'TicketSuccess' : (status as OrderStatus),
      roomFee: '500.10',
    })),
  }));
  // The estimate tests run on 2027-01-10, before this deadline, so the refund of the whole order
  // takes the estimate of 100 as it is.
  const freeTerms = { canReturn: true, freeReturnInLimit: true, freeReturnTimeLimit: '2027-01-18 18:00:00' };
  const roomInfo = { ...freeTerms, estimateReturnHandingFee: '100' };
  return { rooms, checkOutDate: '2027-01-23', hotel: { roomInfo } };
}

/**
 * The second date is the departure, not the last night: the night from 22 to 23 January counts
 * because its end is not after it.
 */
const whole = ['2027-01-20', '2027-01-23'];
it.each([
  ['the whole stay refunds it as a whole', stay(), whole, 'WholeReturn 1,2,3 (whole) 1,2,3 (whole)'],
  [
    'the last two nights is a partial refund of both rooms',
    stay(),
    ['2027-01-21', '2027-01-30'],
    'PartReturn 2,3 2,3',
  ],
  [
    'the whole stay after an earlier refund contains only the nights that are left',
    stay('Returned - -'),
    whole,
    'PartReturn 2,3 1,2,3 (whole)',
  ],
  [
    'the whole stay contains only the room with confirmed nights',
    stay('Returned ReturnApply WaitConfirm'),
    whole,
    'PartReturn 1,2,3 (whole)',
  ],
  ['dates after the stay contains no nights', stay(), ['2027-01-23', '2027-01-25'], 'PartReturn'],
])('a refund request for %s', (_, order, range, expected) => {
  // With the range from 21 to 30 January, night 1 begins too early and drops out, so both rooms
  // keep nights 2 and 3. A room without any chosen night is left out of the request.
  const { mode, returnRooms } = processReturnInfo(order, refundableNightsOf(order, range));
  const texts = returnRooms.map(({ dayIds, wholeReturn }) => dayIds.join() + (wholeReturn ? ' (whole)' : ''));
  expect([mode, ...texts].join(' ')).toBe(expected);
});

it.each([
  [stay(), '2027-01-20 2027-01-23'],
  [stay('Returned Returned -', 'Returned - ReturnApply'), '2027-01-21 2027-01-23'],
  [stay('Returned Returned Returned', 'Returned Returned Returned'), ''],
])('offers the dates that remain, also if nights have arrival and departure times', (order, days) => {
  // The times are added in place. Compared as plain text, "2027-01-23 12:00:00" would come after
  // "2027-01-23", and the last night would be lost.
  for (const night of order.rooms.flatMap(({ dayInfos }) => dayInfos)) {
    night.begin += ' 14:00:00';
    night.end += ' 12:00:00';
  }
  expect(refundableDateRangeOf(order).join(' ')).toBe(days);
  // Choosing the whole offered range must give the same nights as choosing no range. This also
  // holds for the empty range, where both sets are empty.
  expect(refundableNightsOf(order, refundableDateRangeOf(order))).toEqual(refundableNightsOf(order));
});

// The deadline for a free refund is in Beijing time. If it were read as the phone's local time, a phone in
// Europe would offer free refunds for hours after the deadline.
it.each([
  ['2026-12-01T09:59:59Z', true, false],
  ['2026-12-01T10:00:01Z', true, true],
  ['2026-12-01T09:59:59Z', false, true],
])('at %s a refund that is free until 18:00 Beijing time (%s) is late: %s', (now, isFree, expected) => {
  const roomInfo = { canReturn: true, freeReturnInLimit: isFree, freeReturnTimeLimit: '2026-12-01 18:00:00' };
  expect(checkFreeReturnTimeLimit({ hotel: { roomInfo } }, Date.parse(now))).toBe(expected);
});

// The first row is 6 × 500.10 = 3000.60, less 6 × 10 service fee and 100 handling fee, which
// leaves 2840.60. With one night refunded it is no longer a whole refund, so the handling fee is
// 0: 2500.50 − 50 = 2450.50.
it.each([
  ['for the whole stay counts all nights', stay(), 10, { nightCount: 6, handlingFee: 100, total: 2840.6 }],
  [
    'after an earlier refund counts the nights that are left',
    stay('Returned - -'),
    10,
    { nightCount: 5, handlingFee: 0, total: 2450.5 },
  ],
  ['is 0 if the fees exceed the price', stay(), 600, { nightCount: 6, handlingFee: 100, total: 0 }],
  [
    'has no total if the service fee is unknown',
    stay(),
    undefined,
    { nightCount: 6, handlingFee: 100, total: undefined },
  ],
])('the refund estimate %s', (_, order, fee, expected) => {
  const { days, ...sums } = refundEstimateOf(
    { order: order as unknown as IntHotelOrder, serviceFee: fee, now: Date.parse('2027-01-10') },
    refundableNightsOf(order),
  );
  expect(sums).toEqual(expected);
  // Both rooms still have their last night in every row, so this day is the same in all of them.
  expect(days.at(-1)).toEqual({ date: '2027-01-22', unitPrice: 500.1, roomCount: 2, total: 1000.2 });
});

it('a refund is no longer possible once one of its nights has been refunded', () => {
  expect(areAllRefundable(stay(), refundableNightsOf(stay()))).toBe(true);
  // The choice comes from the order as it was before, with all six nights. One night that has
  // since changed its status is enough to reject it.
  expect(areAllRefundable(stay('- ReturnApply -'), refundableNightsOf(stay()))).toBe(false);
});

it('nights can be refunded until the day of departure begins', () => {
  // This is local time, one minute before the departure date begins. The two minutes added below
  // lead to 00:01 on 23 January.
  const lastEvening = new Date(2027, 0, 22, 23, 59).getTime();
  expect(canBeReturned(stay(), lastEvening)).toBe(true);
  expect(canBeReturned(stay(), lastEvening + 120_000)).toBe(false);
  expect(
    canBeReturned(stay('Returned Returned Returned', 'ReturnApply Returned Returned'), lastEvening),
  ).toBe(false);
});
