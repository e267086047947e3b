/*
 * Checks the fees of a ticket change from the queries, through the totals and the messages about
 * unsold cabins, to the final request. The tests share one family of two adults and a child, who
 * change only their second flight. The balances are keyed by lower-case types such as "adult",
 * while the passengers and queries have "Adult".
 */
import {
  type ChangeBalances,
  type ChangeContext,
  changeBalanceQueries,
  changePassengerCounts,
  changeRequest,
  changeTotal,
  unsoldKindsText,
} from './change-fees';

const passenger = (passengerType: string, ...tickets: string[]) => ({
  passengerName: passengerType,
  passengerType,
  flightOrderTicketBos: tickets.map(ticketId => ({ feeInfo: { ticketId } })),
});
/**
 * Has only the fields that the tested functions read, hence the cast. Index 1 in `routeIndexs`
 * selects the second ticket of each passenger.
 */
const contextOf = (...passengers: ReturnType<typeof passenger>[]) =>
  ({
    flightsId: 'S9',
    flightRoutesInfo: [{ flightsId: 'S9', flightInfo: { id: 'F1' }, bunk: { id: 'B1' } }],
    changeOrderParams: {
      order: { id: '7' },
      passengers,
      routeIndexs: [1],
      reason: '行程变更',
      ticketIds: 'b,d',
    },
  }) as unknown as ChangeContext;

const family = contextOf(
  passenger('Adult', 'a', 'b'),
  passenger('Child', 'x', 'y'),
  passenger('Adult', 'c', 'd'),
);
const adult = { ticketFee: 100, changeTicketFee: 50, serviceFee: 20 };
const child = { ticketFee: 60, changeTicketFee: 30, serviceFee: 20 };
const insurance = { code: 'DELAY', price: '30' };

// The tickets go into a map by type, where a later passenger replaces an earlier one: "b" and then
// "d" for the adults.
it('requests the fees once for each passenger type, with the ticket of its last passenger', () => {
  const queries = changeBalanceQueries(family).map(query => [query.passengerType, query.ticketId]);
  expect(queries).toEqual([
    ['Adult', 'd'],
    ['Child', 'y'],
  ]);
});

// Adults cost (100 + 50 + 30) * 2 = 360 and the child 60 + 30 + 30 = 120, together 480. Service
// fees add 20 * 3 = 60 on business trips. Without the child's record, 360 + 20 * 2 = 400 remain.
it.each([
  ['on a business trip includes the service fees', { adult, child }, true, 540],
  ['on a private trip has no service fees', { adult, child }, false, 480],
  ['counts only the adults if the child has no fare', { adult, child: null }, true, 400],
])('the total cost of a ticket change %s', (_name, balances, isOnBusiness, total) => {
  expect(changeTotal(balances, changePassengerCounts(family), [insurance], isOnBusiness)).toBe(total);
});

const noChildFare = '该舱位不支持购买儿童票,请重新选择';
const noAdultFare = '该舱位不支持所选乘机人，请重新选择';

it.each<[string, ChangeBalances, string]>([
  ['with all fees is sold to both', { adult, child }, ''],
  ['without amounts for adults is free for them', { adult: {}, child }, ''],
  ['with one amount for children is sold to them', { adult, child: { serviceFee: 20 } }, ''],
  ['without a record for children is not sold to them', { adult, child: null }, noChildFare],
  ['without amounts for children is not sold to them', { adult, child: {} }, noChildFare],
  ['without any record is sold to neither', {}, `${noAdultFare}<br>${noChildFare}`],
])('a cabin %s', (_name, balances, text) => {
  expect(unsoldKindsText(balances, changePassengerCounts(family))).toBe(text);
});

// Only the child's service fee of 20 is left in the total. The child's change fee is sent as 0
// rather than left out, because one amount is enough to count as a fare.
it('amounts that the gateway leaves out are 0', () => {
  const balances = { adult: {}, child: { serviceFee: 20 } };
  expect(changeTotal(balances, changePassengerCounts(family), [], true)).toBe(20);
  expect(changeRequest(family, [], balances, 'Ios')).toMatchObject({
    changeTicketFee: 0,
    childChangeTicketFee: 0,
  });
});

// The fees aren't multiplied by the two adults, but the insurance count covers all three
// passengers.
it('requests the change with the fees of one person of each type', () => {
  const request = changeRequest(family, [insurance], { adult, child }, 'Ios');
  expect(request).toMatchObject({
    changeTicketFee: 50,
    childChangeTicketFee: 30,
    insurances: [{ insuranceCount: 3, insuranceProductCode: 'DELAY' }],
  });
  // Without a balance for infants, the field itself has to be missing, not just undefined.
  expect('infantChangeTicketFee' in request).toBe(false);
});
