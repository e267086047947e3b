/*
 * Tests the service behind the pay page with a fake gateway, pay sheet and router. setUp creates
 * the service in an injector of its own, loads the order once and returns the fakes, so that a
 * test can change the order, press the button or leave the page. Most results are read from the
 * parameters of the navigation to the result page, or from the calls to the pay sheet and the
 * order's detail page.
 */
import { EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { type Observable, Subject, firstValueFrom, of, throwError, timeout } from 'rxjs';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import type { OrderStatus } from '@app/core/constants/order-states';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { RouterService } from '@app/core/navigation/router.service';
import { OrderTimerService } from '@app/payment/order-timer.service';
import { PayModalService } from '@app/payment/pay-modal.service';
import { PerhapsPaidOrders } from '@app/payment/perhaps-paid-orders';
import type { PayModalProps, PayModalResult } from '@app/payment/sheet-records';
import { UnpaidOrderLeaveService } from '@app/payment/unpaid-order-leave.service';
import { chineseTimeOf } from '@app/shared/format/dates/timestamp-of';
import { provideUnconfirmedOrders } from '@testing/unconfirmed-orders';
import { passThroughLeave } from '@testing/navigation';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import type { TrainOrder, TrainOrderPassenger } from '../../order-records';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { TrainOrderQueryHttpService } from '../../train-order-query-http.service';
import { TrainPagesService } from '../../orders/train-pages.service';
import { TrainPayOrderService } from './train-pay-order.service';

/**
 * Rows of a test table call this while the tests are collected, not when they run. The deadlines
 * therefore need some margin: the tightest one is 100 seconds away.
 */
const inSeconds = (seconds: number) => chineseTimeOf(Date.now() + seconds * 1000);
/**
 * A business error, which opens the result page after a failed payment. Other errors leave the
 * user on the pay page.
 */
const refused = new AppError(ErrorType.business, 1, '额度不足');

/**
 * `more` overrides fields of an unpaid order on credit, `result` is what the pay sheet returns,
 * and `lead` is how many milliseconds the phone's clock is ahead.
 */
async function setUp(more: Partial<TrainOrder>, result?: PayModalResult, lead = 0) {
  const order = {
    ...{ id: '7', payMode: 'CorpCredit', orderFlag: 'Normal', paymentAmount: 100, paymentStatus: 'UnPaid' },
    expirationDateTime: inSeconds(600),
    passengers: [{ passengerName: '甲', operation: { canBePaid: true } }],
    ...more,
  } as TrainOrder;
  const returned$ = new Subject<void>();
  const pageLeave = { isPageActive: () => true, returned$, ...passThroughLeave, leaveConfirm: vi.fn() };
  const router = { pushBeside: vi.fn(), backToOrder: vi.fn(), getCurrentUrl: () => '/order/7/pay' };
  const showPayModal = vi.fn((_: PayModalProps): Observable<PayModalResult | undefined> => of(result));
  const confirmChange = vi.fn(() => of(null));
  // Each load copies the order as it is at that moment. A test can thus change `order` later, and
  // the service notices only when it loads again.
  const getTrainOrderWithDesensitization = vi.fn((): Observable<TrainOrder> => of({ ...order }));
  const showOrder = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      provideUnconfirmedOrders().providers,
      { provide: ActivatedRoute, useValue: { snapshot: { queryParams: { orderId: '7' } } } },
      { provide: OrderTimerService, useValue: { getClockLead: () => of(lead) } },
      { provide: TrainOrderQueryHttpService, useValue: { getTrainOrderWithDesensitization } },
      { provide: TrainOrderHttpService, useValue: { confirmChange } },
      { provide: TrainPagesService, useValue: { orderUrlOf: async () => '/order/7', showOrder } },
      { provide: PayModalService, useValue: { showPayModal } },
      { provide: UnpaidOrderLeaveService, useValue: pageLeave },
      { provide: RouterService, useValue: router },
    ],
  });
  // The service registers a destroy hook and uses takeUntilDestroyed. With its own injector, a
  // test can end its life as leaving the page does, while the root services live on.
  const page = createEnvironmentInjector([TrainPayOrderService], TestBed.inject(EnvironmentInjector));
  const payment = page.get(TrainPayOrderService);
  payment.willEnter();
  // Undefined as long as the result page hasn't been opened.
  const outcome = () => router.pushBeside.mock.lastCall?.[1].queryParams;
  return {
    payment,
    pageLeave,
    leave: () => page.destroy(),
    getTrainOrderWithDesensitization,
    order,
    returned$,
    showPayModal,
    confirmChange,
    showOrder,
    outcome,
  };
}

