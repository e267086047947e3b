/*
 * Checks the order rules with plain objects, without Angular or a gateway. The refund tests share
 * one order of three rooms for the same night, with the states confirmed, refunded and waiting for
 * a refund, so grouping by date and by time of refund can both be seen in it. The other tests
 * build small orders of their own with just the fields that the rule reads.
 */
import type { OrderStatus } from '@app/core/constants/order-states';
import type { IntHotelOrder } from '../../order-records';
import {
  approvalOf,
  bookFeeOf,
  canBookAgain,
  restSecondsOf,
  refundFeeItemsOf,
  nightsInRefundOf,
} from './order-rules';

// 08:00 in Beijing is 00:00 UTC. At 00:59:59Z the order is 3599 seconds old, which leaves 3600 -
// 3599 = 1; one second later nothing is left.
it.each([
  ['2026-12-01T00:59:59Z', 1],
  ['2026-12-01T01:00:00Z', 0],
])('an order of 08:00 Beijing time has at %s %i s left to pay', (now, rest) => {
  expect(restSecondsOf({ createTime: '2026-12-01 08:00:00' }, Date.parse(now))).toBe(rest);
});

const night = (status: OrderStatus) => ({
  id: '1',
  begin: '2027-01-02',
  end: '2027-01-03',
  status,
  roomFee: 500,
});
/**
 * The amounts mix strings and numbers, so the sums have to convert them: '100' twice must give
 * 200.
 */
const fee = {
  createTime: '2026-12-20 09:00:00',
  returnDays: [{ begin: '2027-01-02', roomFee: '500' }],
  returnedHandingFee: '100',
  returnedServiceFee: 5,
};
const room = (status: OrderStatus) => ({
  subOrderId: status,
  guests: [],
  dayInfos: [night(status)],
  feeInfo: { returnFees: status === 'TicketSuccess' ? [] : [fee] },
});
/**
 * The confirmed room comes first, so the expected places 2 and 3 prove that skipped rooms still
 * count.
 */
const order = {
  rooms: [room('TicketSuccess'), room('Returned'), room('ReturnApply')],
} as Pick<IntHotelOrder, 'rooms'>;

it('lists a night that was refunded in two rooms once, with the numbers of the rooms', () => {
  const nights = nightsInRefundOf(order);
  expect(nights.map(({ rooms }) => rooms.map(({ place, isReturned }) => [place, isReturned]))).toEqual([
    [
      [2, true],
      [3, false],
    ],
  ]);
});

it('combines refunds of the same time, less their fees', () => {
  // Two rooms at 500 make 1000; less 2 x 100 and 2 x 5, this leaves 790.
  expect(refundFeeItemsOf(order)).toEqual([
    {
      createTime: fee.createTime,
      returnedHandingFee: 200,
      returnedServiceFee: 10,
      returnDays: [{ date: '2027-01-02', unitPrice: 500, roomCount: 2, total: 1000 }],
      total: 790,
    },
  ]);
});

it('a refund whose fees exceed the price of the nights returns nothing', () => {
  // 500 - 540 - 5 would be -45, which the rule raises to 0.
  const feeInfo = { returnFees: [{ ...fee, returnedHandingFee: '540' }] };
  expect(refundFeeItemsOf({ rooms: [{ ...room('Returned'), feeInfo }] })[0].total).toBe(0);
});

// The text '0.00' is truthy, so the fee must be converted before it is tested. A fee that is used
// comes back unconverted, here as the string '1880.50'.
it.each([
  [{ totalBookFee: 0 }, 1860],
  [{ totalBookFee: '0.00' }, 1860],
  [undefined, 1860],
  [{ totalBookFee: '1880.50' }, '1880.50'],
])('with the fees %o an order of ￥1860 costs %s', (fee, expected) => {
  expect(bookFeeOf({ fee, paymentAmount: 1860 })).toBe(expected);
});

it('an order that can be paid is not booked again, even without a payment state', () => {
  const placed = { status: 'Submitted', paymentStatus: '', operation: { canBePaid: true } };
  expect(canBookAgain(placed as IntHotelOrder)).toBe(false);
});

// The guest waits for approval in all these cases. The text is empty either because the order can
// be paid or because its status counts as failed or over.
it.each([
  ['Submitted', false, '出差申请待审批'],
  ['Submitted', true, ''],
  ['WaitConfirm', false, '出差申请待审批'],
  ['TicketFailed', false, ''],
  ['Cancelled', false, ''],
])('with the status %s, an undecided approval (can be paid: %s) reads "%s"', (status, canBePaid, text) => {
  const rooms = [{ guests: [{ approvalNo: 'SP1', approvalStatus: 'WaitApproval' }] }];
  expect(approvalOf({ status, operation: { canBePaid }, rooms } as IntHotelOrder)).toBe(text);
});
