/*
 * Plays whole journeys of flight orders against the gateway, from the search through booking,
 * payment, authorisation and change to the refund. `find` takes an offer from a new search,
 * `booking` wraps it together with passengers from `person`, and the id that `placeOrder` returns
 * is read back through `detail`. A `ServerState` holds what the requests change: clients of
 * several employees see each other's effects if they share one, and each test creates its own so
 * that none depends on another. Work that the gateway finishes later is triggered by `due`, so the
 * assertions before and after that call describe two different states of the same order.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { ApprovalSheet, AuthorizeSheet } from '../../src/app/approval/records.ts';
import type { RepeatFlightBookingResult } from '../../src/app/flight/shared/booking-records.ts';
import type { FlightOrderDetail } from '../../src/app/flight/shared/order-records.ts';
import { day } from '../clock.ts';
import type { Flight } from './flights.ts';
import { client, due, refusalCode } from '../test-client.ts';
import type { Client } from '../test-client.ts';
import { ServerState } from '../server-state.ts';

const flight = '/front/v1/flight/';

/** Searches a flight without a simulated failure. Returns it with its economy cabin "Y". */
function find(call: Client, days: number, wanted: (flight: Flight) => boolean = () => true) {
  const search = { departureCode: 'SHA', arrivalCode: 'BJS', flightDate: day(days) };
  const { id, flights } = call<{ id: string; flights: Flight[] }>(`${flight}searchFlights`, {
    ...search,
    departureCodeIsCity: true,
    arrivalCodeIsCity: true,
  });
  // The last digits 6 to 9 make a flight change its price or time, or refuse the booking, as the
  // hints in the product registration say. If no flight matches, `found` is undefined despite the
  // `!`, and the next line throws.
  const found = flights.find(one => !one.codeShare && /[1-5]$/.test(one.flightNo) && wanted(one))!;
  const bunk = found.bunks.find(one => one.bunkCode === 'Y')!;
  const segment = { flightsId: id, flightId: found.id, bunkId: bunk.id };
  // With `false`, the policy check still compares the price with cheaper offers. A test that wants
  // to skip this comparison has to override the flag.
  return { found, bunk, segment: { ...segment, ignoreOverrunCheckForRecommendPrice: false } };
}

/**
 * No passenger type is sent, so the birthday is what tells a child from an adult. The default
 * makes an adult.
 */
const person = (name: string, docNo: string, birthday = '1990-01-01') => ({
  passengerName: name,
  docType: 'IdCard',
  docNo,
  birthday,
  passengerInsurances: [],
});

/**
 * Each segment becomes a route of its own, so two segments make a return trip. Callers that need a
 * business trip spread this object first and set `travelType` after it, because the later property
 * wins.
 */
const booking = (segments: object[], passengers: object[]) => ({
  passengers,
  contact: { name: '林知远', mobile: '13800138000' },
  routes: segments.map(segment => ({ segments: [segment] })),
  travelType: 'OnPrivate',
});
const detail = (call: Client, id: string) =>
  call<FlightOrderDetail>(`${flight}getFlightOrderDetail?flightOrderId=${id}`);

