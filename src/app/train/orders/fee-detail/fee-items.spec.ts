/*
 * Checks the fee lists of `feesOf` for bookings, refunds and ticket changes. `texts` turns each
 * list into one line, so a case compares labels, amounts, counts and the order of the rows at
 * once.
 */
import type { TrainOrder } from '../../order-records';
import { feesOf } from './fee-items';

/**
 * `more` replaces fields of the fee, not of the passenger. The insurances cost 20 + 30 = 50, but
 * `insuranceFee` is 20. A refund therefore takes 20 as the amount for each insurance. The case
 * with an `insuranceFee` of 50 takes it as the total and splits it into 20 and 30.
 */
const passenger = (more: object = {}) => ({
  passengerName: '甲',
  ticketFee: {
    ticketFee: 100,
    serviceFee: 10,
    paymentAmount: 130,
    returnTicketFee: 5,
    insuranceFee: 20,
    ...more,
  },
  insurances: [
    { insuranceProductCode: 'A', unitPrice: 20 },
    { insuranceProductCode: 'B', unitPrice: 30, insuranceStatus: 'Cancelled' },
  ],
});
/**
 * A `passengers` list in `more` replaces the two default passengers, which is why those cases
 * expect "x1".
 */
const order = (more: object) => ({ passengers: [passenger(), passenger()], ...more }) as TrainOrder;
const texts = (of: TrainOrder) =>
  feesOf(of).map(({ items }) =>
    items.map(({ name, money, count }) => `${name} ${money} x${count}`).join(', '),
  );

it.each([
  [{ allTicketsEqual: true }, ['票面价 100 x2, 系统使用费 10 x2, A 20 x2, B 0 x2, 实际收取 130 x2']],
  [{}, Array(2).fill('票面价 100 x2, 系统使用费 10 x2, A 20 x1, B 0 x1, 实际收取 130 x2')],
  [
    { orderFlag: 'Return', allTicketsEqual: true },
    ['应退票款 -100 x2, 退票手续费 5 x2, A -20 x2, B -20 x2, 系统使用费 10 x2, 实际退还 -130 x2'],
  ],
  [
    {
      orderFlag: 'Change',
      allTicketsEqual: true,
      passengers: [passenger({ serviceFee: 0, insuranceFee: undefined, changeTicketFee: 8 })],
    },
    ['票面差价 100 x1, 保险费 0 x1, 改签手续费 8 x1, 还需收取 130 x1'],
  ],
  [
    {
      orderFlag: 'Return',
      allTicketsEqual: true,
      passengers: [passenger({ serviceFee: 0, insuranceFee: 50, paymentAmount: 145 })],
    },
    ['应退票款 -100 x1, 退票手续费 5 x1, A -20 x1, B -30 x1, 实际退还 -145 x1'],
  ],
  [{ allTicketsEqual: true, passengers: [] }, []],
])('an order with %o costs %j', (more, expected) => {
  expect(texts(order(more))).toEqual(expected);
});
