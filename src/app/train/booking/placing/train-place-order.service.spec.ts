/*
 * Runs TrainPlaceOrderService on faked gateway requests, router, login and overlays, and checks
 * what the user reads, how many orders are sent and whether the pay page opens. A test calls setUp
 * once to get a world in which booking succeeds, and overrides the answers it cares about. It then
 * submits with tap, moves the fake clock with passes and reads the visible text with lastMessage.
 * Nothing that waits for a timer goes on until the test moves the clock. The table covers single
 * endings; the tests after it cover sequences such as a second submit, a new search or leaving the
 * page.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, Observable, Subject, of, throwError } from 'rxjs';
import { OrderSubmitLock } from '@app/booking/order-submit-lock';
import type { OrderFingerprint } from '@app/booking/order-fingerprint';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { PolicyExecuteCheckHttpService } from '@app/policy/policy-execute-check-http.service';
import { provideUnconfirmedOrders } from '../../../../testing/unconfirmed-orders';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import type { TrainBookingRequest } from '../../booking-records';
import { IdentityVerificationHttpService } from '../../rail-account/identity-verification-http.service';
import { RailLoginModalService } from '../../rail-account/rail-login-modal.service';
import { Train12306AccountService } from '../../rail-account/train-12306-account.service';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { TrainPlaceOrderService } from './train-place-order.service';

/**
 * Counted in seconds: the time-out test lets 32 pass to get beyond it, and an answer after 29.5
 * must still count.
 */
const waitTime = 30;
/**
 * No answer came, so nobody can tell whether the gateway has acted. For an order request this must
 * block a second order, unlike `refused`, where the gateway has said no.
 */
const lost = new AppError(ErrorType.http, 901, '网络异常');
/**
 * Code 999 is the one that isForAgents recognizes; it leads to the offer that customer service
 * books.
 */
const refused = (code: number, message: string) => new AppError(ErrorType.business, code, message);
const fillOrder = '/tabs/tmc/train/fill-order';
/**
 * The ids are text on purpose: the test about the reasons answers with the number 7 and expects a
 * match.
 */
const person = { id: '7', employeeId: '7', referenceId: '7', passengerName: '林知远', docNo: '1' };

/**
 * Holds just the fields these tests need, hence the cast. `more` replaces whole fields: a given
 * `passengers` list takes the place of the default one and isn't merged with it.
 */
const requestOf = (more: object = {}) =>
  ({
    route: { queryId: 'Q1', trainNo: 'G1' },
    travelType: 'OnPrivate',
    passengers: [person],
    placeBySelf: false,
    loginUsername: '',
    turnToManualBooking: false,
    ...more,
  }) as unknown as TrainBookingRequest;

/**
 * Fakes a request that returns the items of `list` in turn, then repeats the last. An `AppError` is thrown.
 */
function answers<T>(...list: (T | AppError | Observable<T>)[]) {
  // The rest parameter gives the mock typed arguments, so that tests can read the sent request
  // from `mock.calls`.
  return vi.fn((..._call: unknown[]): Observable<T> => {
    // The item is taken when the method is called, not on subscription. The last one stays in the
    // list, so polling can go on for as long as it likes: `answers(looking, lost, success)` gives
    // looking, lost, then success for each further call.
    const next = list.length > 1 ? list.shift()! : list[0];
    // An Observable is handed over as it is. With a Subject, the test decides when the answer
    // arrives.
    if (next instanceof Observable) return next;
    return next instanceof AppError ? throwError(() => next) : of(next);
  });
}
const success = { bookingStatus: 'Success', trainOrderId: 'T1' };
const looking = { bookingStatus: 'Booking' };

/**
 * One mock for each gateway request. `place` stands for both a new order and a ticket change.
 */
interface ServerState {
  verify: ReturnType<typeof answers>;
  verifySelf: ReturnType<typeof answers>;
  policy: ReturnType<typeof answers>;
  place: ReturnType<typeof answers>;
  seats: ReturnType<typeof answers>;
  account: ReturnType<typeof answers>;
}