// Runs after a failed test, too, so fake timers can't leak into the next one.
afterEach(() => void vi.useRealTimers());

/** Passengers of a paid order: the gateway doesn't allow another payment. */
const passengers = [{ passengerName: '甲', operation: { canBePaid: false } }];
/**
 * With the personal pay mode, such a change is confirmed on the page itself. On credit, it would
 * go through the pay sheet.
 */
const free = { payMode: 'Personally', orderFlag: 'Change', paymentAmount: 0 } as const;

it.each<[string, Partial<TrainOrder>, PayModalResult | undefined, object | undefined]>([
  ['stays open if the user has not paid', {}, undefined, undefined],
  [
    'opens the payment result after a payment on credit',
    {},
    { success: true, status: 'PAID_SUCCESS' },
    { operation: '支付', status: 'PAID_SUCCESS', success: true },
  ],
  [
    'opens the change result after a free ticket change',
    { orderFlag: 'Change', paymentAmount: 0 },
    { success: true, status: 'PAID_SUCCESS' },
    { operation: '改签', status: 'CHANGE_SUCCESS', success: true },
  ],
  [
    'opens the payment result after a refused payment',
    {},
    { success: false, status: 'PAID_FAIL', error: refused },
    { status: 'PAID_FAIL', success: false },
  ],
  [
    'stays open after a fault of the gateway, so that the user can pay again',
    {},
    { success: false, status: 'PAID_FAIL', error: new AppError(ErrorType.system, 99, '系统繁忙') },
    undefined,
  ],
  [
    'opens the payment result with the transaction after a personal payment',
    { payMode: 'Personally' },
    { success: true, status: 'PAID_POLLING', transactionId: 't' },
    { status: 'PAID_POLLING', success: true, transactionId: 't' },
  ],
])('when the pay sheet closes, the pay page %s', async (_, more, result, expected) => {
  const { payment, outcome, confirmChange } = await setUp(more, result);
  await payment.pay();
  // toMatchObject compares only the listed fields, so a row names just what matters to it.
  if (expected) expect(outcome()).toMatchObject({ orderId: '7', ...expected });
  else expect(outcome()).toBeUndefined();
  // Even the free change in the table goes through the pay sheet, because the default order is on
  // credit.
  expect(confirmChange).not.toHaveBeenCalled();
});

// All three amounts count as 0: Number('') is 0, and for undefined the amounts of the tickets are
// added up, which are missing here, too.
it.each([0, '', undefined])(
  'a change with the amount %j is confirmed once, without a pay sheet',
  async amount => {
    const paymentAmount = amount as number | undefined;
    const { payment, outcome, showPayModal, confirmChange } = await setUp({
      ...free,
      paymentAmount,
      passengers,
    });
    // The second call comes while the first is still waiting. It returns at once, because
    // confirmChange sets its busy flag before its first await.
    await Promise.all([payment.pay(), payment.pay()]);
    expect([showPayModal.mock.calls.length, confirmChange.mock.calls.length]).toEqual([0, 1]);
    expect(outcome()).toMatchObject({ operation: '改签', status: 'CHANGE_SUCCESS' });
  },
);

it('a change that was free when the pay page opened is not confirmed, but paid, if it now costs something', async () => {
  const { payment, order, outcome, showPayModal, confirmChange } = await setUp(free);
  // The service still holds the amount 0 after this line. It sees the 30 only with its next load.
  Object.assign(order, { paymentAmount: 30 });
  // This press starts as a confirmation. The reloaded order is no longer free, so isStillPossible
  // returns false and the request isn't sent.
  await payment.pay();
  expect(confirmChange).not.toHaveBeenCalled();
  expect(outcome()).toBeUndefined();
  // The page now holds the reloaded order, so the second press opens the pay sheet.
  await payment.pay();
  expect(showPayModal.mock.lastCall?.[0]).toMatchObject({ payMode: 'Personally', price: '30' });
});

