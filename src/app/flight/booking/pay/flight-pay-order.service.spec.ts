/*
 * Tests the pay service together with the real `OrderPayment` that it creates, while the pay
 * sheet, the order queries, the fare check and the navigation are fakes. `setUp` loads one order
 * and returns handles to the fakes. A test then starts a payment, changes the shared `order`
 * object to play the gateway, and ends the sheet with `end`. Since much of the work runs in
 * promises and timers, the tests wait with `settle` or `vi.waitFor` before they check.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, firstValueFrom, of } from 'rxjs';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { FlightConfigService } from '@app/core/common/flight-config.service';
import type { PayMode } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { TelService } from '@app/core/common/tel.service';
import { PayModalService } from '@app/payment/pay-modal.service';
import { PerhapsPaidOrders } from '@app/payment/perhaps-paid-orders';
import type { PayModalProps, PayModalResult } from '@app/payment/sheet-records';
import { UnpaidOrderLeaveService } from '@app/payment/unpaid-order-leave.service';
import { passThroughLeave } from '@testing/navigation';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { FlightOrderOperationHttpService } from '../../orders/flight-order-operation-http.service';
import { FlightOrderQueryHttpService } from '../../orders/flight-order-query-http.service';
import { tmcFlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type { FlightOrderDetail } from '../../shared/order-records';
import { FlightPayVariant, TmcFlightPayVariant } from './flight-pay-variant';
import { FlightPayOrderService } from './flight-pay-order.service';
import { FlightPrepayValidationService, type PriceCheckResult } from './flight-prepay-validation.service';

/**
 * Waits for a real timer, not just for a microtask: the service sends each loaded order through
 * `delay`, which uses a timer even for 0 ms.
 */
const settle = () => new Promise(done => setTimeout(done, 20));

/**
 * By default the order is one that needs a fare check before its payment. The id '261' has to
 * agree in the order, the stored record and the URL, or the service would discard the record and
 * go to the home page.
 */
async function setUp(payMode: PayMode = 'CorpCredit', orderFlag = 'Normal') {
  const order = {
    ...{ id: '261', payMode, orderFlag, paymentAmount: 1180, paymentStatus: 'UnPaid' },
    flightOrderOperation: { canBePaid: true },
  } as unknown as FlightOrderDetail;
  const overlays = new FakeOverlays();
  const returned$ = new Subject<void>();
  // The sheet counts as open until this subject emits, so a test decides what happens while the
  // payment is running.
  const payResult = new Subject<PayModalResult | undefined>();
  const showPayModal = vi.fn((_: PayModalProps): Observable<PayModalResult | undefined> => payResult);
  const validate = vi.fn(async (): Promise<PriceCheckResult> => ({ is: 'confirmed' }));
  // Copies the order at each call. Tests can therefore change `order` and see the change only
  // after the next load, and the signal receives a new object, without which it would report no
  // change.
  const getFlightOrderDetail = vi.fn((): Observable<typeof order> => of({ ...order }));
  const markKnown = vi.fn();
  const savePaymentStatus = vi.fn();
  const set = vi.fn((_key: string, _record: object) => of(undefined));
  // `leaveConfirm` stands after the spread so that the mock wins over a function of the same name
  // there. The object is returned to the tests, and one of them replaces `isPageActive` later.
  const pageLeave = { isPageActive: () => true, returned$, ...passThroughLeave, leaveConfirm: vi.fn() };
  const router = {
    ...{ pushBeside: vi.fn(), navigateRoot: vi.fn(), backToOrder: vi.fn() },
    // The last two segments are 'flight-detail' and '261', so the service compares the id in the
    // URL with that of the stored record.
    getRelativePath: () => '/orders/flight-detail/261',
  };
  TestBed.configureTestingModule({
    providers: [
      FlightPayOrderService,
      tmcFlightUrlsAndKeys,
      provideOverlays(overlays),
      { provide: FlightPayVariant, useClass: TmcFlightPayVariant },
      { provide: FlightPrepayValidationService, useValue: { validate } },
      { provide: FlightOrderQueryHttpService, useValue: { getFlightOrderDetail } },
      { provide: FlightOrderOperationHttpService, useValue: {} },
      { provide: FlightConfigService, useValue: { shouldAlertRealTicket: () => of(false) } },
      { provide: PageDataService, useValue: { get: () => of({ orderId: '261', from: 'detail' }), set } },
      { provide: PayModalService, useValue: { showPayModal } },
      { provide: UnpaidOrderLeaveService, useValue: pageLeave },
      { provide: RouterService, useValue: router },
      { provide: UnconfirmedOrdersService, useValue: { markKnown, savePaymentStatus } },
      { provide: TelService, useValue: { showTelWindow: vi.fn() } },
    ],
  });
  const payment = TestBed.inject(FlightPayOrderService);
  // No page exists here to call `ionViewWillEnter`, so the first load is started by hand.
  payment.order.load();
  await settle();
  // Emits without completing the subject, so one test can end several sheets in turn. Without an
  // argument, the sheet closes with no result.
  const end = (result?: PayModalResult) => payResult.next(result);
  const alert = () => overlays.top('alert');
  return {
    payment,
    pageLeave,
    order,
    returned$,
    end,
    alert,
    set,
    router,
    showPayModal,
    validate,
    getFlightOrderDetail,
    markKnown,
    savePaymentStatus,
    overlays,
  };
}