test("an order costs what the search has shown, and the same passengers can't book the flight twice", () => {
  const serverState = new ServerState();
  const call = client(serverState, 'emp-lin-haiyue');
  const { bunk, found, segment } = find(call, 20);
  // The second passenger was born on 1 January six years before the current year, which gives a
  // child on whatever day the test runs. In 2030, for example, the birthday is 2024-01-01.
  const people = [person('甲', '1'), person('乙', '2', `${Number(day(0).slice(0, 4)) - 6}-01-01`)];
  const id = call<string>(`${flight}placeOrder`, booking([segment], people));
  assert.match(id, /^\d+$/);
  // The booking isn't finished when `placeOrder` returns. The result is 1 until `due` has run for
  // this order, and 0 afterwards.
  assert.deepEqual(call(`${flight}queryBookingResult?orderId=${id}`), { status: 1 });
  due(call, id);
  assert.deepEqual(call(`${flight}queryBookingResult?orderId=${id}`), { status: 0 });

  const unpaid = detail(call, id);
  assert.equal(unpaid.payMode, 'Personally');
  assert.equal(unpaid.flightOrderOperation.canBePaid, true);
  const { factBunkPrice, airportFee, oilFee } = bunk.adultPrice;
  const { childPrice } = call<{ childPrice: { factBunkPrice: number } }>(`${flight}pricingForChild`, segment);
  const adult = factBunkPrice + airportFee + oilFee;
  // A child pays its own fare and half the fuel fee, but no airport fee. With an adult fare of
  // 800, an airport fee of 50, a fuel fee of 40 and a child fare of 400, the order costs 890 + 420
  // = 1310.
  assert.equal(unpaid.paymentAmount, adult + childPrice.factBunkPrice + oilFee / 2);
  // Code 10: these passengers are already booked on this flight.
  assert.equal(
    refusalCode(() => call(`${flight}placeOrder`, booking([segment], people))),
    10,
  );
  // The user can't book the flight for these passengers again. A colleague can: an error message would reveal
  // the private trip.
  const routes = [{ flightNo: found.flightNo, departureDateTime: found.departure.dateTime }];
  const canBook = (send: Client) =>
    send<RepeatFlightBookingResult>(`${flight}getRepeatFlightBooking`, { routes, passengers: people })
      .canBook;
  // Both clients must share the server state. With a state of its own, the colleague would get
  // `true` merely because the order doesn't exist there.
  assert.deepEqual([call, client(serverState, 'emp-zhou-haiyue')].map(canBook), [false, true]);
  // The organisation doesn't pay for a private trip.
  assert.equal(
    refusalCode(() => call(`${flight}orderPrebilling?orderId=${id}&payAmount=1`)),
    1,
  );
});

test('while a ticket is being changed, no other one can be refunded', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  // Takes the tickets of the first two passengers. The first one is changed and the second one
  // refunded, while the third passenger's ticket stays as it is, which the last assertions rely
  // on.
  const [first, second] = detail(call, '260100815').passengers.map(
    passenger => passenger.flightOrderTicketBos[0].feeInfo.ticketId,
  );
  const { segment } = find(call, 9);
  const change = { orderId: '260100815', ticketIds: first, segment, insurances: [] };
  // The gateway works out the fee of the change. The whole answer is spread into `changeApply`
  // below, which therefore gets the fee that the gateway expects.
  const balance = call<{ changeTicketFee: number }>(`${flight}calculateChangeBalance`, {
    ...change,
    ticketId: first,
    passengerType: 'Adult',
  });
  // A fee that differs from the calculated one is refused with code 2210. The refusal must leave
  // the ticket untouched, because the same change is sent again right after it.
  assert.equal(
    refusalCode(() => call(`${flight}changeApply`, { ...change, changeTicketFee: 0 })),
    2210,
  );
  // The change creates a second order and returns its id. The original order keeps its own id and
  // waits for the review.
  const changed = call<string>(`${flight}changeApply`, { ...change, ...balance });
  assert.equal(detail(call, '260100815').modifyStatus, 'WaitReview');
  const refund = { orderId: '260100815', ticketIds: second };
  // Code 2207 refuses the refund although it concerns another ticket than the change: one waiting
  // ticket blocks the whole order.
  assert.equal(
    refusalCode(() => call(`${flight}returnApply`, refund)),
    2207,
  );

  // The change is completed through the new order's id, not through the original one. This also
  // ends the waiting of the original order, so the refund that was refused above is accepted
  // unaltered below.
  due(call, changed);
  assert.equal(detail(call, changed).orderFlag, 'Change');
  // The tickets of the original order are now in different states, so no single ticket status fits
  // the order.
  assert.equal(detail(call, '260100815').status, 'Multiple');
  call(`${flight}returnApply`, refund);
  due(call, '260100815');
  const after = detail(call, '260100815');
  assert.deepEqual(
    after.passengers.map(passenger => passenger.flightOrderTicketBos[0].status),
    ['Changed', 'Returned', 'TicketSuccess'],
  );
  // One of three tickets was refunded, hence a partial refund and not a full one.
  assert.equal(after.paymentStatus, 'PartialRefund');
});

