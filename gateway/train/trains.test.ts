import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { TrainBookingResult, TrainOperationFeeInfo } from '../../src/app/train/booking-records.ts';
import type { TrainOrder } from '../../src/app/train/order-records.ts';
import type { TrainLoginResult } from '../../src/app/train/rail-account/rail-account-records.ts';
import type { TrainSearchResult } from '../../src/app/train/search-records.ts';
import { day } from '../clock.ts';
import { identityNumber } from '../identity-number.ts';
import { client, due, refusalCode } from '../test-client.ts';
import type { Client } from '../test-client.ts';
import { ServerState } from '../server-state.ts';

const train = '/front/v1/train/';
const rail = '/v1/domestic-train/';
const [beijing, shanghai] = ['BJP', 'AOH'];

function find(call: Client, digit: number, days = 10) {
  const request = { trainDate: day(days), fromStation: beijing, toStation: shanghai };
  const { queryId, trainInfoList } = call<TrainSearchResult>(`${train}search`, request);
  const found = trainInfoList.find(
    ({ trainNo, saleFlag }) => trainNo.endsWith(String(digit)) && saleFlag === '0',
  )!;
  return (seatType = 'secondSeat') => ({
    route: {
      fromStation: beijing,
      toStation: shanghai,
      queryId,
      routeClass: 'GO',
      seatType,
      trainNo: found.trainNo,
    },
    price: found.tickets.find(ticket => ticket.seatType === seatType)!.price,
  });
}

const person = (passengerName: string, index = 1, birthday = '1990-01-01') => ({
  passengerName,
  docType: 'IdCard',
  docNo: identityNumber(`320106${birthday.replaceAll('-', '')}10${index}`),
  birthday,
  gender: 'Male',
  mobile: '13800138000',
  passengerInsurances: [{ insuranceProductCode: 'TRAIN_ACCIDENT_10', insuranceCount: 1, unitPrice: 10 }],
});
const booking = (route: object, passengers: object[], more: object = {}) => ({
  route,
  passengers,
  contact: { name: '林知远', mobile: '13800138000' },
  travelType: 'OnBusiness',
  acceptNoSeat: true,
  chooseSeats: [],
  placeBySelf: false,
  loginUsername: '',
  turnToManualBooking: false,
  ...more,
});
const place = (call: Client, body: object) => call<string>(`${train}placeOrder`, body);
const result = (call: Client, tempId: string) =>
  call<TrainBookingResult>(`${train}queryBookingResult?tempOrderId=${tempId}`);
const detail = (call: Client, id: string) =>
  call<TrainOrder>(`${train}getTrainOrderWithDesensitization?orderId=${id}`);

test('seats are held and paid by the organisation, and one ticket is refunded', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const { route, price } = find(call, 1)();
  const people = [person('甲'), person('乙', 2)];
  const invoice = { title: '林知远', type: 'Personal', email: 'lin@haiyue.cn', memo: '差旅' };
  // The passenger's private trip on the same train doesn't block this business trip.
  place(call, booking(route, [people[0]], { travelType: 'OnPrivate' }));
  const tempId = place(call, booking(route, people, { invoice }));
  assert.equal(result(call, tempId).bookingStatus, 'Booking');
  due(call, '');
  const { bookingStatus, trainOrderId = '' } = result(call, tempId);
  assert.equal(bookingStatus, 'Success');
  assert.equal(
    refusalCode(() => place(call, booking(route, people))),
    10,
  );

  const unpaid = detail(call, trainOrderId);
  assert.equal(unpaid.paymentAmount, 2 * (price + 10 + 10));
  assert.equal(unpaid.passengers![0].operation!.canBePaid, true);
  assert.partialDeepStrictEqual(unpaid.invoice, { ...invoice, titleType: 'Personal', status: 'WaitIssue' });
  call(`${train}preBill?orderId=${trainOrderId}`);
  due(call, trainOrderId);

  const quote = () => call<TrainOperationFeeInfo>(`${train}getReturnFee?orderId=${trainOrderId}`);
  const [{ feeKey }] = [quote(), quote()];
  const refund = { feeKey, orderId: trainOrderId, passengerIds: [unpaid.passengers![0].id] };
  assert.equal(
    refusalCode(() => call(`${train}applyReturn`, { ...refund, feeKey: 'x' })),
    2210,
  );
  call(`${train}applyReturn`, refund);
  assert.equal(
    refusalCode(() => call(`${train}applyReturn`, refund)),
    2208,
  );
  due(call, trainOrderId);
  const after = detail(call, trainOrderId);
  assert.deepEqual(
    after.passengers!.map(({ status }) => status),
    ['Returned', 'TicketSuccess'],
  );
  assert.equal(after.paymentStatus, 'PartialRefund');
  assert.equal(after.invoice?.status, 'Issued');
});

test('the last digit of a train number selects the simulated failure, except for tickets bought by the agency', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const own = { placeBySelf: true, loginUsername: '13800138000' };
  const endOf = (digit: number, more: object) => {
    const { route } = find(call, digit)();
    const tempId = place(call, booking(route, [person('甲')], more));
    due(call, '');
    return result(call, tempId);
  };
  assert.equal(
    refusalCode(() => endOf(6, own)),
    999,
  );
  assert.equal(endOf(5, own).cancelled, true);
  assert.match(endOf(9, own).result!, /占座失败/);
  assert.match(endOf(7, own).result!, /账号待核验/);
  assert.equal(
    refusalCode(() => endOf(7, own)),
    1,
  );
  call(`${rail}login`, { identity: '13800138000', password: 'Travel2024' });
  assert.equal(endOf(7, own).bookingStatus, 'Success');
  for (const digit of [5, 6, 9]) {
    assert.equal(endOf(digit, { turnToManualBooking: true }).bookingStatus, 'Success');
  }
});

