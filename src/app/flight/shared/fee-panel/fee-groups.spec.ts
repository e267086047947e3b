/*
 * Checks the fee lists of a booking form, a ticket change and an order. `textOf` flattens the
 * groups into lines of text, so one comparison covers their order, amounts and head counts. The
 * tests for orders work on changed copies of the sample `order`, a round trip for two adults and a
 * child.
 */
import type { FeeGroup } from '@app/shared/ui/fee-detail/fee-groups.component';
import { order } from '@app/dev-kit/sample-flights';
import type { FlightInsuranceProduct } from '../booking-records';
import type { FlightOrderDetail } from '../order-records';
import type { FlightRouteFeeDetail } from '../fees';
import { changeFeeGroups, fillOrderFeeGroups, orderFeeGroups } from './fee-groups';

/**
 * A heading becomes `[去程]`, a title `成人:`, and a row its name, amount, head count and note.
 * Discounts are positive in the rows and get their minus sign only here.
 */
const textOf = (groups: readonly FeeGroup[]) =>
  groups.flatMap(({ heading, title, rows }) => [
    ...(heading ? [`[${heading}]`] : []),
    ...(title ? [`${title}:`] : []),
    ...rows.map(({ title: name, amount, times = '', note = '', isDiscount }) =>
      `${name} ${isDiscount ? -amount : amount} ${times}${note}`.trim(),
    ),
  ]);

/**
 * The printed fare is 200 yuan above the fare paid. The oil fee of 0 must not show up as a row.
 */
const adult = { factBunkPrice: 800, bunkPrice: 1000, airportFee: 50, oilFee: 0, serviceFee: 15, count: 2 };
const details: FlightRouteFeeDetail[] = [{ adult }, { adult }];
const insurances = [{ insuranceType: 'FlightDelay', price: '30' }];

it('a corporate round trip lists all fees', () => {
  // The gateway may leave out the price of a free insurance.
  const free = { insuranceType: 'FlightAccident' } as FlightInsuranceProduct;
  const fees = {
    details,
    insurances: [...insurances, free],
    serviceFees: [15, '15'],
    isRoundTrip: true,
    isGpDiscountShown: false,
  };
  // The service fees of both routes are added for one passenger, 15 + '15' = 30, so that row has
  // no `(x2程)`. Insurances show the price of one flight and need the note.
  expect(textOf(fillOrderFeeGroups(fees))).toEqual([
    ...['[去程]', '成人:', '机票价格 800 2人', '机场建设费 50 2人'],
    ...['[返程]', '成人:', '机票价格 800 2人', '机场建设费 50 2人'],
    ...['增值服务:', '系统使用费 30 2人', 'FlightDelay 30 2人(x2程)', 'FlightAccident 0 2人(x2程)'],
  ]);
});

it('a private trip of a government user lists printed fares and the discount', () => {
  const fees = { details, insurances: [], serviceFees: [], isRoundTrip: true, isGpDiscountShown: true };
  const text = textOf(fillOrderFeeGroups(fees));
  expect(text).toContain('机票价格 1000 2人');
  // 1000 - 800 = 200 yuan for each ticket, times 2 adults and 2 routes.
  expect(text.at(-1)).toBe('GP优惠金额 -800');
  // The service fees add up to 0 and there is no insurance, so the whole group is left out.
  expect(text).not.toContain('增值服务:');
});

it('a change lists the fees of each passenger type', () => {
  const balance = { ticketFee: 100, changeTicketFee: 50, serviceFee: 20 };
  const counts = new Map([
    ['adult', 2],
    ['child', 1],
  ]);
  const fees = (isOnBusiness: boolean) =>
    textOf(changeFeeGroups({ adult: balance, child: null }, counts, [], isOnBusiness));
  const adults = ['成人:', '机票差价 100 2人', '改签手续费 50 2人'];
  // The service fee is 20 yuan for each of the 2 adults. The child is counted in `counts` but has
  // no balance, so it adds neither a group nor a fee.
  expect(fees(true)).toEqual([...adults, '增值服务:', '系统使用费 40']);
  expect(fees(false)).toEqual(adults);
  // The gateway may leave out amounts that are 0.
  expect(textOf(changeFeeGroups({ adult: {} }, counts, [], true))).toEqual([
    '成人:',
    '机票差价 0 2人',
    '改签手续费 0 2人',
  ]);
});