/**
 * Builds the world of one test. Injecting the service fixes the providers, so answers that differ
 * have to be passed in here or changed later on the returned mocks.
 */
function setUp(world: Partial<ServerState> = {}) {
  const overlays = new FakeOverlays();
  // The defaults let a booking through: no passenger is reported as unverified, the policy allows
  // it and the first poll finds seats. `world` is spread last so that it wins. Each new order gets
  // another temporary id.
  const calls: ServerState = {
    verify: answers({ passengers: [] }),
    verifySelf: answers({ success: true }),
    policy: answers({ canBooking: true }),
    place: answers('temp1', 'temp2', 'temp3'),
    seats: answers(success),
    account: answers<unknown>(undefined),
    ...world,
  };
  const router = {
    url: fillOrder,
    // Reads `url` at the time of the call, so a test can move the user to another page by
    // assigning `router.url`.
    getCurrentUrl: () => router.url,
    push: vi.fn(async () => true),
    navigateBack: vi.fn(async () => true),
    navigateRoot: vi.fn(async () => true),
    backToOrder: vi.fn(async () => undefined),
  };
  const login = { open: vi.fn(async () => true) };
  // RailVerificationService isn't replaced. Only the requests below it are faked, so the messages
  // about unverified passengers in the table come from its real code.
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      provideUnconfirmedOrders().providers,
      OrderSubmitLock,
      TrainPlaceOrderService,
      { provide: RouterService, useValue: router },
      { provide: RailLoginModalService, useValue: login },
      {
        provide: TrainOrderHttpService,
        useValue: { placeOrder: calls.place, applyChange: calls.place, queryBookingResult: calls.seats },
      },
      { provide: IdentityVerificationHttpService, useValue: { verifyIdentityAndMobile: calls.verify } },
      {
        provide: Train12306AccountService,
        useValue: {
          placeOrderBeforeVerifyInSelfBuy: calls.verifySelf,
          getTrainCurrentAccountInfo: calls.account,
        },
      },
      { provide: PolicyExecuteCheckHttpService, useValue: { batchCheckTrainTravellerPolicy: calls.policy } },
    ],
  });
  const placeOrder = TestBed.inject(TrainPlaceOrderService);
  const destroyed$ = new Subject<void>();
  // Equals the fingerprint that `tap` builds for the default passenger, so a test that calls
  // `book` directly is recognized as the same trip.
  const fingerprint: OrderFingerprint = { trip: {}, people: [['林知远']] };
  const submitOptions = {
    fingerprint,
    waitTime,
    preOrderChecks$: of(true),
    destroyed$,
    wasGreenChannel: false,
  };
  // The async variant also lets promises settle between timers. `passes(0)` therefore moves no
  // time but lets pending steps finish.
  const passes = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  // Submits like a tap on the button and gives the app half a second. Later waits add to this:
  // `passes(29)` after a tap ends at 29.5 seconds.
  const tap = async (request = requestOf(), foundAt?: number) => {
    // The fingerprint depends on the names alone, as the trip is left empty. A request with
    // another seat thus has the same fingerprint, while one for another passenger doesn't.
    const people = request.passengers.map(({ passengerName }) => [passengerName]);
    placeOrder.book(request, { ...submitOptions, foundAt, fingerprint: { trip: {}, people } });
    await passes(0.5);
  };
  // An alert takes precedence over a toast. With neither open the result is an empty text, which
  // some tests use to check that no message is shown.
  const lastMessage = () => {
    const options = (overlays.top('alert') ?? overlays.top('toast'))?.options;
    const texts = [options?.['header'], options?.['message']].filter(Boolean).join(': ');
    // Parsing as HTML gives the text as the user reads it. Escaped characters come back as
    // themselves, whereas a tag that wasn't escaped would vanish, and the case with a tag in the
    // reason would fail.
    return new DOMParser().parseFromString(texts, 'text/html').body.textContent;
  };
  return {
    ...calls,
    overlays,
    router,
    login,
    placeOrder,
    submitOptions,
    destroyed$,
    passes,
    tap,
    lastMessage,
  };
}

