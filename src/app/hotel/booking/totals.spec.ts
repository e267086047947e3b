import type { HotelTrusteeFeeInfo } from '../order-records';
import { feeRowsOf, feesFor, totalFeeOf } from './totals';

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
const agreed = { protocolCode: 'XY1' };

it.each([
  ['private', nights(200, 220), 2, false, {}, undefined, 840],
  ['private at an agreed price', nights(200, 220), 2, false, agreed, perNight(15), 840],
  ['service fee', nights(200, 220), 2, true, {}, perNight(15), 920],
  ['trustee fee a night', nights(200, 200, 200), 1, true, agreed, perNight('15'), 645],
  ['trustee fee in percent, down', nights(330), 1, true, agreed, percent('2.5'), 338],
  ['trustee fee in percent, up', nights(330), 1, true, agreed, percent(3), 340],
  ['half a yuan goes up', nights(100), 1, true, agreed, percent(2.5), 103],
  ['half a yuan of an odd percentage, too', nights(2750), 1, true, agreed, percent('1.4'), 2789],
  ['trustee fee in parts of a percent', nights(1_000), 2, true, agreed, percent('1.125'), 2023],
  ['no trustee fee', nights(330), 1, true, agreed, { chargeType: 'NotSupported', trusteeFee: 9 }, 330],
  ['no rule', nights(330), 1, true, agreed, undefined, 330],
  ['cents add up', nights(0.1, 0.2), 1, false, {}, undefined, 0.3],
] as const)('the total of a stay: %s', (_, prices, roomCount, isOnBusiness, plan, trusteeFeeInfo, total) => {
  const fees = feesFor(isOnBusiness, plan, { serviceFee: 20, trusteeFeeInfo });
  expect(totalFeeOf({ prices, roomCount, ...fees })).toBe(total);
});

it('lists the price of each night in order, then the fee multiplied by nights and rooms', () => {
  const prices = nights(300, 320, 340).reverse();
  expect(feeRowsOf({ prices, roomCount: 2, serviceFee: 20 })).toEqual([
    { title: '03-01 房费', amount: 300, times: '2' },
    { title: '03-02 房费', amount: 320, times: '2' },
    { title: '03-03 房费', amount: 340, times: '2' },
    { title: '系统使用费', amount: 20, times: '3 x 2' },
  ]);
  const [, fee] = feeRowsOf({ prices: nights(400), roomCount: 2, serviceFee: 0, trusteeFeeInfo: percent(5) });
  expect(fee).toEqual({ title: '托管费', amount: 800, times: '5%' });
  const free = { chargeType: 'NotSupported', trusteeFee: 0 } as const;
  const rows = feeRowsOf({ prices: nights(400), roomCount: 2, serviceFee: 0, trusteeFeeInfo: free });
  expect(rows[1]).toEqual({ title: '托管费', amount: '' });
});
