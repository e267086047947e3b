/*
 * Tests the hotel requests through a client, from the search to a refunded night. Each test starts
 * with a new server state, so its orders and offers don't affect the others. Orders are built from
 * a rate plan that a detail request has just returned, because its id is what identifies the
 * offered price. The clock is mocked so that an offer can expire without waiting.
 */
import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import type { IntHotelOrder } from '../../src/app/int-hotel/order-records.ts';
import type {
  IntHotelDetail,
  IntHotelRatePlan,
  IntHotelSearchResult,
} from '../../src/app/int-hotel/records.ts';
import { day } from '../clock.ts';
import { client, due, refusalCode } from '../test-client.ts';
import type { Client } from '../test-client.ts';
import { ServerState } from '../server-state.ts';

const base = '/front/v1/intHotel/';
/**
 * Three nights; the price sums below depend on this number.
 */
const stay = { checkInDate: day(10), checkOutDate: day(13), nationality: 'CN' };
const occupancy = { adultCount: 2, childCount: 0, childAgeDetails: [] };
/**
 * Asks for two rooms, as many as `request` books. Each call returns plans with new ids.
 */
const roomsOf = (call: Client, hotelId: string) =>
  call<IntHotelDetail>(`${base}getHotelDetail`, { ...stay, hotelId, roomCount: 2, occupancy }).rooms!;

const guest = (referenceId: string, name: string) => ({
  ...{
    referenceId,
    name,
    surnameEn: 'LIN',
    givenNameEn: 'ZHIYUAN',
    passengerType: 'Adult',
    belongedDeptId: 'd',
  },
});
const request = ({ ratePlanId }: IntHotelRatePlan) => ({
  identifier: { hotelId: 'SIN-1', ratePlanId, roomId: '' },
  contact: { name: '林知远', mobile: '13800138000', email: 'lin@haiyue.example' },
  rooms: [
    { roomId: 1, travelers: [guest('emp-lin-haiyue', '林知远'), guest('corp-haiyue-1', '王婉清')] },
    { roomId: 2, travelers: [guest('corp-haiyue-2', '李振宇')] },
  ],
  travelType: 'OnBusiness',
  cityCode: '',
});

// Mocks just `Date`, starting from the real time so that the dates in `stay`, computed at load,
// remain in the future.
test.beforeEach(() => mock.timers.enable({ apis: ['Date'], now: Date.now() }));
test.afterEach(() => mock.timers.reset());

test('filters reduce the list, and a price limit of 1000 includes more expensive hotels', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const find = (filter: object, more = {}) =>
    call<IntHotelSearchResult>(`${base}search`, { ...stay, cityCode: 'SIN', filter, ...more });
  assert.equal(find({}).hotels!.length, 20);
  assert.equal(find({}).pagination!.totalCount, 45);
  // A page of 50 holds all 45 hotels, so the checks see the complete result.
  const dear = find({ priceRange: { from: 900, to: 1000 } }, { countPerPage: 50 }).hotels!;
  assert.ok(dear.some(({ minPrice }) => Number(minPrice) > 1000));
  assert.ok(dear.every(({ minPrice }) => Number(minPrice) >= 900));
  assert.ok(find({ starRatings: ['5'] }).hotels!.every(({ starRating }) => starRating === 5));
});

test('an order costs the offered price, is paid once, and one night is refunded once', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const plan = roomsOf(call, 'SIN-1')[0].ratePlans![0];
  const id = call<string>(`${base}placeOrder`, request(plan));
  const detail = () => call<IntHotelOrder>(`${base}getOrderDetail?orderId=${id}`);
  // `prices` is for one room, hence the factor of 2 for the two rooms.
  const rooms = plan.prices!.reduce((sum, { price }) => sum + Number(price), 0) * 2;
  // The service fee is 20 for each night of each room: 20 * 3 * 2 = 120 on top of the room prices.
  assert.equal(detail().paymentAmount.toFixed(2), (rooms + 20 * 3 * 2).toFixed(2));
  call(`${base}preBill?orderId=${id}`);
  assert.equal(
    refusalCode(() => call(`${base}preBill?orderId=${id}`)),
    2203,
  );
  due(call, id);
  const [room] = detail().rooms;
  // Gives back the second night of the first room and leaves the other five nights booked.
  const refund = {
    orderId: id,
    mode: 'PartReturn',
    returnRooms: [{ subOrderId: room.subOrderId, dayIds: [room.dayInfos[1].id], wholeReturn: false }],
  };
  // An order without chosen nights gets the refusal 98 and stays unchanged, so the real request
  // below still works.
  assert.equal(
    refusalCode(() => call(`${base}applyReturn`, { ...refund, returnRooms: [] })),
    98,
  );
  call(`${base}applyReturn`, refund);
  assert.equal(
    refusalCode(() => call(`${base}applyReturn`, refund)),
    2207,
  );
  due(call, id);
  // The hotel keeps nothing here, so just the service fee of one night is lost: a night at 900
  // gives back 880, shown as "-880.00".
  const back = Number(room.dayInfos[1].roomFee) - 20;
  assert.equal(detail().fee!.totalReturnFee, (-back).toFixed(2));
});

test('an order shows the department and the project that pay for a guest', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const body = request(roomsOf(call, 'SIN-1')[0].ratePlans![0]);
  const costs = { belongedDeptId: 'dept-software', projectId: 'project-2' };
  // Replaces the department 'd' of the first guest; the others keep it.
  Object.assign(body.rooms[0].travelers[0], costs);
  const id = call<string>(`${base}placeOrder`, body);
  const [guest] = call<IntHotelOrder>(`${base}getOrderDetail?orderId=${id}`).rooms[0].guests;
  assert.deepEqual(
    [guest.belongedDeptName, guest.projectName],
    ['控制软件部', '五轴加工中心客户现场安装调试'],
  );
});

test('an offer that has expired, is sold out or costs more is refused', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const book = (plan: IntHotelRatePlan) => refusalCode(() => call(`${base}placeOrder`, request(plan)));
  // Opens the hotel page anew on each call, so every booking below uses a fresh offer.
  const plan = (name: string) =>
    roomsOf(call, 'SIN-8').find(({ roomNameCn }) => roomNameCn!.includes(name))!.ratePlans![0];
  assert.equal(book(plan('尾房')), 1);
  // The first booking is refused with 2 because the price has risen. The second one opens the page
  // again and passes; undefined means that there was no refusal.
  assert.equal(book(plan('特惠')), 2);
  assert.equal(book(plan('特惠')), undefined);
  const old = roomsOf(call, 'SIN-8').at(-1)!.ratePlans![0];
  // Exactly the lifetime of an offer, which is enough because an offer must expire later than now
  // to be valid.
  mock.timers.tick(15 * 60_000);
  assert.equal(book(old), 1);
});