// The clock must be faked before the service starts its first timer; otherwise `passes` couldn't
// move it.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Ends the alert that offers customer service. The table puts the reason in front of it.
 */
const agents = '是否发起澄岚客服进行代订火车票？';
/**
 * `placed`: number of orders sent. `placedAgain`: number of orders that a second tap on the submit button
 * sends.
 */
type Ending = [
  name: string,
  world: () => Partial<ServerState>,
  lastMessage: string,
  placed: number,
  placedAgain: number,
  request?: object,
];

// `world` is a function, so the mocks are made when the case runs. `placedAgain` follows one rule
// for orders that were sent: 1 if the order surely came to nothing, 0 if it may still exist, as
// after a lost answer, a time-out or a refused query. Cases with `placed` 0 meet the same refusal
// on the second tap. In the identity case 乙 isn't named, because getCannotVerifyMsg reports failed
// identities before failed phone numbers.
it.each<Ending>([
  [
    'the policy check forbids the booking',
    () => ({ policy: answers({ canBooking: false, cannotBookingReason: '甲；<b>' }) }),
    '甲<b>',
    0,
    0,
    { travelType: 'OnBusiness' },
  ],
  [
    'the policy check fails',
    () => ({ policy: answers(refused(5, '系统升级')) }),
    '系统升级',
    0,
    0,
    { travelType: 'OnBusiness' },
  ],
  [
    'the identity of a passenger is not verified',
    () => ({
      verify: answers({
        passengers: [
          { passengerName: '甲', status: 'failed' },
          { passengerName: '乙', mobileStatus: 'failed' },
        ],
      }),
    }),
    `“甲”身份信息未经核验，需持有效证件原件到车站售票窗口办理核验；${agents}`,
    0,
    0,
  ],
  [
    'the phone number of a passenger is not verified',
    () => ({ verify: answers({ passengers: [{ passengerName: '乙', mobileStatus: 'failed' }] }) }),
    `“乙”手机号核验失败，请稍后重试；${agents}`,
    0,
    0,
  ],
  [
    'the 12306 account rejects a passenger',
    () => ({ verifySelf: answers({ success: false, verifyFaildType: 'ERROR' }) }),
    `核验失败；${agents}`,
    0,
    0,
    { placeBySelf: true, loginUsername: '138' },
  ],
  [
    'the 12306 account rejects the order without a reason',
    () => ({ verifySelf: answers({ success: false }) }),
    '核验失败',
    0,
    0,
    { placeBySelf: true, loginUsername: '138' },
  ],
  ['the gateway refuses the order', () => ({ place: answers(refused(8, '余票不足')) }), '余票不足', 1, 1],
  [
    'the order request returns that only agents can book',
    () => ({ place: answers(refused(999, '无法受理')) }),
    `无法受理；${agents}`,
    1,
    1,
  ],
  [
    'the verification before the order returns that only agents can book',
    () => ({ verify: answers(refused(999, '无法核验')) }),
    `无法核验；${agents}`,
    0,
    0,
  ],
  ['the response to the order request is lost', () => ({ place: answers(lost) }), '订单可能已提交', 1, 0],
  ['no seat is left', () => ({ seats: answers({ bookingStatus: 'Fail' }) }), `占座失败；${agents}`, 1, 1],
  [
    'the 12306 account has to be verified',
    () => ({ seats: answers({ bookingStatus: 'Fail', result: '账号待核验' }) }),
    '账号待核验',
    1,
    1,
  ],
  [
    'the train is cancelled',
    () => ({
      seats: answers<object>(looking, { bookingStatus: 'Cancelled', cancelled: true, result: '车次取消' }),
    }),
    '车次取消',
    1,
    1,
  ],
  ['the seat reservation takes too long', () => ({ seats: answers(looking) }), '订座超时', 1, 0],
  [
    'the agents take longer to book than the page waits',
    () => ({ seats: answers(looking) }),
    '客服正在代订，订到后需限时支付，请留意订单',
    1,
    0,
    { turnToManualBooking: true },
  ],
  ['every response about the seat reservation is lost', () => ({ seats: answers(lost) }), '订座超时', 1, 0],
  [
    'the gateway times out during the query of the seat reservation',
    () => ({ seats: answers(refused(800, '查询超时')) }),
    '可能重复占座',
    1,
    0,
  ],
  [
    'the gateway refuses the query of the seat reservation',
    () => ({ seats: answers(refused(5, '订单不存在')) }),
    '订单不存在',
    1,
    0,
  ],
  [
    'the gateway refuses the query of the seat reservation with code 80',
    () => ({ seats: answers(new AppError(ErrorType.system, 80, '占座已取消')) }),
    '占座已取消',
    1,
    0,
  ],
  [
    'the query of the seat reservation has a wrong parameter',
    () => ({ seats: answers(new AppError(ErrorType.system, 98, '参数有误')) }),
    '参数有误',
    1,
    0,
  ],
])(
  'when %s, the user sees the reason and has at most one order',
  async (_name, world, text, placed, again, request) => {
    const { tap, passes, lastMessage, place, router, overlays } = setUp(world());
    await tap(requestOf(request));
    // Toasts and progress overlays open and close while the order is placed: wait for the last message.
    for (let seconds = 0; seconds < 40 && !lastMessage().includes(text); seconds++) await passes(1);
    expect(lastMessage()).toContain(text);
    // Counted before the second tap, so that an order too many can't hide in the sum below.
    expect(place).toHaveBeenCalledTimes(placed);
    expect(router.push).not.toHaveBeenCalled();
    // The progress modal must be gone, or the user couldn't go on with the form.
    expect(overlays.top('modal')).toBeUndefined();
    // Declines whatever alert is open; the endings use different labels for this. The top alert is
    // read anew for each label, since a tap may close one and open another. Endings with a toast
    // have nothing to tap.
    for (const button of ['放弃预订', '取消', '留在本页', '知道了']) {
      const alert = overlays.top('alert');
      if (alert?.buttons.includes(button)) await alert.tap(button);
    }
    await passes(1);
    await tap(requestOf(request));
    // Longer than the 30 seconds of `waitTime`, so a second attempt can run to its end.
    await passes(40);
    // The mock counts both attempts: 1 + 1 = 2 when no seat is left, 1 + 0 = 1 when the answer was
    // lost.
    expect(place).toHaveBeenCalledTimes(placed + again);
  },
);