test('a ticket can be changed to a cabin that has no fare for its passenger', () => {
  const call = client(new ServerState(), 'emp-lin-member');
  // The second passenger of this seeded order is the child.
  const [, child] = detail(call, '260400053').passengers;
  const ticketId = child.flightOrderTicketBos[0].feeInfo.ticketId;
  // Picks a cabin by its price source, and only if it has seats left. An unknown or zero
  // `remainNum` rules it out.
  const isForAdults = ({ priceSource, remainNum }: Flight['bunks'][number]) =>
    priceSource === 'AirSpring' && !!remainNum;
  const { found, segment } = find(call, 9, ({ bunks }) => bunks.some(isForAdults));
  const change = {
    orderId: '260400053',
    ticketIds: ticketId,
    segment: { ...segment, bunkId: found.bunks.find(isForAdults)!.id },
  };
  // Without a fare for the child there is no balance to calculate, and the answer is null instead
  // of an amount or a refusal.
  assert.equal(call(`${flight}calculateChangeBalance`, { ...change, ticketId }), null);
  // There is no fee to send along, so the change has to be accepted without `changeTicketFee`. The
  // new order then costs 0.
  const changed = call<string>(`${flight}changeApply`, change);
  assert.equal(detail(call, changed).paymentAmount, 0);
});

test('a refunded order shows the refunded amount', () => {
  const call = client(new ServerState(), 'emp-zhou-haiyue');
  const id = '260500198';
  // A function and not a value, because it has to read the order anew whenever it is called.
  const feesOf = () =>
    detail(call, id).passengers.flatMap(one => one.flightOrderTicketBos.map(({ feeInfo }) => feeInfo));
  const paid = detail(call, id).paymentAmount;
  // Must be read before the refund: the detail of a refunded order reports a service fee of 0.
  // With a service fee of 20 and a refund fee of 100 on each of two tickets, `kept` is 240.
  const kept = feesOf().reduce((sum, fee) => sum + fee.serviceFee + fee.returnTicketFee!, 0);
  const ticketIds = feesOf().map(({ ticketId }) => ticketId);
  call(`${flight}returnApply`, { orderId: id, ticketIds: ticketIds.join(',') });
  // The application alone doesn't move money. The amount drops once `due` has completed the
  // refund.
  assert.equal(detail(call, id).paymentAmount, paid);
  due(call, id);
  // Guards the next assertion, which would also pass without any deduction if the fees were 0.
  assert.ok(kept > 0);
  assert.equal(detail(call, id).paymentAmount, paid - kept);
  const { orders } = call<{ orders: { id: string; totalAmount: number }[] }>(
    '/order-service/front/v1/userOrder/getOrders',
    { pageSize: 50 },
  );
  // The order list has to report the reduced amount as well, not the one that was paid.
  assert.equal(orders.find(order => order.id === id)?.totalAmount, paid - kept);
});

test('an order accepts exactly the requests that its detail page offers', () => {
  for (const employee of [
    'emp-lin-haiyue',
    'emp-lin-linjiang',
    'emp-gu-audit',
    'emp-lin-civil',
    'emp-zhou-haiyue',
  ]) {
    // This state only serves to list the ids. They can be looked up in other new states, since all
    // of them start with the same seeded orders.
    const { orders } = client(new ServerState(), employee)<{ orders: { id: string; bizType: string }[] }>(
      '/order-service/front/v1/userOrder/getOrders',
      { pageSize: 50 },
    );
    for (const { id } of orders.filter(order => order.bizType === 'Flight')) {
      // Pairs the flag that makes the detail page offer an operation with the path that performs
      // it. For the refund, the first ticket of the first passenger stands for the order.
      const operations: [isOffered: (order: FlightOrderDetail) => boolean, path: string][] = [
        [order => !!order.flightOrderOperation.canBeCanceled, 'cancelApply'],
        [order => !!order.flightOrderOperation.canBePaid, 'prepayValidate'],
        [
          order => !!order.passengers[0].flightOrderTicketBos[0].ticketOperation?.canBeReturned,
          'returnApply',
        ],
      ];
      for (const [isOffered, path] of operations) {
        // Every request gets a new state. Otherwise a successful cancellation would change what
        // the following payment or refund may do.
        const call = client(new ServerState(), employee);
        const order = detail(call, id);
        const body = {
          orderId: id,
          ticketIds: order.passengers[0].flightOrderTicketBos[0].feeInfo.ticketId,
        };
        // The id goes into the query and the body, because the operations don't all read it from
        // the same place: `cancelApply` takes it from the query.
        const code = refusalCode(() => call(`${flight}${path}?orderId=${id}`, body));
        // Checks both directions: an offered operation has to succeed, and one that isn't offered
        // has to be refused. The message names the order and the code, since the loops hide which
        // case failed.
        assert.equal(code === undefined, isOffered(order), `${path} of ${id} (${order.status}): ${code}`);
      }
    }
  }
});

