import type { OrderStatus } from '@app/core/constants/order-states';
import type { IntHotelOrder } from '../../order-records';
import {
  bookFeeOf,
  canBookAgain,
  payableOf,
  restSecondsOf,
  returnFeeItemsOf,
  returnedNightsOf,
} from './order-rules';

it.each([
  ['2026-12-01T00:59:59Z', 1],
  ['2026-12-01T01:00:00Z', 0],
])('an order of 08:00 in Beijing has at %s %i s left, on any phone', (now, rest) => {
  expect(restSecondsOf({ createTime: '2026-12-01 08:00:00' }, Date.parse(now))).toBe(rest);
});

const night = (status: OrderStatus) => ({
  id: '1',
  begin: '2027-01-02',
  end: '2027-01-03',
  status,
  roomFee: 500,
});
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
const order = {
  rooms: [room('TicketSuccess'), room('Returned'), room('ReturnApply')],
} as Pick<IntHotelOrder, 'rooms'>;

it('one night given back in two rooms stands once, with the places of the rooms', () => {
  const nights = returnedNightsOf(order);
  expect(nights.map(({ rooms }) => rooms.map(({ place, isReturned }) => [place, isReturned]))).toEqual([
    [
      [2, true],
      [3, false],
    ],
  ]);
});

it('refunds of one moment are one, less what is kept', () => {
  expect(returnFeeItemsOf(order)).toEqual([
    {
      createTime: fee.createTime,
      returnedHandingFee: 200,
      returnedServiceFee: 10,
      returnDays: [{ date: '2027-01-02', unitPrice: 500, roomCount: 2, total: 1000 }],
      total: 790,
    },
  ]);
});

it('a refund whose fees exceed the price of the nights has brought back nothing', () => {
  const feeInfo = { returnFees: [{ ...fee, returnedHandingFee: '540' }] };
  expect(returnFeeItemsOf({ rooms: [{ ...room('Returned'), feeInfo }] })[0].total).toBe(0);
});

it.each([
  [{ totalBookFee: 0 }, 1860],
  [{ totalBookFee: '0.00' }, 1860],
  [undefined, 1860],
  [{ totalBookFee: '1880.50' }, '1880.50'],
])('with the fees %o an order of ￥1860 has cost %s', (fee, expected) => {
  expect(bookFeeOf({ fee, paymentAmount: 1860 })).toBe(expected);
});

it('an order that does not tell whether it is paid is paid once that is possible, not booked again', () => {
  const placed = { status: 'Submitted', paymentStatus: '', rooms: [] } as unknown as IntHotelOrder;
  expect(payableOf(placed)).toMatchObject({ canBePaid: false, canBePaidSoon: true });
  const payable = { ...placed, operation: { canBePaid: true } };
  expect(payableOf(payable)).toMatchObject({ canBePaid: true, canBePaidSoon: false });
  expect(canBookAgain(payable)).toBe(false);
});
