/*
 * Checks with a simulated clock that the order lists and searches have results at 51 times: 17
 * dates with three hours each. At each time, a client with a new server state sends the calls, and
 * the gateway must not have logged an error.
 */
import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import type { OrderListResult } from '../src/app/mine/orders/records.ts';
import { clockAt, day, timeOf } from './clock.ts';
import { client } from './test-client.ts';
import { ServerState } from './server-state.ts';

/** The dates on which the tests run: two weeks around New Year, and the ends of some months. */
const days = [
  ...Array.from({ length: 14 }, (_, index) => {
    // Steps of 24 hours from midnight in China, so the last index, 13, gives 2027-01-06.
    return clockAt(timeOf('2026-12-24 00:00:00') + index * 86_400_000).slice(0, 10);
  }),
  '2027-02-28',
  '2027-04-30',
  '2028-02-29',
];
/** The simulated times in China. At 00:30 in China, the UTC date is still the day before. */
const hours = ['00:30', '12:00', '23:30'];

const ends = { departureCodeIsCity: true, arrivalCodeIsCity: true };
const abroad = { departureType: 'City', arrivalType: 'City' };
const stay = () => ({ checkInDate: day(1), checkOutDate: day(3) });
/**
 * `list` names the response field that needs at least one entry. The bodies are functions because
 * `day` reads the clock: constants would keep the date on which the module was loaded.
 */
const searches: [path: string, list: string, body: () => object][] = [
  [
    '/front/v1/flight/searchFlights',
    'flights',
    () => ({ departureCode: 'SHA', arrivalCode: 'BJS', flightDate: day(1), ...ends }),
  ],
  [
    '/domestic-hotel-resource/front/v1/hotelSearch/searchHotels',
    'hotels',
    () => ({ cityCode: '5101', ...stay() }),
  ],
  [
    '/front/v1/train/search',
    'trainInfoList',
    () => ({ trainDate: day(1), fromStation: 'BJP', toStation: 'AOH' }),
  ],
  [
    '/front/v1/intFlight/search/searchFlights',
    'flights',
    () => ({
      adults: 1,
      bunkTypes: ['Y'],
      routes: [{ departureDate: day(1), departure: 'SHA', arrival: 'TYO', ...abroad }],
    }),
  ],
  [
    '/front/v1/intHotel/search',
    'hotels',
    () => ({ cityCode: 'SIN', nationality: 'CN', filter: {}, ...stay() }),
  ],
];

test('home, orders and searches respond on any day and at any hour', context => {
  // Keeps the errors out of the output but records them. The records add up over the loop, so the
  // check at its end fails at the first time that logs one.
  const errorLog = context.mock.method(console, 'error', () => {});
  // Simulates only `Date`; timeouts still run in real time. This is the global `mock`, which isn't
  // restored with the test's context, hence the reset below.
  mock.timers.enable({ apis: ['Date'] });
  context.after(() => mock.timers.reset());
  for (const time of days.flatMap(date => hours.map(hour => `${date} ${hour}:00`))) {
    mock.timers.setTime(timeOf(time));
    // A new state for each time, so that no orders from the previous date carry over.
    const call = client(new ServerState(), 'emp-lin-haiyue');
    call('/front/v1/employee/getEmployeeInfo');
    for (const queryCategory of ['ToTravel', 'UnPaid']) {
      const query = { pageSize: 100, queryCategory };
      const { orders } = call<OrderListResult>('/order-service/front/v1/userOrder/getOrders', query);
      assert.ok(orders.length, `${time} ${queryCategory}`);
    }
    for (const [path, list, body] of searches) {
      assert.ok(call<Record<string, unknown[]>>(path, body())[list].length, `${time} ${path}`);
    }
    // The gateway logs an error if the timetable has no trip for a demo order.
    assert.deepEqual(
      errorLog.mock.calls.map(one => one.arguments),
      [],
      time,
    );
  }
});
