/*
 * Runs the path from hotel search to order through the test client, with a new ServerState in each
 * test. priced opens the hotel and confirms a price, guests prepares travellers from employee
 * records, place sends the order and detail reads it back. A confirmed price lives in the server
 * state, so each test uses one client for the whole path. The expected amounts are worked out from
 * the room price and the fee rates in booking.ts.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { HotelOrder, HotelTrusteeFeeInfo } from '../../src/app/hotel/order-records.ts';
import type { Hotel, HotelPricingResult } from '../../src/app/hotel/records.ts';
import type { TravelEmployee } from '../../src/app/people/records.ts';
import { day } from '../clock.ts';
import { client, refusalCode } from '../test-client.ts';
import type { Client } from '../test-client.ts';
import { ServerState } from '../server-state.ts';

/**
 * Two nights, which is the last factor in the fee sums below.
 */
const stay = { checkInDate: day(7), checkOutDate: day(9) };
const search = '/domestic-hotel-resource/front/v1/hotelSearch/';
const contact = { name: '林知远', mobile: '13800138000' };

/** Finds a rate plan of the hotel and confirms its price. */
function priced(call: Client, hotelId: string, roomsCount: number, planName = '不含早') {
  const hotel = call<Hotel>(`${search}searchHotelDetail`, { hotelId, ...stay });
  // A hotel can offer several plans with this name. The first one in room order is taken, together
  // with the code of its room, because hotelPricing needs both.
  const [{ roomCode, plan }] = hotel.rooms!.flatMap(room =>
    room
      .ratePlans!.filter(({ ratePlanName }) => ratePlanName.includes(planName))
      .map(found => ({ roomCode: room.roomCode, plan: found })),
  );
  const { hotelDetailId } = hotel;
  const { ratePlanCode } = plan;
  const query = { hotelDetailId, roomCode, ratePlanCode, roomsCount, ...stay };
  const { pricingResultId } = call<HotelPricingResult>(`${search}hotelPricing`, query);
  return { pricingResultId, plan };
}

/**
 * The order form names a guest by `referenceId`, which must be the employee's id on a business
 * trip. `more` adds the same fields to each guest.
 */
function guests(call: Client, ids: string[], more: object = {}) {
  const staff = call<TravelEmployee[]>('/front/v1/employee/getEmployeeListForTravelInfo', ids);
  return staff.map(one => ({
    ...one,
    name: `${one.surnameCn}${one.givenNameCn}`,
    referenceId: one.id,
    ...more,
  }));
}
/**
 * Passed for business guests, so the order does not lack a reason if the room costs more than the
 * policy allows.
 */
const reason = { overPriceReasonText: '会议指定酒店' };

/**
 * `body` is spread last, so a test can replace the business trip by a private one.
 */
const place = (call: Client, body: object) =>
  call<string>('/front/v1/hotel/placeOrder', { travelType: 'OnBusiness', contact, ...body });
const detail = (call: Client, id: string) => call<HotelOrder>(`/front/v1/hotel/getOrderDetail?orderId=${id}`);

test('a confirmed price is valid for one order, which costs rooms and fees and reduces the free rooms', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const { pricingResultId, plan } = priced(call, '5101-17', 2);
  const travelers = guests(call, ['emp-lin-haiyue', 'corp-haiyue-1'], reason);
  // One guest for two rooms is refused. The confirmed price survives this, so the next call can
  // still use it.
  assert.equal(
    refusalCode(() => place(call, { pricingResultId, travelers: travelers.slice(1) })),
    98,
  );
  const order = detail(call, place(call, { pricingResultId, travelers }));
  // The service fee is 20 for each room and night: 2 rooms for 2 nights cost 80.
  assert.equal(order.paymentAmount, plan.salesAmount * 2 + 20 * 2 * 2);
  assert.equal(order.payMode, 'CorpCredit');
  assert.throws(() => place(call, { pricingResultId, travelers }), /报价已失效/);
  // Code 4 means that some rooms are left, but fewer than requested. A plan with no rooms would
  // return PriceExpired instead.
  assert.equal(
    refusalCode(() => priced(call, '5101-17', 2)),
    4,
  );
});

test('agreed prices include the trustee fee of the organisation, in whole yuan', () => {
  const strict = client(new ServerState(), 'emp-lu-hengzhun');
  assert.equal(strict<HotelTrusteeFeeInfo>('/front/v1/hotel/getTrusteeServiceFee').chargeType, 'Percentage');
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const { pricingResultId, plan } = priced(call, '5101-12', 1, '协议价');
  const order = detail(
    call,
    place(call, { pricingResultId, travelers: guests(call, ['emp-lin-haiyue'], reason) }),
  );
  // One room for two nights at 15 each adds 30. No service fee is added to an agreed price.
  assert.equal(order.paymentAmount, plan.salesAmount + 15 * 2);
});

test('guests on a private trip pay themselves, and pay no service fees', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const { pricingResultId, plan } = priced(call, '5101-17', 1);
  // This guest is not on the staff, which a business trip would refuse.
  const travelers = [{ name: '林小满', referenceId: 'any' }];
  const order = detail(call, place(call, { pricingResultId, travelers, travelType: 'OnPrivate' }));
  assert.deepEqual([order.paymentAmount, order.payMode], [plan.salesAmount, 'Personally']);
});
