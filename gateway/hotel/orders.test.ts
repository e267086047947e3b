/*
 * Runs the hotel order calls against the demo orders through a test client. Each test makes its
 * own ServerState, so changes to an order don't reach the next test. The expected amounts come
 * from the table in order-seeds.ts, and the clock is moved by hand to get past the time a refund
 * takes.
 */
import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import type { HotelOrder, HotelOrderAuditInfo } from '../../src/app/hotel/order-records.ts';
import type { OrderListResult } from '../../src/app/mine/orders/records.ts';
import { client, refusalCode } from '../test-client.ts';
import type { Client } from '../test-client.ts';
import { ServerState } from '../server-state.ts';

const base = '/front/v1/hotel/';
const detail = (call: Client, id: string) => call<HotelOrder>(`${base}getOrderDetail?orderId=${id}`);

// Only Date is mocked: a tick moves the clock forward but fires no timer callbacks. Whatever
// changes after a tick therefore changes because the gateway compares times.
test.beforeEach(() => mock.timers.enable({ apis: ['Date'], now: Date.now() }));
test.afterEach(() => mock.timers.reset());

// Order 260100816 has three rooms for three nights, at 396 yuan a night and a service fee of 20.
test('one night is refunded once, less its fees', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const id = '260100816';
  const { guests = [] } = detail(call, id);
  const [{ subOrderId }, second] = guests;
  const nightOf = (room: string | undefined, dayId: string) => ({
    orderId: id,
    mode: 'PartReturn',
    returnRooms: [{ subOrderId: room, dayIds: [dayId] }],
  });
  // A night's id belongs to one room: the first room can't give back a night of the second.
  assert.equal(
    refusalCode(() => call(`${base}applyReturn`, nightOf(subOrderId, second.dayInfos![0].id))),
    2206,
  );
  // The middle night of the first room.
  const request = nightOf(subOrderId, guests[0].dayInfos![1].id);
  call(`${base}applyReturn`, request);
  // The same night is refused a second time even though the first request isn't settled yet.
  assert.equal(
    refusalCode(() => call(`${base}applyReturn`, request)),
    2207,
  );
  // The list is empty but present: the request is recorded, and guestOf holds back its fees until
  // the nights count as returned.
  assert.deepEqual(detail(call, id).guests![0].feeInfo!.returnFees, []);
  mock.timers.tick(20_000);
  const { status, guests: after } = detail(call, id);
  assert.equal(status, 'PartialReturned');
  assert.equal(after![0].dayInfos![1].status, 'Returned');
  // The refund is 396 less charges of 10 and 30, so 356 yuan, and it is shown as a negative
  // amount.
  assert.equal(after![0].feeInfo!.totalReturnFee, -(396 - 10 - 30));
  // The room's other two nights can still be given back.
  assert.equal(after![0].hotelOrderOperation!.canBeReturned, true);
  // The itinerary must show only the price of the nights that weren't refunded. The refunded night cost 396
  // yuan, and its service fee 20.
  const trips = { pageSize: 20, queryCategory: 'ToTravel' };
  const { orders } = call<OrderListResult>('/order-service/front/v1/userOrder/getOrders', trips);
  // That leaves 3328 yuan, or eight room nights at 416. The charges on the refund don't count
  // here.
  assert.equal(orders.find(order => order.id === id)!.totalAmount, 3744 - 396 - 20);
});

test('a refunded stay shows the refunded amount', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const id = '260100816';
  // Read before the refund, because the same field holds the refunded amount afterwards.
  const paid = detail(call, id).fee!.paymentAmount;
  call(`${base}applyReturn`, { orderId: id, mode: 'WholeReturn' });
  mock.timers.tick(20_000);
  const { fee, guests = [] } = detail(call, id);
  // The rooms' totals are negative, so the sum is turned round.
  const back = -guests.reduce((sum, { feeInfo }) => sum + Number(feeInfo!.totalReturnFee), 0);
  assert.ok(back > 0 && back < Number(paid));
  // `totalBookFee` keeps the amount first paid.
  assert.deepEqual([fee!.paymentAmount, fee!.totalBookFee], [back, paid]);
});

test('a paid order names its auditor until it is cancelled', () => {
  const call = client(new ServerState(), 'emp-zhou-haiyue');
  const tips = () => call<HotelOrderAuditInfo>(`${base}getAuditInfo?orderId=260500222`).auditTips;
  // The name comes from the sheet's `auditorId`, looked up among the employees.
  assert.deepEqual(tips(), ['超标授权：待林知远授权']);
  call(`${base}cancelOrder?orderId=260500222`);
  assert.deepEqual(tips(), []);
  assert.equal(detail(call, '260500222').paymentStatus, 'Refunded');
});

test('an invoice can be changed until it is issued or the order is cancelled', () => {
  const guest = client(new ServerState(), 'emp-lin-civil');
  const id = '260300027';
  const titleChange = { orderId: id, title: '林知远', titleType: 'Personal', email: 'a@b.example' };
  guest(`${base}modifyInvoice`, titleChange);
  // One change doesn't use up the right to make another.
  assert.equal(detail(guest, id).invoice?.canModify, true);
  guest(`${base}cancelOrder?orderId=${id}`);
  assert.equal(detail(guest, id).invoice?.canModify, false);
  assert.equal(
    refusalCode(() => guest(`${base}modifyInvoice`, titleChange)),
    98,
  );

  // This order's invoice is already issued in the demo data, so the refusal needs no change first.
  const call = client(new ServerState(), 'emp-lin-linjiang');
  const invoice = { orderId: '260200119', title: '林知远', titleType: 'Personal', email: 'a@b.example' };
  assert.equal(detail(call, '260200119').invoice?.status, 'Issued');
  assert.equal(
    refusalCode(() => call(`${base}modifyInvoice`, invoice)),
    98,
  );
});
