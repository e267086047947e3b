/*
 * Runs the simulated international flight endpoints end to end, from search and price check to
 * order, refund and change. The small helpers form a chain: a search answer and one of its offers
 * become a reference, and price checks and bookings take lists of such references. The tests start
 * either from a new search or from a seeded order. Each test creates its own ServerState, so
 * seats, prices and orders of one test don't reach another.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { IntFlightPlaceOrderRequest } from '../../src/app/int-flight/booking-records.ts';
import type { IntFlightOrderDetail } from '../../src/app/int-flight/order-records.ts';
import type {
  IntFlightOffer,
  IntFlightPricingResult,
  IntFlightRouteRef,
  IntFlightSearchResult,
} from '../../src/app/int-flight/search-records.ts';
import { day } from '../clock.ts';
import { client, due, refusalCode } from '../test-client.ts';
import type { Client } from '../test-client.ts';
import { ServerState } from '../server-state.ts';

const base = '/front/v1/intFlight/';
const route = (from: string, to: string, offset: number) => ({
  departureDate: day(offset),
  departure: from,
  departureType: 'City',
  arrival: to,
  arrivalType: 'City',
});
/**
 * Only the first route is answered. The gateway keeps the whole request, and a second route sent
 * here is what the later search for the return flight uses.
 */
const search = (call: Client, routes: object[], bunkTypes = ['Y']) =>
  call<IntFlightSearchResult>(`${base}search/searchFlights`, {
    adults: 1,
    children: 0,
    infants: 0,
    bunkTypes,
    routes,
  });
/**
 * An offer's id is built from flight numbers and cabins, so it can recur in several answers. The
 * answer's id must go with it, and a return flight needs that of the second answer.
 */
const refOf = ({ id: flightsId }: IntFlightSearchResult, { id, route: { id: routeId } }: IntFlightOffer) => ({
  flightsId,
  flightId: id,
  routeId,
});
const sumOf = ({ price: { adultPrice } }: IntFlightOffer) => adultPrice.ticketFee + adultPrice.taxFee;
const pricing = (call: Client, routes: IntFlightRouteRef[]) =>
  call<IntFlightPricingResult>(`${base}search/pricing`, { routes, adults: 1, children: 0, infants: 0 });
/**
 * The last digit of the first flight number decides the simulated failure: 1 to 5 have none, 6 to
 * 9 each have their own. The seat condition skips nearly full cabins, such as those of flights
 * with a 3 before the last digit, which start with two seats.
 */
const endsWith =
  (digits: string) =>
  ({ route: { segments } }: IntFlightOffer) =>
    digits.includes(segments[0].flightNo.slice(-1)) && segments.every(({ remainSeats }) => remainSeats > 2);

const passenger = {
  surnameEn: 'LIN',
  givenNameEn: 'ZHIYUAN',
  mobile: '13800138000',
  passengerType: 'Adult',
  employeeId: 'emp-lin-haiyue',
  doc: {
    docType: 'Passport',
    docNo: 'E83920416',
    docExpiredDate: '2031-08-19',
    birthday: '1989-04-12',
    gender: 'Male',
    countryCode: 'CN',
  },
};
const booking = (routes: IntFlightRouteRef[]): IntFlightPlaceOrderRequest => ({
  passengers: [passenger],
  routes,
  travelType: 'OnBusiness',
  customizeData: '',
  contact: { name: '林知远', mobile: '13800138000' },
});
const place = (call: Client, request: IntFlightPlaceOrderRequest) =>
  call<string>(`${base}orderProcess/placeOrder`, request);
const detail = (call: Client, id: string) =>
  call<IntFlightOrderDetail>(`${base}orderQuery/queryOrderDetail?orderId=${id}`);

test('a round trip is searched flight by flight, booked at the latest price, and its return flight refunded', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const there = search(call, [route('SHA', 'TYO', 20), route('TYO', 'SHA', 24)]);
  const outbound = there.flights!.find(endsWith('12345'))!;
  // The request names only the outbound offer. The gateway takes the return route from the stored
  // request and offers flights that leave more than two hours after the outbound trip arrives.
  const back = call<IntFlightSearchResult>(`${base}search/searchFlightsForNextRoute`, {
    route: refOf(there, outbound),
  });
  const inbound = back.flights!.find(endsWith('12345'))!;
  assert.equal(inbound.route.segments[0].departure.date, day(24));
  const routes = [refOf(there, outbound), refOf(back, inbound)];
  const { adultPrice } = pricing(call, routes);
  assert.equal(adultPrice.ticketFee + adultPrice.taxFee, sumOf(outbound) + sumOf(inbound));

  const id = place(call, booking(routes));
  const flights = outbound.route.segments.length + inbound.route.segments.length;
  const order = detail(call, id);
  // A service fee of 20 is added for each flight, so one flight out and one back add 40.
  assert.equal(order.feeInfo.totalAmount, sumOf(outbound) + sumOf(inbound) + 20 * flights);
  assert.equal(order.passengers[0].passengerName, 'LIN/ZHIYUAN');
  assert.ok(order.canPayment && !order.passengers[0].canReturnApply);

  // The check above shows that nothing can be returned yet. Without these two steps, the refund
  // below would be refused.
  call(`${base}orderProcess/orderPrebilling?orderId=${id}`);
  due(call, id);
  const segmentIds = order.routes[1].segments!.map(({ segmentId }) => segmentId);
  const request = { orderId: id, passengerIds: ['1'], returnReason: '', segmentIds, voluntary: true };
  call(`${base}orderProcess/returnApply`, request);
  assert.ok(refusalCode(() => call(`${base}orderProcess/returnApply`, request)));
  due(call, id);
  const states = detail(call, id).passengers[0].tickets!.map(ticket => ticket.segments![0].ticketStatus);
  assert.deepEqual(states, ['Success', 'Returned']);
});