it('an order counts only the insured passengers', () => {
  // The listed fees come to 7633 yuan, and the discount is the part of them that `paymentAmount`
  // doesn't cover.
  expect(textOf(orderFeeGroups(order)).slice(-4)).toEqual([
    '增值服务:',
    'FLIGHT_DELAY_25 20 1人(x2程)',
    '系统使用费 15 3人(x2程)',
    '优惠金额 -600',
  ]);
  const change = textOf(orderFeeGroups({ ...order, orderFlag: 'Change' }));
  // After a change, this row combines the differences in fare, airport fee and oil fee.
  expect(change).toContain('票价补差 1250.5 2人');
  expect(change).not.toContain('FLIGHT_DELAY_25 20 1人(x2程)');
});

it('an insurance that the organisation gives for free costs nothing in the order', () => {
  const passengers = order.passengers.map(passenger => ({
    ...passenger,
    flightOrderTicketBos: passenger.flightOrderTicketBos.map(ticket => ({
      ...ticket,
      insurance: ticket.insurance?.map(insurance => ({ ...insurance, unitPrice: 20, totalPrice: 0 })),
    })),
  }));
  // A `totalPrice` of 0 is a real price. Only a missing one may fall back to the `unitPrice` of
  // 20.
  expect(textOf(orderFeeGroups({ ...order, passengers }))).toContain('FLIGHT_DELAY_25 0 1人(x2程)');
});

it('a refund subtracts the discount on its printed fares, whatever amount is refunded', () => {
  const [{ segments }] = order.routes;
  const bunkPrice = { ...segments[0].bunkPrice!, bunkPrice: 1180.5, factBunkPrice: 1000.1 };
  // Routes and tickets are both cut to one, because `discountOf` finds the route of a ticket by
  // its position in the list.
  const refund: FlightOrderDetail = {
    ...order,
    orderFlag: 'Return',
    paymentAmount: 2000,
    routes: [{ segments: [{ ...segments[0], bunkPrice }] }],
    passengers: order.passengers.map((one, place) => ({
      ...one,
      flightOrderTicketBos: one.flightOrderTicketBos
        .slice(0, 1)
        .map(({ feeInfo }) => ({ feeInfo: { ...feeInfo, returnTicketFee: 84 * (place + 1) } })),
    })),
  };
  const text = textOf(orderFeeGroups(refund));
  // The discount of two adults, 180.4 yuan each. The child has no discount.
  expect(text.at(-1)).toBe('优惠金额 -360.8');
  // The adults get different fees, 84 and 168, so their row shows the total without a head count.
  // The child's own fee is 84 x 3 = 252.
  expect(text).toEqual(expect.arrayContaining(['退票费 252', '退票费 252 1人']));
});

// A missing fee is the case where the two flags differ: it counts as refunded after a refund, but
// as not charged after a change.
it.each([
  ['Return', 20, true],
  ['Return', undefined, true],
  ['Return', 0, false],
  ['Change', 20, true],
  ['Change', undefined, false],
] as const)(
  'after a %s an insurance fee of %s lists the insurance: %s',
  (orderFlag, insuranceFee, isListed) => {
    const passengers = order.passengers.map(one => ({
      ...one,
      flightOrderTicketBos: one.flightOrderTicketBos.map(ticket => ({
        ...ticket,
        feeInfo: { ...ticket.feeInfo, insuranceFee },
      })),
    }));
    const text = textOf(orderFeeGroups({ ...order, orderFlag, passengers }));
    expect(text.some(row => row.startsWith('FLIGHT_DELAY_25'))).toBe(isListed);
  },
);

it('different fees of two tickets are added, not doubled', () => {
  const passengers = order.passengers.map(one => {
    const [there, back] = one.flightOrderTicketBos;
    const feeInfo = { ...back.feeInfo, serviceFee: 20 };
    return { ...one, flightOrderTicketBos: [there, { ...back, feeInfo }] };
  });
  // 15 + 20 = 35 covers both flights, so the note `(x2程)` must be absent.
  expect(textOf(orderFeeGroups({ ...order, passengers }))).toContain('系统使用费 35 3人');
});

it('an order does not subtract a discount twice', () => {
  // 7633 is the sum of all fees, so there is no discount.
  const text = textOf(orderFeeGroups({ ...order, paymentAmount: 7633 }));
  expect(text.at(-1)).toBe('系统使用费 15 3人(x2程)');
});