test('a booking that breaks a rule is refused', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const second = find(call, 4)();
  const dear = find(call, 1);
  const cases: [number, object][] = [
    [8, booking(second.route, [person('甲'), person('乙', 2), person('丙', 3)])],
    [98, booking(second.route, [person('丁', 1, `${Number(day(0).slice(0, 4)) - 16}-01-01`)])],
    [98, booking(dear('businessSeat').route, [{ ...person('甲'), overrunReasonText: '陪同客户' }])],
    [98, booking(dear('firstSeat').route, [person('甲')])],
    [1, booking({ ...second.route, queryId: 'old' }, [person('甲')])],
  ];
  for (const [code, body] of cases)
    assert.equal(
      refusalCode(() => place(call, body)),
      code,
      JSON.stringify(body),
    );
  place(call, booking(dear('firstSeat').route, [{ ...person('甲'), overrunReasonText: '陪同客户' }]));
});

test('a change to a cheaper train needs no payment, and the new ticket is refunded at its own price', () => {
  const call = client(new ServerState(), 'emp-lin-member');
  const dear = find(call, 1, 3)('firstSeat');
  const tempId = place(call, booking(dear.route, [person('甲')], { travelType: 'OnPrivate' }));
  due(call, '');
  const { trainOrderId: orderId = '' } = result(call, tempId);
  const { transactionId, prepayId } = call<Record<string, string>>('/front/v1/payment/prePay', {
    orderId,
    bizType: 'Train',
    tradeType: 'JSAPI',
    paymentChannelTab: 'Wechatpay',
    appId: 'x',
    payAmount: detail(call, orderId).paymentAmount,
  });
  assert.ok(transactionId);
  call('/__gateway/wechat', { prepayId, isPaid: true });
  due(call, orderId);

  const cheap = find(call, 2, 3)();
  const { fee, feeKey } = call<TrainOperationFeeInfo>(`${train}getChangeFee`, {
    orderId,
    route: cheap.route,
  });
  assert.ok(fee > 0);
  const dearer = find(call, 2, 3)('businessSeat');
  const { fee: none } = call<TrainOperationFeeInfo>(`${train}getChangeFee`, { orderId, route: dearer.route });
  assert.equal(none, 0);
  const passengerIds = detail(call, orderId).passengers!.map(({ id }) => id);
  const changeId = call<string>(`${train}applyChange`, { orderId, feeKey, passengerIds, route: cheap.route });
  due(call, '');
  const changed = detail(call, result(call, changeId).trainOrderId!);
  assert.equal(changed.orderFlag, 'Change');
  assert.equal(changed.paymentAmount, cheap.price - dear.price + fee);
  assert.equal(detail(call, orderId).passengers![0].status, 'ChangeApply');
  call(`${train}confirmChange?orderId=${changed.id}`);
  due(call, changed.id!);
  assert.equal(detail(call, orderId).passengers![0].status, 'Changed');

  const quote = call<TrainOperationFeeInfo>(`${train}getReturnFee?orderId=${changed.id}`);
  const tickets = changed.passengers!.map(({ id }) => id);
  call(`${train}applyReturn`, { feeKey: quote.feeKey, orderId: changed.id, passengerIds: tickets });
  due(call, changed.id!);
  const { ticketFee } = detail(call, changed.id!).passengers![0];
  assert.equal(ticketFee!.ticketFee, cheap.price);
  // The refund must also contain the price of the insurance, 10 yuan.
  assert.equal(ticketFee!.paymentAmount, cheap.price + 10 - quote.fee);
});

test('an order for a seat above the standard shows its auditor', () => {
  const call = client(new ServerState(), 'emp-lin-haiyue');
  const { route } = find(call, 1)('firstSeat');
  const passenger = { ...person('甲'), overrunReasonText: '陪同客户' };
  const tempId = place(call, booking(route, [passenger]));
  due(call, '');
  const { trainOrderId = '' } = result(call, tempId);
  const history = detail(call, trainOrderId).passengers![0].overrunInfo?.authorizeHis ?? [];
  assert.deepEqual(
    history.map(({ status }) => status),
    [null, 'WaitAuthorize'],
  );
});

test("the last digit of a 12306 account's number selects what its login requires", () => {
  const call = client(new ServerState(), 'emp-zhou-haiyue');
  const login = (identity: string, more: object = {}, path = 'login') =>
    call<TrainLoginResult>(rail + path, { identity, password: 'Travel2024', ...more });
  assert.equal(login('13912340001').operationOnLoginFail, 'NeedCaptcha');
  assert.equal(login('13912340001', { captcha: '000000' }).success, false);
  assert.equal(login('13912340001', { captcha: '123456' }).success, true);
  assert.equal(login('13700137002').operationOnLoginFail, 'NeedVerifyMobile');
  assert.equal(login('13700137002', { captcha: '123456' }, 'verifyAccountMobile').success, true);
  assert.equal(login('13700137002').success, true);
  const { accounts } = call<{ accounts: { loginUsername: string; loginPassword: string }[] }>(
    `${rail}getAccounts`,
  );
  assert.equal(accounts.length, 2);
  for (const { loginUsername, loginPassword } of accounts) {
    assert.doesNotMatch(loginPassword, /Travel/);
    assert.equal(login(loginUsername, { password: loginPassword }).success, true);
  }
});