it('asks before the user leaves an unpaid order, but not if they have just paid it', async () => {
  const { payment, pageLeave } = await setUp();
  // The order can be paid and no payment is running, so the state is 'unpaid'. Once the id is
  // among the perhaps paid orders, the same call gives 'closed', although the loaded order still
  // says 'UnPaid'.
  payment.leaveConfirm();
  TestBed.inject(PerhapsPaidOrders).add('261', true);
  payment.leaveConfirm();
  expect(pageLeave.leaveConfirm.mock.calls.map(([, order]) => order)).toEqual(['unpaid', 'closed']);
});

it('opens one pay sheet for a tap and the response of WeChat together', async () => {
  const { payment, showPayModal, end, set } = await setUp('Personally');
  // Both calls get past the `isPaying` check, because each then waits for the answer about real
  // tickets before it starts to pay. So `OrderPayment.pay` itself has to turn the second one away.
  await Promise.all([payment.confirmAskOrder(), payment.confirmAskOrder(), settle().then(() => end())]);
  expect(showPayModal).toHaveBeenCalledOnce();
  expect(set).not.toHaveBeenCalled();
  void payment.confirmAskOrder();
  await settle();
  end({ success: false, status: 'PAID_FAIL', transactionId: 't' });
  await vi.waitFor(() => expect(set).toHaveBeenCalledOnce());
  expect(set.mock.lastCall![1]).toMatchObject({ orderId: '261', status: 'PAID_FAIL', transactionId: 't' });
});

it.each([
  ['Normal', 1],
  ['Change', 0],
])('a "%s" order has its fare confirmed %i times before the payment', async (flag, times) => {
  const { payment, showPayModal, validate } = await setUp('CorpCredit', flag);
  void payment.confirmAskOrder();
  await vi.waitFor(() => expect(showPayModal).toHaveBeenCalled());
  // The fake sheet doesn't call the function, so the test does. The answer is true in both cases:
  // 'Normal' asks the fare check once, while 'Change' keeps the initial 'confirmed'.
  expect(await firstValueFrom(showPayModal.mock.lastCall![0].beforePrePayFn!())).toBe(true);
  expect(validate).toHaveBeenCalledTimes(times);
});

it('notices a payment in another app, but not during its own payment', async () => {
  const { payment, order, alert, end, returned$, set } = await setUp();
  void payment.confirmAskOrder();
  await settle();
  // Only the gateway's side changes here. The page learns of it with the next query, either after
  // a return or when the sheet has closed.
  order.paymentStatus = 'Paid';
  returned$.next();
  await settle();
  expect(alert()).toBeUndefined();
  end();
  await vi.waitFor(() => expect(alert()?.options['message']).toBe('订单已支付'));
  await alert()!.tap('查看订单');
  await vi.waitFor(() => expect(set.mock.lastCall?.[1]).toMatchObject({ status: 'PAID_POLLING' }));
});