it('a change without an amount is paid if its tickets cost something', async () => {
  // The order itself has no amount, so the tickets decide: 30 + 50.5 = 80.5. The inner ticketFee
  // of 0 must not be taken for the amount to pay. As the change isn't free, it also needs the
  // permission in `operation`.
  const tickets = [30, 50.5].map(paymentAmount => ({
    ticketFee: { ticketFee: 0, paymentAmount },
    operation: { canBePaid: true },
  }));
  const { payment, showPayModal, confirmChange } = await setUp({
    ...free,
    paymentAmount: undefined,
    passengers: tickets as TrainOrder['passengers'],
  });
  await payment.pay();
  expect(showPayModal.mock.lastCall?.[0]).toMatchObject({ payMode: 'Personally', price: '80.5' });
  expect(confirmChange).not.toHaveBeenCalled();
});

it('an order without a payment mode is paid on credit', async () => {
  const { payment, showPayModal } = await setUp({ payMode: undefined });
  await payment.pay();
  expect(showPayModal.mock.lastCall?.[0]).toMatchObject({ payMode: 'CorpCredit', price: '100' });
});

// The button needs both time left and permission to pay; the payment status doesn't count. In the
// last two rows, the clock's lead corrects the deadline: -3500 s + 3600 s leaves 100 s to pay,
// while 3500 s - 3600 s is 100 s too late.
it.each<[string, Partial<TrainOrder>, number, boolean]>([
  ['the order after the payment deadline', { expirationDateTime: inSeconds(-1) }, 0, false],
  ['the order if there is no payment deadline', { expirationDateTime: undefined }, 0, false],
  [
    'the order if it is already paid',
    { status: 'WaitTicket', paymentStatus: 'PreBilled', passengers },
    0,
    false,
  ],
  [
    'the pay sheet if the order can be paid, whatever its payment status',
    { paymentStatus: 'Billed' },
    0,
    true,
  ],
  [
    'the order if it is free but its deadline has passed',
    { ...free, expirationDateTime: inSeconds(-1) },
    0,
    false,
  ],
  [
    'the pay sheet before the deadline on a phone whose clock is an hour ahead',
    { expirationDateTime: inSeconds(-3500) },
    3_600_000,
    true,
  ],
  [
    'the order after the deadline on a phone whose clock is an hour late',
    { expirationDateTime: inSeconds(3500) },
    -3_600_000,
    false,
  ],
])('the pay button opens %s', async (_, more, lead, canBePaid) => {
  const { payment, showPayModal, showOrder } = await setUp(more, undefined, lead);
  expect(payment.canBePaid()).toBe(canBePaid);
  await payment.pay();
  // Exactly one call also shows that loading hadn't already opened the detail page before the
  // button was pressed.
  expect([showPayModal.mock.calls.length, showOrder.mock.calls.length]).toEqual(canBePaid ? [1, 0] : [0, 1]);
});

it.each<[string, OrderStatus, string | undefined, Partial<TrainOrderPassenger>]>([
  [
    'waits for an authorisation',
    'Occupied',
    undefined,
    { overrunInfo: { authorizeStatus: 'WaitAuthorize' } },
  ],
  [
    'waits for a travel approval',
    'Occupied',
    undefined,
    { approvalInfo: { approvalNo: 'A1', approvalStatus: 'WaitApproval' } },
  ],
  ['cannot be paid, although its deadline has not passed,', 'Occupied', inSeconds(600), {}],
  ['customer service is still booking', 'Submitted', undefined, {}],
])(
  'an order that %s opens its detail page, unless it needs no payment',
  async (_, status, expirationDateTime, passenger) => {
    // These passengers have no `operation`, so nothing permits a payment. That alone turns away
    // the row whose deadline is still 600 seconds off.
    const passengers = [{ passengerName: '甲', ...passenger }];
    const { payment, showOrder } = await setUp({
      passengers,
      expirationDateTime,
      status,
      // The gateway may send this status before the payment, too.
      paymentStatus: 'Billed',
    });
    expect(showOrder).toHaveBeenCalledExactlyOnceWith('7');
    // The order was filtered out of the load, so the pay page never shows it.
    expect(payment.order()).toBeUndefined();
    // setUp configures the test module again, which Angular refuses once something has been
    // injected from it.
    TestBed.resetTestingModule();
    // A free change needs no permission, so the same passengers don't keep it from the pay page.
    expect((await setUp({ ...free, passengers })).payment.canBePaid()).toBe(true);
  },
);