test('an order can be read by its owner and by the auditor who authorises it', () => {
  const serverState = new ServerState();
  // This employee reads the order as its auditor: the same one decides on its sheet below.
  assert.equal(detail(client(serverState, 'emp-lin-haiyue'), '260500213').status, 'WaitTicket');
  // An employee who is neither the owner nor the auditor gets code 2201, in spite of knowing the
  // id.
  assert.equal(
    refusalCode(() => detail(client(serverState, 'emp-xu-haiyue'), '260500213')),
    2201,
  );
  // The order is already paid and waits for its ticket, so the refusal of the sheet has to return
  // the money as well.
  client(serverState, 'emp-lin-haiyue')('/front/v1/authorize/auditAuthorizeSheet', {
    authorizeSheetId: '50213',
    auditPassed: false,
    auditSource: 'Android',
    opinion: '',
  });
  assert.equal(detail(client(serverState, 'emp-zhou-haiyue'), '260500213').paymentStatus, 'Refunded');
});

/** Books the most expensive cabin, with the reasons that the policy requires. Returns the order's id. */
function placeAgainstPolicy(call: Client): string {
  // Demands a free seat, so that the booking can't fail for a sold-out cabin.
  const first = ({ bunks }: Flight) => bunks.find(one => one.bunkType === 'F' && one.remainNum);
  const { segment, found } = find(call, 21, one => !!first(one));
  const reasons = {
    lowPriceReasonText: '行程',
    overrunDiscountReasonText: '行程',
    preDaysReasonText: '行程',
    departureTimeLimitReasonText: '行程',
  };
  return call<string>(`${flight}placeOrder`, {
    ...booking([{ ...segment, bunkId: first(found)!.id }], [{ ...person('周予安', '9'), ...reasons }]),
    travelType: 'OnBusiness',
  });
}

test('a high price needs no reason if the cheaper flight was sold out', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const first = ({ bunks }: Flight) => bunks.find(one => one.bunkType === 'F' && one.remainNum);
  const { segment, found } = find(call, 21, one => !!first(one));
  // The reason for the low price is left out on purpose. The other reasons are given in both
  // attempts, so the flag alone decides whether the booking goes through.
  const reasons = { overrunDiscountReasonText: '行程', departureTimeLimitReasonText: '行程' };
  const place = (ignoreOverrunCheckForRecommendPrice: boolean) =>
    call(`${flight}placeOrder`, {
      ...booking(
        [{ ...segment, bunkId: first(found)!.id, ignoreOverrunCheckForRecommendPrice }],
        [{ ...person('周予安', '9'), ...reasons }],
      ),
      travelType: 'OnBusiness',
    });
  // The refused attempt must not leave an order behind, or the second attempt would be a repeated
  // booking of the same passenger.
  assert.throws(() => place(false), /请选择超标原因/);
  assert.match(String(place(true)), /^\d+$/);
});

