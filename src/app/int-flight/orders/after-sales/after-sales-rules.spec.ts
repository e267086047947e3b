/*
 * Pins down the rules behind refunds and changes: the status of tickets, which flights go into a
 * request, the order of new dates, and the lists of prices and insurances. Small builders make
 * partial records that hold little more than the rule under test reads. For a refund the steps run
 * in a fixed order: `eligibleRoutes` prepares the trips, `toggleRoute` applies each tap to the
 * result of the one before, and `collectSelectedSegments` gathers the flights.
 */
import {
  buildOrderFeeDetails,
  collectSelectedSegments,
  getSegmentTicketStatus,
  needsSeparateRequests,
  insuranceEntries,
  isOutOfOrder,
  eligibleRoutes,
  ticketStates,
  toggleRoute,
} from './after-sales-rules';
import type { IntFlightOrderPassenger, IntFlightOrderRoute, IntFlightTicket } from '../../order-records';

/**
 * The fare is the sum of the first three amounts, 1000.1 + 0.2 + 50, and must come out as exactly
 * 1050.3, because `toEqual` allows no rounding error.
 */
const fee = (serviceFee: number) => ({
  ticketFee: 1000.1,
  customerReservedAmount: 0.2,
  addPrice: 50,
  tax: 300,
  serviceFee,
});
/**
 * Each pair is a flight id and a status. Without the second item the status is undefined, and
 * `ticket()` has an empty list of flights.
 */
const ticket = (...states: [string, string?][]): IntFlightTicket => ({
  feeInfo: fee(0),
  segments: states.map(([orderSegmentId, ticketStatus]) => ({ orderSegmentId, ticketStatus })),
});
const person = (more: Partial<IntFlightOrderPassenger>) => more as IntFlightOrderPassenger;
/**
 * Each string is a trip and each character a flight id: `trips('ab', 'c')` gives one trip with
 * flights a and b, and one with c.
 */
const trips = (...trips: string[]) =>
  trips.map(ids => ({ segments: [...ids].map(segmentId => ({ segmentId })) }) as IntFlightOrderRoute);

it.each<[string, IntFlightTicket[] | undefined, string]>([
  ['without a ticket record is "Success"', undefined, 'Success'],
  [
    'whose passenger has a ticket only for another flight is "Success"',
    [ticket(['b', 'Returned'])],
    'Success',
  ],
  ['is empty if the ticket has none', [ticket(['a'])], ''],
  ['is that of the newer of two tickets', [ticket(['a', 'Changed']), ticket(['a', 'Success'])], 'Success'],
])('the ticket status of a flight %s', (_, tickets, expected) => {
  // No record for the flight counts as "Success", but a record without a status gives an empty
  // text. Of two tickets for one flight, the later in the list wins.
  expect(getSegmentTicketStatus(tickets, { segmentId: 'a' })).toBe(expected);
});

it('one ticket for both trips shows a status for each trip', () => {
  const tickets = [ticket(['a', 'Success'], ['b', 'Success'], ['c', 'Returned'])];
  const states = ticketStates({ tickets }, trips('ab', 'c'));
  expect(states.map(({ status }) => status)).toEqual(['TicketSuccess', 'Returned']);
});

it('a trip for which the passenger has no ticket shows no status', () => {
  // The empty ticket `{}` checks that a missing `segments` is tolerated. Unlike the status of a
  // single flight, a trip without a ticket gets undefined here, not a success.
  const states = ticketStates({ tickets: [ticket(['c', 'Success']), {}] }, trips('ab', 'c'));
  expect(states.map(({ status }) => status)).toEqual([undefined, 'TicketSuccess']);
});

it('each passenger needs a request of their own once any ticket was refunded or changed', () => {
  const used = { passengers: [person({ tickets: [ticket(['a', 'Success'])] }), person({})] };
  expect(needsSeparateRequests(used)).toBe(false);
  used.passengers.push(person({ tickets: [ticket(['a', 'Returned'])] }));
  expect(needsSeparateRequests(used)).toBe(true);
});

// The outbound trip is never refunded without the return. Tapping trip 0 also selects c, and
// tapping trip 1 after that clears both; a second tap on trip 0 clears only a and b.
it.each([
  [[0], 'abc'],
  [[1], 'c'],
  [[0, 1], ''],
  [[1, 0], 'abc'],
  [[0, 0], 'c'],
])('after taps on the trips %j the flights %j are refunded', (taps, expected) => {
  const chosen = taps.reduce<IntFlightOrderRoute[]>(toggleRoute, eligibleRoutes(trips('ab', 'c')));
  expect(
    collectSelectedSegments(chosen)
      .segments.map(({ segmentId }) => segmentId)
      .join(''),
  ).toBe(expected);
});

