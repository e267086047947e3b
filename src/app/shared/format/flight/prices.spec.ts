/*
 * Checks the amounts and price labels of flights and hotels, together with passenger counts,
 * distances and the choice of a pay mode. Most cases are tables whose rows sit on a limit or a
 * tie, where a small change in a comparison would show. The tests share a sample ticket and a list
 * of cabins, so the functions under test must not change their input.
 */
import type { LoginUser } from '@app/core/session/records';
import type { FlightOrderTicket } from '@app/flight/shared/order-records';
import { CreditPayUtils } from '../credit-pay-utils';
import { FlightFeeDetailUtils } from './flight-fee-detail-utils';
import { findLowPriceBunk, prizePointText } from './flight-labels';
import { averagePriceText } from '../hotel/hotel-labels';
import { IntHotelFilterOptions } from '../hotel/int-hotel-filter-options';
import { MapUtils } from '../map-utils';
import { sumRefundFees } from './refund-fees';

const ticket: FlightOrderTicket = {
  feeInfo: {
    ticketId: 'T1',
    ticketFee: 500.1,
    serviceFee: 10,
    oilFee: 30.2,
    airportFee: 50,
    changeTicketFee: 80,
    returnTicketFee: 120,
  },
  insurance: [{ insuranceProductCode: 'DELAY20', unitPrice: 20 }],
};

const normal = ['票面价 500.1', '系统使用费 10', '燃油费 30.2', '机建费 50', 'DELAY20 20'];
it.each([
  ['Normal', normal],
  ['Return', [...normal, '退票费 120']],
  ['Change', ['票价补差 580.3', '改签费 80', '系统使用费 10']],
  ['Else', []],
])('shows the fee rows of a %s order', (flag, expected) => {
  const rows = FlightFeeDetailUtils.getSingleRouteFeeDetail(flag, ticket, 2);
  expect(rows.map(row => `${row.title} ${row.fee}`)).toEqual(expected);
  expect(rows.every(row => row.count === 2)).toBe(true);
});

it('lists the fees of each ticket for all passengers of an order', () => {
  const passenger = {
    passengerName: '林知远',
    passengerType: 'Adult',
    flightOrderTicketBos: [ticket, ticket],
  };
  const details = FlightFeeDetailUtils.prepareDetailsParams({
    orderFlag: 'Normal',
    passengers: [passenger, passenger, passenger],
  });
  // Two lists come from the two tickets of the first passenger; the count of 3 comes from the
  // number of passengers.
  expect(details.map(rows => rows[0])).toEqual(Array(2).fill({ title: '票面价', fee: 500.1, count: 3 }));
  expect(FlightFeeDetailUtils.prepareDetailsParams(undefined)).toEqual([]);
});

// The first two rows lie on either side of a twelfth birthday. The last one has its eighteenth
// birthday on the day of the flight and already counts as an adult.
it.each([
  ['2010-06-02', '2022-06-01', 'Child'],
  ['2010-06-02', '2022-06-02', 'Teenager'],
  ['2020-06-02', '2022-06-01', 'Infant'],
  ['2004-06-02', '2022-06-02', 'Adult'],
])('born on %s and flying on %s: %s', (birthday, date, type) => {
  expect(FlightFeeDetailUtils.getPassengerType(birthday, date)).toBe(type);
});

it('counts passengers by their age on the day of the flight', () => {
  const passengers = [
    { passengerType: 'Child', birthday: '2010-06-02' },
    { passengerType: 'Adult', birthday: '1980-01-01' },
    { passengerType: 'Adult' },
  ];
  // The method is called without its object, so it must not use `this`.
  const count = FlightFeeDetailUtils.getPassengerAmountWithDepartureDate;
  // The stored 'Child' is 13 on this date and becomes a teenager. The passenger without a birthday
  // stays an adult by the stored type.
  expect([...count(passengers, '2024-01-01')]).toEqual([
    ['teenager', 1],
    ['adult', 2],
  ]);
  expect([...count(passengers)]).toEqual([
    ['Child', 1],
    ['Adult', 2],
  ]);
});