test("an order shows the current status of its traveller's approval", () => {
  const call = client(new ServerState(), 'emp-lin-linjiang');
  const approval = '/front/v1/approval/';
  call(`${approval}createApprovalRequest`, {
    ...{ travelReason: '审计', travelFrom: '上海', travelDestination: '北京', transport: '飞机' },
    ...{ travelDateStart: day(20), travelDateEnd: day(22), employees: [{ id: 'emp-lin-linjiang' }] },
  });
  // Takes the first entry of the list, so the new request is expected at the top.
  const [sheet] = call<{ content: ApprovalSheet[] }>(`${approval}getApprovalPageList`).content;
  // The approval's number is the link that the order detail follows to find the current status.
  const passenger = { ...person('林知远', '1'), approvalNo: sheet.approvalNo, approvalId: sheet.id };
  const id = call<string>(`${flight}placeOrder`, {
    ...booking([find(call, 20).segment], [passenger]),
    travelType: 'OnBusiness',
  });
  const status = () => detail(call, id).passengers[0].approvalStatus;
  assert.equal(status(), 'WaitApproval');
  // Cancels the approval without touching the order. The order shows the change because its detail
  // looks the approval up on every read and stores no copy of the status.
  call(`${approval}cancelApproval?approvalId=${sheet.id}`);
  assert.equal(status(), 'Cancelled');
});

test('the auditor of a return trip sees the policy violations of its second flight', () => {
  const serverState = new ServerState();
  const [traveller, auditor] = ['emp-zhou-haiyue', 'emp-lin-haiyue'].map(id => client(serverState, id));
  const { segment } = find(traveller, 21);
  // Only the flight back is booked in a cabin above economy, so the violation of the cabin rule
  // can come from no other flight.
  const back = find(traveller, 24, ({ bunks }) => bunks.some(one => one.bunkType === 'F' && one.remainNum));
  const bunkId = back.found.bunks.find(one => one.bunkType === 'F')!.id;
  const reasons = {
    lowPriceReasonText: '同行',
    overrunDiscountReasonText: '紧急',
    preDaysReasonText: '临时',
  };
  const passenger = { ...person('周予安', '9'), ...reasons, departureTimeLimitReasonText: '航班' };
  const orderId = traveller<string>(`${flight}placeOrder`, {
    ...booking([segment, { ...back.segment, bunkId }], [passenger]),
    travelType: 'OnBusiness',
  });
  const { content } = auditor<{ content: AuthorizeSheet[] }>(
    '/front/v1/authorize/getAuthorizeSheetToAuditPageList',
    { authorizeSheetHandleStatus: 'WaitHandle' },
  );
  const info = content.find(sheet => sheet.orderId === orderId)!.flightBo!.ticketBo!.overrunInfo!;
  // The message has to name the return flight before the text of the cabin rule. A check that
  // stopped at the first route would not find it.
  assert.match(info.lowPriceWarningMsg!, /返程：.*仅允许预订经济舱/);
});