it('the result page shows the earlier payment that the pay sheet has found', async () => {
  const { payment, alert, end, set } = await setUp('Personally');
  void payment.confirmAskOrder();
  await settle();
  // `isEarlierPayment` turns a success into an alert, instead of opening the result page directly.
  // The id 't1' must survive the alert and reach the stored record.
  end({ success: true, status: 'PAID_SUCCESS', transactionId: 't1', isEarlierPayment: true });
  await vi.waitFor(() => expect(alert()?.options['message']).toBe('订单已支付'));
  await alert()!.tap('查看订单');
  await vi.waitFor(() => expect(set.mock.lastCall?.[1]).toMatchObject({ transactionId: 't1' }));
});

it('enables the payment when the user returns after the identity was verified', async () => {
  const { payment, order, returned$ } = await setUp();
  // Replaces the nested object instead of changing it: the copy made by each load is shallow, so a
  // change inside would also alter the order already loaded.
  order.flightOrderOperation = { canBePaid: false };
  payment.order.load();
  await vi.waitFor(() => expect(payment.canBePaid()).toBe(false));
  order.flightOrderOperation = { canBePaid: true };
  returned$.next();
  await vi.waitFor(() => expect(payment.canBePaid()).toBe(true));
});

it('removes the order from the unconfirmed ones when the user leaves the pay page', async () => {
  const { markKnown } = await setUp();
  expect(markKnown).not.toHaveBeenCalled();
  // Destroys the injector and with it the service, which runs its `onDestroy` callback. The flag
  // is false because the order is still unpaid.
  TestBed.resetTestingModule();
  expect(markKnown).toHaveBeenCalledExactlyOnceWith('261', false);
});

it('stores the status of a running payment before the result page opens', async () => {
  const { payment, end, router, savePaymentStatus } = await setUp('Personally');
  const statuses: unknown[] = [];
  // Copies the calls made up to the moment of navigation. If the status were saved after the push,
  // `statuses` would stay empty and the test would fail.
  router.pushBeside.mockImplementationOnce(() => statuses.push(...savePaymentStatus.mock.calls));
  void payment.confirmAskOrder();
  await settle();
  end({ success: true, status: 'PAYING' });
  await vi.waitFor(() => expect(statuses).toEqual([['261', 'PAYING']]));
});

it('shows no alert about a payment after the user has left the page', async () => {
  const { pageLeave, order, alert, returned$, getFlightOrderDetail } = await setUp();
  const late = new Subject<typeof order>();
  // Only the next query stays pending, so the user can leave between the request and its response.
  getFlightOrderDetail.mockReturnValueOnce(late);
  returned$.next();
  pageLeave.isPageActive = () => false;
  late.next({ ...order, paymentStatus: 'Paid' });
  await settle();
  expect(alert()).toBeUndefined();
});

it('opens the order when its fare is no longer available', async () => {
  const { payment, alert, end, showPayModal, validate, router } = await setUp();
  // The text only has to be non-empty to choose this path; the alert shows a fixed text of its
  // own.
  validate.mockResolvedValue({ is: 'gone', message: '价格变动' });
  void payment.confirmAskOrder();
  await settle();
  expect(await firstValueFrom(showPayModal.mock.lastCall![0].beforePrePayFn!())).toBe(false);
  // The sheet closes without a result, yet the alert must appear, because the service remembers
  // why the fare check said no.
  end();
  await vi.waitFor(() => expect(alert()?.options['message']).toBe('航班价格变动，订单已取消'));
  await alert()!.tap('确定');
  await vi.waitFor(() =>
    expect(router.backToOrder).toHaveBeenCalledWith('/tabs/tmc/orders/flight-detail/261', {
      queryParams: { priceInvalid: true },
    }),
  );
});

it('reloads the order when its fare is refused without a reason', async () => {
  const { payment, order, end, showPayModal, validate, overlays } = await setUp();
  // An empty message leads to the other branch of 'gone': a toast and a reload instead of an alert
  // that leaves the page.
  validate.mockResolvedValue({ is: 'gone', message: '' });
  void payment.confirmAskOrder();
  await settle();
  expect(await firstValueFrom(showPayModal.mock.lastCall![0].beforePrePayFn!())).toBe(false);
  // Set before the sheet closes, so that the queries after it bring the order that can't be paid
  // any more.
  order.flightOrderOperation = { canBePaid: false };
  end();
  await vi.waitFor(() => expect(payment.canBePaid()).toBe(false));
  expect(overlays.top('toast')?.options['message']).toContain('票价核对未通过，尚未付款');
});
