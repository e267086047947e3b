/*
 * Tests the life of an order from placing to payment, change, refund or cancellation, on a mocked
 * clock. Steps of an order don't run by timer: a test moves the clock, and the next read of the
 * order runs whatever has become due. For this reason a test reads through `orderOf` or the client
 * before it checks an effect. A product registered here records which units are released, and each
 * test starts with that record empty.
 */
import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import type { OrderListResult } from '../../src/app/mine/orders/records.ts';
import type { UnpaidOrderCounts } from '../../src/app/mine/user-order-records.ts';
import type { Call } from '../area.ts';
import { day } from '../clock.ts';
import { nightsOf } from '../hotel/stays.ts';
import { accounts, demoEmployeeToken } from '../session.ts';
import { client, refusalCode } from '../test-client.ts';
import type { OrderStatus } from '../../src/app/core/constants/order-states.ts';
import { ServerState } from '../server-state.ts';
import { applyChange, applyReturn, codeOf, orderOf, pay } from './orders.ts';
import { validateAndPlaceOrder } from './validate-and-place-order.ts';
import { registerProduct } from './products.ts';
import { paymentStatusOf } from './stages.ts';

/**
 * One entry for each release, with the unit ids joined by commas, so that tests see both the units
 * and the number of releases.
 */
const released: string[] = [];
// A product with simple rules of its own. Registration happens when the module loads, before a
// test creates a server state.
registerProduct({
  bizType: 'Car',
  // Without seeds, `Car` orders come from the tests alone.
  seeds: () => [],
  codeOf: stage => stage as OrderStatus,
  released: (_world, _order, units) => released.push(units.map(({ id }) => id).join()),
  payMinutes: 60,
  cancellable: ['UnPaid', 'InApproval'],
  isFreeChangeConfirmed: true,
});

/**
 * The default creates a new server state for each call. Tests in which several calls must see the
 * same orders pass one in.
 */
const as = (employeeId: string, serverState = new ServerState()): Call<object> => ({
  serverState,
  body: {},
  query: {},
  employeeToken: demoEmployeeToken(employeeId),
  accountToken: '',
  origin: '',
});
/**
 * Builds new unit objects each time, because changes and refunds write to the units of a placed
 * order.
 */
const rented = (amount = 100) => ({
  bizType: 'Car' as const,
  travelType: 'OnBusiness' as const,
  stage: 'UnPaid' as const,
  amount,
  units: ['1', '2'].map(id => ({ id, name: '林知远', state: 'Booked' as const })),
  summary: {},
  product: undefined,
});
/**
 * A booking that keeps to the policy. Tests spread it and override single fields.
 */
const within = { isOver: false, lacksReason: false, travellers: [] };
/**
 * Moves the date without running any step of an order.
 */
const minutes = (count: number) => mock.timers.tick(count * 60_000);
const stageOf = (call: Call<object>, id: string) => orderOf(call, id).stage;

// The array is emptied in place, since the registered product keeps pushing to this same one.
test.beforeEach(() => {
  mock.timers.enable({ apis: ['Date'], now: Date.now() });
  released.length = 0;
});
// The clock must be real again before the next test can mock it.
test.afterEach(() => mock.timers.reset());

test('an unpaid order is cancelled after the time that its product allows, and releases its units', () => {
  const call = as('emp-lin-haiyue');
  const { id } = validateAndPlaceOrder(call, rented(), within);
  minutes(59);
  assert.equal(stageOf(call, id), 'UnPaid');
  // A step is run once its time is reached, not passed, so exactly 60 minutes are enough.
  minutes(1);
  assert.equal(stageOf(call, id), 'Cancelled');
  assert.deepEqual(released, ['1,2']);
});