test('an order without a price check costs what the search has shown', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const found = search(call, [route('SHA', 'TYO', 20)]);
  const offer = found.flights!.find(endsWith('12345'))!;
  const order = detail(call, place(call, booking([refOf(found, offer)])));
  assert.equal(order.feeInfo.totalAmount, sumOf(offer) + 20 * offer.route.segments.length);
});

test('the last digit of a flight number selects the simulated failure', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const found = search(call, [route('SHA', 'TYO', 20)]);
  const choose = (digit: string) => {
    const offer = found.flights!.find(endsWith(digit))!;
    return { routes: [refOf(found, offer)], price: sumOf(offer) };
  };
  // Each call counts as one more price request for the offer, so the number of calls and their
  // order matter below.
  const checkPrice = (routes: IntFlightRouteRef[]) => {
    const { adultPrice } = pricing(call, routes);
    return adultPrice.ticketFee + adultPrice.taxFee;
  };
  const [dearer, later, expiring, sold] = ['6', '7', '8', '9'].map(choose);
  // The rise is 6% of the fare, rounded up to a full ten: a fare of 1810 gives 108.6, so 110 more.
  // Taxes stay the same.
  assert.ok(checkPrice(dearer.routes) > dearer.price);
  // With a 7, the first request finds a count of zero and keeps the price; the second finds one
  // and raises it.
  assert.equal(checkPrice(later.routes), later.price);
  assert.ok(checkPrice(later.routes) > later.price);
  // An offer with an 8 expires only after a price request, so the refusal with code 2 depends on
  // this call.
  checkPrice(expiring.routes);
  assert.equal(
    refusalCode(() => place(call, booking(expiring.routes))),
    2,
  );
  checkPrice(sold.routes);
  assert.equal(
    refusalCode(() => place(call, booking(sold.routes))),
    1,
  );
});

test("the accepted documents depend on destination and nationality, and two passengers can't share one", () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const routesTo = (city: string) => {
    const found = search(call, [route('SHA', city, 20)]);
    const routes = [refOf(found, found.flights!.find(endsWith('12345'))!)];
    pricing(call, routes);
    return routes;
  };
  const docs = (city: string, passengerCountryCode: string) =>
    call<{ availableDocTypes: string[] }>(`${base}passenger-doc/getPassengerAvailableDocs`, {
      routes: routesTo(city),
      passengerCountryCode,
    }).availableDocTypes;
  assert.deepEqual(docs('TYO', 'CN'), ['Passport']);
  assert.deepEqual(docs('HKG', 'CN'), ['HKMAPassCard']);
  assert.deepEqual(docs('HKG', 'HK'), ['HomeReturnCard']);
  assert.deepEqual(docs('TPE', 'TW'), ['TaiwanCard']);
  assert.deepEqual(docs('TYO', 'HK'), ['Passport']);
  // An empty nationality stands for any traveller, so the answer joins the types of all regions:
  // HKMAPassCard, HomeReturnCard and Passport.
  assert.ok(docs('HKG', '').includes('HomeReturnCard'));
  const request = booking(routesTo('TYO'));
  assert.equal(
    refusalCode(() => place(call, { ...request, passengers: [passenger, passenger] })),
    98,
  );
});

test('a change books the requested day and ends the old ticket once the new one is issued', () => {
  const call = client(new ServerState(), 'emp-he-haiyue');
  const id = '260700203';
  const before = detail(call, id);
  // Moves only the return flight of passenger 2, seeded for day 27, to day 30. Passenger 1 and the
  // outbound flight stay as they are.
  const change = {
    orderId: id,
    passengerIds: ['2'],
    changeReason: '',
    changeRequirement: '',
    segments: [{ segmentId: before.routes[1].segments![0].segmentId, changeDate: day(30) }],
  };
  call(`${base}orderProcess/changeApply`, change);
  const statusOf = () => detail(call, id).passengers[1].tickets![1].segments![0].ticketStatus;
  assert.equal(statusOf(), 'ChangeApply');
  // The change request returns nothing, so the id of the new order is taken from this answer.
  const { orderId } = call<{ orderId: string }>('/__gateway/due');
  assert.equal(statusOf(), 'Changed');
  const changed = detail(call, orderId);
  assert.equal(changed.feeInfo.totalAmount, 0);
  // The new order holds only the changed flight, so the old second trip is now its first, and
  // passenger 2 leads its passenger list.
  assert.equal(changed.routes[0].segments![0].departure.dateTime.slice(0, 10), day(30));
  assert.ok(changed.passengers[0].canReturnApply && !changed.passengers[0].canChangeApply);
});

test('the flights of a trip can be refunded or changed after their departure', () => {
  const call = client(new ServerState(), 'emp-he-haiyue');
  const orderId = '260700207';
  const { passengers, routes } = detail(call, orderId);
  assert.ok(passengers[0].canReturnApply && passengers[0].canChangeApply);
  // Takes the first segment id of each trip: the outbound flight was seeded for yesterday, the
  // return flight for day 6.
  const [[missed], [later]] = routes.map(({ segments }) => segments!.map(({ segmentId }) => segmentId));
  const common = { orderId, passengerIds: ['1'] };
  const segments = [{ segmentId: missed, changeDate: day(1) }];
  call(`${base}orderProcess/changeApply`, { ...common, changeReason: '', changeRequirement: '', segments });
  call('/__gateway/due');
  const refund = { ...common, returnReason: '', segmentIds: [later], voluntary: false };
  // No assertion follows: the test passes if neither the change nor the refund is refused.
  call(`${base}orderProcess/returnApply`, refund);
});