it('sums the refund fees of all tickets of the first passenger', () => {
  const tickets = [
    {
      no: 1,
      feeReturnInfo: { ticketFee: 0.1, tax: 0.2, returnTicketFee: 5, flightMissedFee: 1, totalAmount: 9 },
    },
    { no: 2, feeReturnInfo: { ticketFee: 10, addPrice: 1, customerReservedAmount: 2, totalAmount: 1 } },
  ];
  const order = { passengers: [{ passengerId: 1 }, { passengerId: 2, tickets }] };
  // The first id selects passenger 2, although passenger 1 comes first in the order. The fare is
  // 0.1 + 0.2 + 10 + 1 + 2 = 13.3 and the return fee 5 + 1 = 6; fees merged into these two are set
  // to 0 so that they don't count twice.
  expect(sumRefundFees({ passengerIds: [2, 1] }, order)).toEqual({
    no: 1,
    feeReturnInfo: {
      ticketFee: 13.3,
      customerReservedAmount: 0,
      addPrice: 0,
      tax: 0,
      returnTicketFee: 6,
      serviceFee: 0,
      flightMissedFee: 0,
      totalAmount: 10,
    },
  });
  // The sums must go into a new object and leave the tickets of the order as they were.
  expect(tickets[0].feeReturnInfo.ticketFee).toBe(0.1);
  expect(sumRefundFees({ passengerIds: [3] }, order)).toBeUndefined();
});

const bunk = (bunkType: string, factBunkPrice: number) => ({ bunkType, adultPrice: { factBunkPrice } });
/**
 * The economy cabin at 900 stands before the business cabin at 900, so a search by price alone
 * would return the wrong one.
 */
const bunks = [bunk('Y', 900), bunk('F', 2000), bunk('Y', 500), bunk('C', 900), bunk('C', 1500)];
it.each([
  [['C', 'F'], 0, bunks[3]],
  [['C', 'F'], 1000, bunks[4]],
  [['Y'], 0, bunks[2]],
  [['C', 'F'], 3000, undefined],
])('finds the cheapest cabin of %j from %d yuan', (types, minPrice, expected) => {
  expect(findLowPriceBunk(bunks, types, minPrice)).toBe(expected);
});

it.each([
  ['MovariNormal', 30, '奖励30积分'],
  ['MovariNormal', 0, null],
  ['Airline', 30, null],
])('shows the points of a cabin from %s with %d points', (bunkTag, points, text) => {
  // Points show only if there are more than 0 and the tag is one of those that earn them.
  expect(prizePointText({ bunkTag, adultPrice: { factBunkPrice: 1, points } })).toBe(text);
});

it('shows the price of a night in whole yuan', () => {
  expect(averagePriceText({ salesAmount: 1000, dayPrices: [1, 2, 3] })).toBe('333');
  // 333 / 2 is 166.5 and must round up to 167, so cutting off the decimals would fail here.
  expect(averagePriceText({ salesAmount: 333, dayPrices: [1, 2] })).toBe('167');
  expect(averagePriceText(null)).toBe('');
});

// The upper limit 1000 stands for "no limit": with a lower limit of 0 there is no range left, so
// neither a text nor a price is expected. An upper limit of 0 is raised to 50.
it.each([
  [200, 500, '￥200-500', { lower: 200, upper: 500 }],
  [200, 1000, '￥200以上', { lower: 200, upper: 1000 }],
  [0, 1000, '', undefined],
  [0, 300, '￥300以下', { lower: 0, upper: 300 }],
  [0, 0, '￥50以下', { lower: 0, upper: 50 }],
])('names the price range %d to %d', (lower, upper, desc, price) => {
  expect(IntHotelFilterOptions.getPriceDesc({ lower, upper })).toEqual({ desc, ...(price && { price }) });
});

it.each([
  [999, '999.00米'],
  [1500, '1.50公里'],
  [100_000, ''],
])('shows a distance of %d metres', (metres, text) => expect(MapUtils.formatDistance(metres)).toBe(text));

// The credit products can be a list or a text separated by commas. 'IntFlight' contains 'Flight'
// but must not match it, so whole names have to be compared.
it.each([
  [['Flight'], undefined, 'CorpCredit'],
  [['Flight'], { creditEnabled: false }, 'Personally'],
  [['IntFlight'], {}, 'Personally'],
  ['Hotel,Flight', {}, 'CorpCredit'],
  ['IntFlight', {}, 'Personally'],
  [undefined, {}, 'Personally'],
])(
  'chooses the pay mode for the credit products %j and the employee settings %j',
  (creditBizTypes, employeeBookingConfig, mode) => {
    const corpConfig = { corpType: 'Corporation', corpPayMode: 'CorpCredit', creditBizTypes };
    const user = { id: '1', corpId: '1', corpConfig, employeeBookingConfig } as unknown as LoginUser;
    expect(CreditPayUtils.getPayMode('Flight', user)).toBe(mode);
  },
);