it.each(['1', 1])(
  'a flight whose ticket was refunded is never part of a request (id in the ticket: %j)',
  id => {
    // The gateway's id may be a number although the type says string, so 1 must still match flight
    // "1". Flight 3 has no ticket record and stays eligible.
    const passenger = person({ tickets: [ticket([id as string, 'Returned'], ['2', 'Success'])] });
    const routes = toggleRoute(eligibleRoutes(trips('12', '3'), passenger), 0);
    expect(collectSelectedSegments(routes).segments.map(({ segmentId }) => segmentId)).toEqual(['2', '3']);
  },
);

it('a change request needs a date for each chosen flight', () => {
  const routes = trips('ab');
  Object.assign(routes[0].segments![0], { isSelected: true, changeDate: '2026-03-05' });
  // `status` is true when a chosen flight lacks a date. Here only a is chosen, and it has one.
  expect(collectSelectedSegments(routes).status).toBe(false);
  routes[0].segments![1].isSelected = true;
  expect(collectSelectedSegments(routes)).toEqual({
    segments: [
      { changeDate: '2026-03-05', segmentId: 'a' },
      { changeDate: '', segmentId: 'b' },
    ],
    status: true,
  });
});

it.each([
  ['2026-03-05', '2026-03-09', false],
  ['2026-03-09', '2026-03-09', false],
  ['2026-03-10', undefined, true],
  [undefined, '2026-03-04', true],
])('out on %s, back on %s: the days are in the wrong order: %s', (out, back, expected) => {
  const flight = (dateTime: string, changeDate?: string) => ({
    segments: [{ departure: { dateTime }, isSelected: !!changeDate, changeDate }],
  });
  // Only days count: with both flights on 2026-03-09, 21:00 out and 08:00 back still pass. A
  // flight without a new date keeps its booked day, so out on 03-10 clashes with 03-09. The trip
  // without flights must be skipped.
  const routes = [flight('2026-03-05 21:00', out), { segments: [] }, flight('2026-03-09 08:00', back)];
  expect(isOutOfOrder(routes as unknown as IntFlightOrderRoute[])).toBe(expected);
});

it('an insurance is listed once, with all passengers that it covers', () => {
  const insurance = (insuranceProductCode: string, insuranceCount: number) =>
    ({ insuranceProductCode, insuranceCount }) as never;
  const entries = insuranceEntries([
    person({ surnameEn: 'HE', givenNameEn: 'JINGXING', insurances: [insurance('x', 1), insurance('y', 1)] }),
    // The order may contain only the name as booked.
    person({ passengerName: 'XU/NIAN', insurances: [insurance('x', 2)] }),
  ]);
  expect(
    entries.map(({ insuranceProductCode, passengerInfo }) => [insuranceProductCode, passengerInfo]),
  ).toEqual([
    [
      'x',
      [
        { name: 'HE/JINGXING', insuranceCount: 1 },
        { name: 'XU/NIAN', insuranceCount: 2 },
      ],
    ],
    ['y', [{ name: 'HE/JINGXING', insuranceCount: 1 }]],
  ]);
});

it('the price is listed for each ticket, or once if the passenger has a total', () => {
  const tickets = [ticket(), ticket()];
  const zeros = { ticketFee: 0, customerReservedAmount: 0, addPrice: 0, tax: 0, serviceFee: 0 };
  // A total that is missing or all zeros doesn't count as a total, so the two tickets give two
  // entries. The passenger without any prices adds none.
  for (const feeInfo of [undefined, zeros]) {
    const passengers = [person({ tickets, feeInfo }), person({})];
    expect(buildOrderFeeDetails({ passengers }).list).toHaveLength(2);
  }
  const { list } = buildOrderFeeDetails({ passengers: [person({ tickets, feeInfo: fee(30) })] });
  expect(list).toEqual([
    {
      items: [
        { title: '票面价', price: 1050.3, count: 1 },
        { title: '税费', price: 300, count: 1, priceColor: 'mvr-text', countColor: 'mvr-text' },
        { title: '系统使用费', price: 30, count: 1, priceColor: 'mvr-text', countColor: 'mvr-text' },
      ],
    },
  ]);
});

it('the price list counts the policies of all insured passengers', () => {
  const insured = (insuranceCount: number) =>
    person({
      feeInfo: fee(0),
      insurances: [{ insuranceProductCode: 'A', insuranceTypeCode: 'Travel', unitPrice: 50, insuranceCount }],
    } as Partial<IntFlightOrderPassenger>);
  // The policies add up to 1 + 2 = 3 across the uninsured passenger between them, while `price`
  // stays that of one policy.
  const { list } = buildOrderFeeDetails({ passengers: [insured(1), person({}), insured(2)] });
  expect(list.at(-1)).toEqual({
    items: [
      {
        title: 'Travel',
        titleIs: 'insuranceType',
        price: 50,
        count: 3,
        priceColor: 'mvr-text',
        countColor: 'mvr-text',
      },
    ],
  });
});