// Only a refusal with a reason blocks, as the first case of the table shows. Here the answer is
// null, empty or lacks the text. The last row also has an overrun, yet the order goes out without
// anyone answering a modal for reasons.
it.each([
  null,
  {},
  { canBooking: false, cannotBookingReason: '', checkResults: [] },
  { canBooking: false, checkResults: [{ overrun: true }] },
])('a policy check without a reason for a refusal does not stop the order: %j', async policy => {
  const { tap, passes, place } = setUp({ policy: answers<unknown>(policy) });
  await tap(requestOf({ travelType: 'OnBusiness' }));
  await passes(1);
  expect(place).toHaveBeenCalledOnce();
});

it('repeated taps and lost responses lead to one order, and its pay page opens', async () => {
  // The lost answer in the middle checks that one failed poll doesn't end the polling.
  const { tap, passes, place, router, overlays, lastMessage } = setUp({
    seats: answers(looking, lost, success),
  });
  // Not awaited, so both calls of `book` happen before the clock moves, like a double tap.
  void tap();
  await tap();
  // A tap beside the progress modal must not close it while the order is under way.
  expect(overlays.top('modal')?.options['backdropDismiss']).toBe(false);
  await passes(10);
  expect(place).toHaveBeenCalledTimes(1);
  expect(router.push).toHaveBeenCalledExactlyOnceWith('pay', { queryParams: { orderId: 'T1' } });
  expect(overlays.top('modal')).toBeUndefined();

  // The user returns from the pay page and submits the same order again. No second order may be sent, and the
  // pay page must open again.
  await tap();
  await passes(10);
  expect(place).toHaveBeenCalledTimes(1);
  expect(router.push).toHaveBeenCalledTimes(2);

  // The user chooses another seat and submits again. That would be a second order for the same trip, so the
  // app asks the user first.
  await tap(requestOf({ chooseSeats: ['1A'] }));
  // The seat isn't part of the fingerprint, so the app sees the same trip although the request
  // differs.
  expect(lastMessage()).toContain('订单已提交');
  expect(place).toHaveBeenCalledTimes(1);
});