test('nights can be refunded while other refunds are open, and the itinerary shows the remaining nights', () => {
  const serverState = new ServerState();
  const call = as('emp-lin-haiyue', serverState);
  const id = '260100816';
  const nights = () => orderOf(call, id).units;
  const itinerary = () =>
    client(serverState, 'emp-lin-haiyue')<OrderListResult>('/order-service/front/v1/userOrder/getOrders', {
      pageSize: 50,
      queryCategory: 'ToTravel',
    }).orders.find(order => order.id === id)?.hotel;
  // Three rooms for three nights make nine units, each of which can be refunded separately.
  assert.equal(nights().length, 9);
  // The clock of this test may pass midnight.
  const remaining = [day(8), day(10), 2, 3];

  // The three refunds together give back the same night in all three rooms, so the stay starts a
  // day later but keeps its 3 rooms.
  applyReturn(call, id, ['1-1', '2-1']);
  mock.timers.tick(15_000);
  applyReturn(call, id, ['3-1']);
  // The night already waits for its refund, so asking again is refused.
  assert.equal(
    refusalCode(() => applyReturn(call, id, ['3-1'])),
    2207,
  );
  // The first request is now 20 seconds old and completed, the second just 5 seconds old and still
  // open.
  mock.timers.tick(5_000);
  assert.deepEqual(
    nights().flatMap(({ id: night, state }) => (state === 'Booked' ? [] : [`${night} ${state}`])),
    ['1-1 Returned', '2-1 Returned', '3-1 ReturnApply'],
  );
  mock.timers.tick(15_000);
  assert.equal(codeOf(orderOf(call, id)), 'PartialReturned');
  const { checkInDate, checkOutDate, days, roomsCount } = itinerary()!;
  assert.deepEqual([checkInDate, checkOutDate, days, roomsCount], remaining);
  // Two names and two nights: index 3 falls on the second night, which lies in the next year.
  assert.equal(nightsOf(['甲', '乙'], '2026-12-31', 2)[3].night, '2027-01-01');
});

test('every auditor can sign in, and an order without a decision is cancelled after the first night', () => {
  const serverState = new ServerState();
  // The roles of all accounts are the employee ids that somebody can sign in as.
  const able = new Set([...accounts(serverState).values()].flatMap(({ roles }) => roles));
  const stay = { cityName: '成都', hotelNameCn: '甲', roomTypeNameCn: '大床房', days: 1, roomsCount: 1 };
  let authorizationCount = 0;
  // Employees of 衡准 are left out, because this company doesn't allow orders that break its policy.
  for (const id of [...able].filter(one => !one.endsWith('hengzhun'))) {
    const call = as(id, serverState);
    // The dates are worked out for each employee anew, because the clock moves on by four days
    // with each authorisation.
    const hotel = { ...stay, checkInDate: day(2), checkOutDate: day(3), travellers: [] };
    const order = validateAndPlaceOrder(
      call,
      { ...rented(), summary: { hotel } },
      { ...within, isOver: true },
    );
    // Some organisations accept the booking without an authorisation, so there is nothing to wait
    // for.
    if (!order.sheets.length) continue;
    authorizationCount++;
    const [sheet] = order.sheets;
    assert.ok(able.has(sheet.auditorId) && sheet.auditorId !== id, `${id} asks ${sheet.auditorId}`);
    pay(call, order.id, 100, order.payMode);
    // Check-in is in two days and the deadline is noon after the first night, 84 hours after
    // today's midnight. One day from now is before it at any time of day, four days from now is
    // after it.
    minutes(24 * 60);
    assert.equal(stageOf(call, order.id), 'InApproval');
    // Three days later, the first night is over and the authorisation still waits for a decision. The order
    // must be cancelled and refunded.
    minutes(72 * 60);
    assert.equal(stageOf(call, order.id), 'Cancelled');
    // `stageOf` above has to come first: its read runs the cancellation that changes this order
    // and its sheet.
    assert.equal(paymentStatusOf(order), 'Refunded');
    assert.equal(sheet.status, 'Cancelled');
  }
  // Employees without a sheet are skipped, so the loop could pass without checking anything. This
  // makes sure that it didn't.
  assert.ok(authorizationCount > 5, `${authorizationCount} authorisations requested`);
});

