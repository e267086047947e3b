/*
 * Tests how the total of a hotel stay and its fee rows are calculated. `feesFor` picks the fees
 * that apply to the trip, `totalFeeOf` adds them to the room prices, and `feeRowsOf` lists the
 * same parts for display. The small helpers build the nights and the trustee fee rules.
 */
import type { HotelTrusteeFeeInfo } from '../order-records';
import { feeRowsOf, feesFor, totalFeeOf } from './totals';

/**
 * The dates start at 2027-03-01. The fixed zero in front of the day limits this to nine nights.
 */
const nights = (...amounts: number[]) =>
  amounts.map((salesAmount, index) => ({ date: `2027-03-0${index + 1}`, salesAmount }));
const perNight = (trusteeFee: number | string): HotelTrusteeFeeInfo => ({
  chargeType: 'RoomNights',
  trusteeFee,
});
const percent = (trusteeFee: number | string): HotelTrusteeFeeInfo => ({
  chargeType: 'Percentage',
  trusteeFee,
});
/**
 * In the business trips below, a plan with this code gets the trustee fee instead of the service
 * fee.
 */
const agreed = { protocolCode: 'XY1' };

it.each([
  ['a private trip has no fees', nights(200, 220), 2, false, {}, undefined, 840],
  ['a private trip at an agreed price has no fees', nights(200, 220), 2, false, agreed, perNight(15), 840],
  ['the service fee counts for each room and night', nights(200, 220), 2, true, {}, perNight(15), 920],
  [
    'the trustee fee per night counts for each night',
    nights(200, 200, 200),
    1,
    true,
    agreed,
    perNight('15'),
    645,
  ],
  [
    'a trustee fee in percent is rounded down below half a yuan',
    nights(330),
    1,
    true,
    agreed,
    percent('2.5'),
    338,
  ],
  ['a trustee fee in percent is rounded up above half a yuan', nights(330), 1, true, agreed, percent(3), 340],
  ['a trustee fee in percent is rounded up at half a yuan', nights(100), 1, true, agreed, percent(2.5), 103],
  [
    'a trustee fee of 1.4 percent is rounded up at half a yuan, too',
    nights(2750),
    1,
    true,
    agreed,
    percent('1.4'),
    2789,
  ],
  ['a trustee fee can have fractions of a percent', nights(1_000), 2, true, agreed, percent('1.125'), 2023],
  [
    'an unsupported trustee fee does not count',
    nights(330),
    1,
    true,
    agreed,
    { chargeType: 'NotSupported', trusteeFee: 9 },
    330,
  ],
  ['an agreed price without a trustee fee rule has no fee', nights(330), 1, true, agreed, undefined, 330],
  ['cents add up without rounding errors', nights(0.1, 0.2), 1, false, {}, undefined, 0.3],
] as const)('the total of a stay: %s', (_, prices, roomCount, isOnBusiness, plan, trusteeFeeInfo, total) => {
  // Both kinds of fee are offered in each case, so `feesFor` has to leave out those that don't
  // apply.
  const fees = feesFor(isOnBusiness, plan, { serviceFee: 20, trusteeFeeInfo });
  expect(totalFeeOf({ prices, roomCount, ...fees })).toBe(total);
});

it('lists the price of each night in order, then the fee multiplied by nights and rooms', () => {
  // The nights are reversed to show that the rows are sorted by date.
  const prices = nights(300, 320, 340).reverse();
  expect(feeRowsOf({ prices, roomCount: 2, serviceFee: 20 })).toEqual([
    { title: '03-01 房费', amount: 300, times: '2' },
    { title: '03-02 房费', amount: 320, times: '2' },
    { title: '03-03 房费', amount: 340, times: '2' },
    { title: '系统使用费', amount: 20, times: '3 x 2' },
  ]);
  // The row shows the base of 400 x 2 rooms = 800 and the rate, not the resulting fee of 40.
  const [, fee] = feeRowsOf({ prices: nights(400), roomCount: 2, serviceFee: 0, trusteeFeeInfo: percent(5) });
  expect(fee).toEqual({ title: '托管费', amount: 800, times: '5%' });
});

// The gateway may leave out a fee of 0.
it.each([
  ['NotSupported', { amount: '' }],
  ['Percentage', { amount: 800, times: '0%' }],
  ['RoomNights', { amount: 0, times: '1 x 2' }],
] as const)('the row of a trustee fee of 0 with the type %s', (chargeType, expected) => {
  // A missing fee and an empty text both count as 0, and the row is still listed.
  for (const trusteeFee of [undefined, '']) {
    const trusteeFeeInfo: HotelTrusteeFeeInfo = { chargeType, trusteeFee };
    const rows = feeRowsOf({ prices: nights(400), roomCount: 2, serviceFee: 0, trusteeFeeInfo });
    expect(rows[1]).toEqual({ title: '托管费', ...expected });
  }
});