it('after a cancelled order, the same train can be booked from a new search with the same id', async () => {
  const { tap, passes, place, router } = setUp({
    seats: answers<object>(success, { ...success, trainOrderId: 'T2' }),
  });
  // The two requests are equal, including `queryId`. Only `foundAt`, 1 and then 2, tells the
  // searches apart.
  await tap(requestOf(), 1);
  await passes(5);
  // The user leaves the pay page, cancels the order and searches again.
  TestBed.inject(UnconfirmedOrdersService).markKnown('T1');
  // Without `markKnown` the app would ask first, as the next test shows for an order that is still
  // unconfirmed.
  await tap(requestOf(), 2);
  await passes(5);
  expect(place).toHaveBeenCalledTimes(2);
  expect(router.push).toHaveBeenLastCalledWith('pay', { queryParams: { orderId: 'T2' } });
});

it('after a time-out the same order is polled again, and a changed one asks the user first', async () => {
  // Kept in a variable because the answer changes halfway through the test.
  const seats = answers<object>(looking);
  const { tap, passes, placeOrder, submitOptions, place, router, overlays, lastMessage } = setUp({ seats });
  await tap();
  await passes(32);
  await overlays.top('alert')!.tap('留在本页');
  expect(router.navigateBack).not.toHaveBeenCalled();
  await tap(requestOf({ chooseSeats: ['1A'] }));
  expect(lastMessage()).toContain('订单可能已提交');
  expect(place).toHaveBeenCalledTimes(1);
  // Closing the alert without a button isn't consent, so no order may follow.
  await overlays.top('alert')!.dismiss();
  await passes(0);
  // The user searches again and submits an order for the same train.
  await tap(requestOf(), 2);
  // The request is the same as the first one, but it comes from a later search. The app therefore
  // asks instead of continuing the old order.
  expect(lastMessage()).toContain('订单可能已提交');
  expect(place).toHaveBeenCalledTimes(1);
  await overlays.top('alert')!.dismiss();
  await passes(0);

  // From here each poll finds seats; the list given to `answers` is no longer used.
  seats.mockReturnValue(of(success));
  // The checks would stop a new order, for example because its service fee has loaded only now.
  placeOrder.book(requestOf(), { ...submitOptions, preOrderChecks$: of(false) });
  await passes(5);
  // Still the one order from the first tap. It is continued although the checks say false, because
  // they apply only to new orders.
  expect(place).toHaveBeenCalledTimes(1);
  expect(router.push).toHaveBeenCalledOnce();
});

it('after a lost response other people can be booked, and the user decides about the same ones', async () => {
  // The first order request gets no answer; the next two succeed.
  const { tap, passes, place, overlays } = setUp({ place: answers(lost, 'temp2', 'temp3') });
  await tap();
  await overlays.top('alert')!.tap('知道了');
  await tap(requestOf({ passengers: [{ ...person, passengerName: '许念' }] }));
  await passes(5);
  // Another name gives another fingerprint, so this order goes out without a question.
  expect(place).toHaveBeenCalledTimes(2);
  await tap();
  // An order in doubt is only a warning: if the user insists, a further one is sent.
  await overlays.top('alert')!.tap('继续下单');
  await passes(5);
  expect(place).toHaveBeenCalledTimes(3);
});