test('a free change waits for its confirmation, then releases the replaced ticket', () => {
  const call = as('emp-lin-haiyue');
  const { id } = validateAndPlaceOrder(call, rented(), within);
  pay(call, id, 100, 'CorpCredit');
  minutes(1);
  const { employeeId, payMode } = orderOf(call, id);
  // The new tickets cost nothing, but the order still has to be confirmed by a payment of 0.
  // `applyChange` places it without the validation step, so payer and sheets are given here.
  const changed = applyChange(call, id, ['2'], { ...rented(0), employeeId, payMode, sheets: [] });
  assert.equal(changed.stage, 'UnPaid');
  pay(call, changed.id, 0, payMode);
  minutes(1);
  assert.equal(stageOf(call, changed.id), 'Issued');
  assert.deepEqual(
    orderOf(call, id).units.map(({ state }) => state),
    ['Booked', 'Changed'],
  );
  // The old ticket 2 is released once the new order is issued. Ticket 1 and the new tickets stay
  // booked.
  assert.deepEqual(released, ['2']);
});

test('the organisation decides which fields a booking needs and who pays for it', () => {
  const filled = { travellers: [{ projectId: 'p', approvalNo: 'a', approvalId: 'a' }], customizeData: 'c' };
  // The outcome is a refusal code, "sheet" for an order that needs an authorisation, or an empty
  // string for one placed without.
  const table: [employee: string, given: object, outcome: string | number][] = [
    ['emp-lu-hengzhun', filled, ''],
    ['emp-lu-hengzhun', { travellers: [{}] }, 98],
    ['emp-lu-hengzhun', { ...filled, travellers: [{ projectId: 'p' }] }, 98],
    ['emp-lu-hengzhun', { ...filled, travellers: [{ projectId: 'p', employeeId: 'corp-hengzhun-1' }] }, ''],
    ['emp-lu-hengzhun', { ...filled, customizeData: '' }, 98],
    ['emp-lu-hengzhun', { ...filled, isOver: true }, 98],
    ['emp-lin-haiyue', { isOver: true, lacksReason: true }, 98],
    ['emp-lin-haiyue', { isOver: true }, 'sheet'],
    ['emp-lin-linjiang', { isOver: true }, ''],
  ];
  for (const [employee, given, outcome] of table) {
    const call = as(employee);
    let sheets = 0;
    // `sheets` is assigned inside the callback, so it stays 0 if the booking is refused.
    const code = refusalCode(() => {
      sheets = validateAndPlaceOrder(call, { ...rented(), bizType: 'Hotel' }, { ...within, ...given }).sheets
        .length;
    });
    // The code comes first; the number of sheets counts when there was no refusal.
    assert.equal(code ?? (sheets ? 'sheet' : ''), outcome, `${employee} ${JSON.stringify(given)}`);
  }
  const payers = ['emp-lin-haiyue', 'emp-lin-linjiang', 'emp-gu-audit'].map(
    employee => validateAndPlaceOrder(as(employee), { ...rented(), bizType: 'Hotel' }, within).payMode,
  );
  assert.deepEqual(payers, ['CorpCredit', 'Personally', 'Personally']);
});

test('unpaid orders of every product are counted', () => {
  // Seeded unpaid orders are counted too: one flight and two hotels come from there, the two
  // international ones from the loop.
  const call = as('emp-lin-haiyue');
  for (const bizType of ['IntFlight', 'IntHotel'] as const)
    validateAndPlaceOrder(call, { ...rented(), bizType }, within);
  const { items = [] } = client(
    call.serverState,
    'emp-lin-haiyue',
  )<UnpaidOrderCounts>('/front/v1/user-order/getUnPaidOrders');
  // Products without unpaid orders are listed with 0, including the `Car` registered above.
  assert.deepEqual(Object.fromEntries(items.map(({ bizType, count }) => [bizType, count])), {
    Flight: 1,
    Hotel: 2,
    Train: 0,
    IntFlight: 1,
    IntHotel: 1,
    CommonOrder: 0,
    Car: 0,
  });
});
