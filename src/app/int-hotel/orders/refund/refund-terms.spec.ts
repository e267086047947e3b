/*
 * Checks the costs that a user confirms before a refund, and whether that confirmation still holds
 * later. `stay()` builds a one-room order together with a current time, `termsOf` chooses all
 * nights that can still be refunded, and `costsOf` joins the resulting lines to one text. The
 * expected texts follow from the prices, the status of the first night and the deadlines passed
 * since noon.
 */
import { areSameTerms } from '@app/booking/after-sales-terms';
import type { IntHotelOrder } from '../../order-records';
import { type StayToRefund, refundableNightsOf } from './refund-rules';
import { refundTerms } from './refund-terms';

/**
 * The dates are padded with a fixed zero, so `day` must be from 1 to 8.
 */
const night = (day: number, status = 'TicketSuccess') => ({
  id: String(day),
  begin: `2027-01-0${day}`,
  end: `2027-01-0${day + 1}`,
  status,
  roomFee: 1000,
});
/**
 * The explicit offset keeps the deadlines at the same distance in whatever time zone the tests
 * run.
 */
const noon = Date.parse('2027-01-02T12:00:00+08:00');
const hour = 3_600_000;

/**
 * `later` counts hours from noon: 5 is before the free deadline at 18:00, 7 is after it, and 25 is
 * 13:00 on the next day, after the second deadline. `status` applies to the first night only.
 */
function stay(handlingFee: number, later = 0, status?: string, canReturn = true): StayToRefund {
  const order = {
    hotel: {
      nameCn: '晨曦酒店',
      roomInfo: {
        canReturn,
        freeReturnInLimit: true,
        freeReturnTimeLimit: '2027-01-02 18:00:00',
        estimateReturnHandingFee: handlingFee,
        cancellationPolicies: [
          { fromDate: '2027-01-02 18:00', amount: '500.00' },
          { fromDate: '2027-01-03 12:00', amount: '2000.00' },
        ],
      },
    },
    rooms: [{ subOrderId: 'a', guests: [{ name: '林知远' }], dayInfos: [night(4, status), night(5)] }],
  };
  return { order: order as unknown as IntHotelOrder, serviceFee: 10, now: noon + later * hour };
}
/**
 * Changes the given order itself, so pass it a fresh `stay()`.
 */
function withoutPrice(one: StayToRefund): StayToRefund {
  for (const each of one.order.rooms.flatMap(({ dayInfos }) => dayInfos)) each.roomFee = 0;
  return one;
}
const termsOf = (one: StayToRefund) => refundTerms(one, refundableNightsOf(one.order));
const costsOf = (one: StayToRefund) =>
  termsOf(one)
    .costs.map(({ name, text }) => `${name} ${text}`)
    .join(' ');

// Two nights cost 2000, less 20 service fee: 1980, or 1480 with a handling fee of 500. One night
// gives 1000 − 10 = 990.
it.each([
  ['of the whole stay before the deadline', stay(0), '退还费用 ￥1980'],
  ['of the whole stay after the deadline', stay(500, 7), '退还费用 ￥1480 预估退订手续费 ￥500'],
  ['of some nights before the deadline', stay(0, 0, 'Returned'), '退还费用 ￥990'],
  [
    'of some nights after the deadline',
    stay(500, 7, 'Returned'),
    '退还费用 以酒店确认为准 退订规则 北京时间2027-01-02 18:00起退订，扣取￥500',
  ],
  [
    'after a second deadline that the estimate does not know yet',
    stay(500, 25),
    '退还费用 以酒店确认为准 退订规则 北京时间2027-01-03 12:00起退订，扣取￥2000',
  ],
  [
    'that the hotel does not allow, although its record names no fee',
    stay(0, 0, undefined, false),
    '退还费用 以酒店确认为准 退订规则 不可退订',
  ],
  ['of nights without a price', withoutPrice(stay(0)), '退还费用 以酒店确认为准'],
  ['whose service fee is unknown', { ...stay(0), serviceFee: undefined }, '退还费用 以酒店确认为准'],
])('the confirmation shows the costs of a refund %s', (_, one, expected) => {
  expect(costsOf(one)).toBe(expected);
});

// In the last row both refunds lack a total, so only the text of the cancellation rule, with 500
// and then 2000, tells them apart.
it.each([
  ['stays valid while the fees are the same', stay(0), stay(0, 5), true],
  ['is no longer valid after the deadline has raised the fee', stay(0), stay(500, 7), false],
  [
    'is no longer valid after the deadline, even if the record still shows the old fee',
    stay(0),
    stay(0, 7),
    false,
  ],
  [
    'is no longer valid after the next deadline of a partial refund',
    stay(500, 7, 'Returned'),
    stay(2000, 25, 'Returned'),
    false,
  ],
])("the user's confirmation of a refund %s", (_, shown, now, holds) => {
  expect(areSameTerms(termsOf(shown), termsOf(now))).toBe(holds);
});