it('a response that came just before the deadline counts', async () => {
  const last = new Subject<object>();
  const { tap, passes, router } = setUp({ seats: answers<object>(last) });
  await tap();
  // With the half second of `tap` this is 29.5 of 30 seconds. The following 3 seconds go past the
  // deadline, where the answer must not be dropped.
  await passes(29);
  last.next(success);
  await passes(3);
  expect(router.push).toHaveBeenCalledOnce();
});

it('the order is polled once more after the phone was in standby', async () => {
  const { tap, passes, router } = setUp({ seats: answers<object>(looking, success) });
  await tap();
  // Moves the date by ten minutes without running any timer, as if the device had slept. The
  // deadline has then passed, but the second poll must still take place.
  vi.setSystemTime(Date.now() + 600_000);
  await passes(6);
  expect(router.push).toHaveBeenCalledOnce();
});

it('the order for our agents contains the reasons that the user has given', async () => {
  // The reason belongs to the employee 7, and the passenger's id is the text "7". The order must still
  // contain the reason.
  const reasons = [{ employeeId: 7, overrunReasonText: '陪同客户' }];
  const { tap, passes, place, overlays, policy } = setUp({
    policy: answers({ canBooking: true, checkResults: [{ overrun: true, passenger: { employeeId: '7' } }] }),
    seats: answers<object>({ bookingStatus: 'Fail', result: '无座' }, success),
  });
  await tap(requestOf({ travelType: 'OnBusiness' }));
  await overlays.top('modal')!.dismiss(reasons);
  await passes(4);
  await overlays.top('alert')!.tap('申请澄岚代订车票');
  await passes(4);
  // The order for customer service reuses the first check and its reasons instead of asking the
  // user again.
  expect(policy).toHaveBeenCalledTimes(1);
  // Both orders are compared: the first goes to the railways, the second to customer service with
  // the reason added to the passenger.
  expect(place.mock.calls.map(([sent]) => sent)).toEqual([
    expect.objectContaining({ turnToManualBooking: false }),
    expect.objectContaining({
      turnToManualBooking: true,
      passengers: [{ ...person, overrunReasonText: '陪同客户' }],
    }),
  ]);
});

it('closing the modal for the reasons without an answer ends the booking', async () => {
  const { tap, place, overlays } = setUp({
    policy: answers({ canBooking: true, checkResults: [{ overrun: true, passenger: {} }] }),
  });
  await tap(requestOf({ travelType: 'OnBusiness' }));
  await overlays.top('modal')!.dismiss();
  await vi.advanceTimersByTimeAsync(100);
  expect(place).not.toHaveBeenCalled();
});

it('after the user has left, no order is sent, and a message shows one that was sent before', async () => {
  const answer = new Subject<object>();
  const { tap, passes, destroyed$, place, router, lastMessage } = setUp({
    verify: answers<object>(answer, {}),
  });
  await tap();
  // Leaves while the verification is still pending, so its answer must lead to nothing.
  destroyed$.next();
  answer.next({});
  await passes(1);
  expect(place).not.toHaveBeenCalled();

  await tap();
  // This time the user leaves by a change of the address, without `destroyed$`. Opening the pay
  // page would now pull them away from another page, so a message takes its place.
  router.url = '/tabs/tmc';
  await passes(5);
  expect(place).toHaveBeenCalledTimes(1);
  expect(router.push).not.toHaveBeenCalled();
  expect(lastMessage()).toContain('订单已提交，尚未支付或确认，请尽快查看');
});