test('lists, detail and authorisations show the same status of an order, from the booking to the refund', () => {
  const serverState = new ServerState();
  const [traveller, auditor] = ['emp-zhou-haiyue', 'emp-lin-haiyue'].map(id => client(serverState, id));
  interface Listed {
    id: string;
    status: string;
  }
  const waiting = () =>
    auditor<{ content: { id: string; orderId: string }[] }>(
      '/front/v1/authorize/getAuthorizeSheetToAuditPageList',
      { pageNumber: 1, pageSize: 50, authorizeSheetHandleStatus: 'WaitHandle' },
    ).content;
  // Looks for the sheet among those still waiting. For an order without such a sheet, the lookup
  // throws before anything is sent.
  const decide = (orderId: string, auditPassed: boolean) =>
    auditor('/front/v1/authorize/auditAuthorizeSheet', {
      authorizeSheetId: waiting().find(sheet => sheet.orderId === orderId)!.id,
      auditPassed,
      auditSource: 'WebH5',
    });
  // Condenses what several pages say about an order into one line, so that each step of the
  // journey needs a single assertion.
  const seen = (id: string) => {
    const listed = (queryCategory: string) =>
      traveller<{ orders: Listed[] }>('/order-service/front/v1/userOrder/getOrders', {
        pageSize: 100,
        queryCategory,
      }).orders.find(order => order.id === id)?.status;
    // Keeps the tabs that list the order. If two tabs showed it, both names would appear in the
    // result, as in "UnPaid,Processing", and the comparison would fail.
    const tabs = ['UnPaid', 'Processing', 'ToTravel', 'RefundOrCancel'].filter(tab => listed(tab));
    const { status, bigOrderId } = detail(traveller, id);
    assert.equal(listed(tabs[0]), status);
    const { hasDeadline } = traveller<{ hasDeadline: boolean }>(
      '/front/v1/user-order/getOrderPaymentDeadline',
      { bigOrderId, orderId: id, bizType: 'Flight' },
    );
    const isToAudit = waiting().some(sheet => sheet.orderId === id);
    // Parts that don't apply are `false` and drop out. A paid order that still waits for its
    // auditor gives "WaitTicket Processing sheet", without the word "deadline".
    return [status, tabs.join(), hasDeadline && 'deadline', isToAudit && 'sheet'].filter(Boolean).join(' ');
  };

  const id = placeAgainstPolicy(traveller);
  due(traveller, id);
  assert.equal(seen(id), 'Submited UnPaid deadline sheet');
  const { paymentAmount } = detail(traveller, id);
  traveller(`${flight}orderPrebilling?orderId=${id}&payAmount=${paymentAmount}`);
  // The payment ends the deadline but not the authorisation: the sheet is still waiting, and no
  // ticket is issued before the auditor agrees.
  assert.equal(seen(id), 'WaitTicket Processing sheet');
  decide(id, true);
  assert.equal(seen(id), 'Ticketing Processing');
  // The second `due` issues the tickets, as the first one completed the booking.
  due(traveller, id);
  assert.equal(seen(id), 'TicketSuccess ToTravel');
  const { ticketId } = detail(traveller, id).passengers[0].flightOrderTicketBos[0].feeInfo;
  traveller(`${flight}returnApply`, { orderId: id, ticketIds: ticketId });
  due(traveller, id);
  assert.equal(seen(id), 'Returned RefundOrCancel');

  // A cancelled order no longer waits for its authorisation. An order can't be paid after its authorisation
  // was refused.
  const givenUp = placeAgainstPolicy(traveller);
  due(traveller, givenUp);
  traveller(`${flight}cancelApply?orderId=${givenUp}`);
  assert.equal(seen(givenUp), 'Cancelled RefundOrCancel');
  // The same passenger can be booked again because the earlier orders are refunded or cancelled by
  // now.
  const refused = placeAgainstPolicy(traveller);
  due(traveller, refused);
  decide(refused, false);
  assert.equal(seen(refused), 'Cancelled RefundOrCancel');
  // The amount comes from the first order. Code 2203 shows that the state of the order is what
  // prevents the payment.
  assert.equal(
    refusalCode(() => traveller(`${flight}orderPrebilling?orderId=${refused}&payAmount=${paymentAmount}`)),
    2203,
  );
});

test('the refund of reduced fares is the sum of its rows', () => {
  const { orderFlag, paymentAmount, routes, passengers } = detail(
    client(new ServerState(), 'emp-gu-audit'),
    '260600018',
  );
  const { bunkPrice = 0, factBunkPrice } = routes[0].segments[0].bunkPrice!;
  const rows = passengers.map(({ flightOrderTicketBos: [{ feeInfo: fee }] }) => {
    // The detail lists the whole fare, so the reduction is subtracted from each row. With a fare
    // of 1000 reduced to 900, an airport fee of 50, a fuel fee of 40 and a refund fee of 100, the
    // row is 1090 - 100 - 100 = 890.
    return fee.ticketFee + fee.airportFee + fee.oilFee - fee.returnTicketFee! - (bunkPrice - factBunkPrice);
  });
  // Without a real reduction, the sum would also be right if the reduction were ignored.
  assert.ok(bunkPrice > factBunkPrice);
  assert.equal(orderFlag, 'Return');
  assert.equal(
    paymentAmount,
    rows.reduce((sum, row) => sum + row, 0),
  );
});