it('an order that was not approved in time stays on the pay page, which says that it is cancelled', async () => {
  // A missing approval counts as waiting only while the order has no deadline. Here there is one,
  // and it has passed, so the order stays.
  const approvalInfo = { approvalNo: 'A1', approvalStatus: 'WaitApproval' };
  const { payment, showOrder } = await setUp({
    passengers: [{ passengerName: '甲', approvalInfo }],
    expirationDateTime: inSeconds(-1),
    status: 'Occupied',
  });
  expect(showOrder).not.toHaveBeenCalled();
  expect(payment.order()).toBeDefined();
});

it('a new order is no longer unconfirmed once the user has left its pay page', async () => {
  const { payment, leave } = await setUp({});
  const unconfirmedOrders = TestBed.inject(UnconfirmedOrdersService);
  // Completing without a value, failing and staying silent for 50 ms all count as still blocked.
  const isFree = () =>
    firstValueFrom(unconfirmedOrders.preventDuplicate(fingerprint, 'train-detail').pipe(timeout(50)), {
      defaultValue: false,
    }).catch(() => false);
  // isFree may refer to this constant above its declaration, because it is first called further
  // down.
  const fingerprint = { trip: {}, people: [['林知远']] };
  await unconfirmedOrders.addUnconfirmed(fingerprint);
  expect(await isFree()).toBe(false);
  unconfirmedOrders.saveOrderId('7', fingerprint);
  payment.willEnter();
  // Loading the order again isn't enough. It is marked as known only when the service is
  // destroyed.
  expect(await isFree()).toBe(false);
  leave();
  await vi.waitFor(async () => expect(await isFree()).toBe(true));
});

it('after a payment without a response, an order that the user has seen stays unconfirmed', async () => {
  // Must come before setUp, so that the deadline and the timers started there follow the fake
  // clock.
  vi.useFakeTimers();
  const error = new AppError(ErrorType.http, ErrorType.timeout, '请求超时');
  const { payment, leave } = await setUp({}, { success: false, status: 'PAID_FAIL', error });
  const unconfirmedOrders = TestBed.inject(UnconfirmedOrdersService);
  const fingerprint = { trip: {}, people: [['林知远']] };
  await unconfirmedOrders.addUnconfirmed(fingerprint);
  unconfirmedOrders.saveOrderId('7', fingerprint);
  // Not awaited: the payment goes on only as the fake clock is advanced below.
  void payment.pay();
  // The app loads the order for a few seconds, but it isn't paid.
  await vi.advanceTimersByTimeAsync(10_000);
  // Leaving marks a loaded order as known, as in the test above. The payment whose result is
  // unknown must outweigh that.
  leave();
  const mayBeSent = vi.fn();
  unconfirmedOrders.preventDuplicate(fingerprint, 'train-detail').subscribe(mayBeSent);
  await vi.advanceTimersByTimeAsync(1000);
  expect(mayBeSent).not.toHaveBeenCalled();
});

it('the pay page notices a payment that was made in another app', async () => {
  const { order, returned$, outcome } = await setUp({});
  // The first return finds the order still unpaid. That must not end the watching, or the second
  // return would go unnoticed.
  returned$.next();
  Object.assign(order, { paymentStatus: 'Paid', passengers });
  returned$.next();
  await vi.waitFor(() => expect(outcome()).toMatchObject({ status: 'PAID_POLLING', success: true }));
});

it('the pay page shows why the gateway refuses the order after the return from another app', async () => {
  const showMessage = vi.spyOn(BusinessErrorHandler, 'handleError').mockReturnValue();
  const { returned$, getTrainOrderWithDesensitization } = await setUp({});
  // setUp has already loaded the order, so only the reload after the return fails. Without a
  // loaded order, the service would ignore the return.
  getTrainOrderWithDesensitization.mockReturnValue(throwError(() => refused));
  returned$.next();
  expect(showMessage.mock.lastCall?.[0]).toBe(refused);
});

it('asks before the user leaves an unpaid order, but not if they have just paid it', async () => {
  const { payment, pageLeave } = await setUp({});
  payment.leaveConfirm();
  // The order itself still looks payable. Only this note of a recent payment changes the state
  // from unpaid to closed.
  TestBed.inject(PerhapsPaidOrders).add('7', true);
  payment.leaveConfirm();
  // The second argument of each call is the state that the service passes on; the first is a
  // callback.
  expect(pageLeave.leaveConfirm.mock.calls.map(([, order]) => order)).toEqual(['unpaid', 'closed']);
});