it('an order that is still being sent is reported once if the user leaves and returns', async () => {
  const answer = new Subject<string>();
  const { tap, passes, destroyed$, place, lastMessage, overlays } = setUp({ place: answers<string>(answer) });
  await tap();
  destroyed$.next();
  // The form is open again while the first request has no answer yet. This tap must neither send a
  // second order nor lead to a second alert.
  await tap();
  answer.next('temp1');
  await passes(5);
  expect(lastMessage()).toBe('订单已提交，尚未支付或确认，请尽快查看');
  // Looks at the alerts created during the test, not just the one on top, so a repeated one is
  // noticed.
  expect(overlays.created.filter(({ kind }) => kind === 'alert')).toHaveLength(1);
  expect(place).toHaveBeenCalledOnce();
});

it('a change that needs a new 12306 login opens the login of that account', async () => {
  const { placeOrder, submitOptions, passes, login, lastMessage } = setUp({
    place: answers(refused(3, '请登录')),
  });
  const route = requestOf().route;
  const request = { orderId: 'T0', feeKey: 'F', passengerIds: ['1'], chooseSeats: [], route };
  // `change` is called directly because `tap` can only book.
  placeOrder.change(request, { ...submitOptions, loginUsername: '139' });
  await passes(1);
  expect(login.open).toHaveBeenCalledExactlyOnceWith('139');
  expect(lastMessage()).toBe('');
});

// The same code 999 makes a booking offer customer service. For a change there is just one button,
// to close the alert.
it('a change that the railways refuse shows the reason and does not offer our agents', async () => {
  const { placeOrder, submitOptions, passes, overlays, lastMessage } = setUp({
    place: answers(refused(999, '无法受理')),
  });
  const route = requestOf().route;
  placeOrder.change(
    { orderId: 'T0', feeKey: 'F', passengerIds: ['1'], chooseSeats: [], route },
    submitOptions,
  );
  await passes(1);
  expect(lastMessage()).toBe('订座失败: 无法受理');
  expect(overlays.top('alert')?.buttons).toHaveLength(1);
});

it('a booking with the own 12306 account first opens its login if there is none', async () => {
  // The verification would never answer. The test expects that it isn't even called.
  const { tap, login, place, verifySelf, lastMessage } = setUp({ verifySelf: answers<object>(NEVER) });
  // The first login is given up, which ends the attempt silently. The second uses the default and
  // succeeds, but the order still waits for another tap.
  login.open.mockResolvedValueOnce(false);
  await tap(requestOf({ placeBySelf: true }));
  expect(login.open).toHaveBeenCalledOnce();
  expect(lastMessage()).toBe('');
  await tap(requestOf({ placeBySelf: true }));
  expect(lastMessage()).toBe('订单尚未提交，请再点“去付款”');
  expect(verifySelf).not.toHaveBeenCalled();
  expect(place).not.toHaveBeenCalled();
});

it('an expired 12306 login is shown once, and the form reloads the account', async () => {
  const { tap, placeOrder, lastMessage, place } = setUp({ verifySelf: answers(refused(1, '登录已失效')) });
  const doubts = vi.fn();
  // Subscribed before the tap so that no event is missed.
  placeOrder.reloadRailAccount$.subscribe(doubts);
  await tap(requestOf({ placeBySelf: true, loginUsername: '138' }));
  expect(lastMessage()).toBe('登录已失效');
  expect(doubts).toHaveBeenCalledOnce();
  expect(place).not.toHaveBeenCalled();
});

it('a booking that is submitted before the form knows the 12306 account still uses it', async () => {
  // The request carries an empty `loginUsername`; the name has to come from this answer and end up
  // in the order.
  const { tap, passes, login, place } = setUp({ account: answers({ loginUsername: '138' }) });
  await tap(requestOf({ placeBySelf: true }));
  await passes(1);
  expect(login.open).not.toHaveBeenCalled();
  expect(place.mock.lastCall?.[0]).toMatchObject({ loginUsername: '138' });
});
