/*
 * Tests OperationSuccessService together with the real OutcomeLeaveService and PaymentWaitService;
 * the HTTP services, page data and overlays are replaced. Each test calls setUp() for a fresh
 * TestBed, changes the mocked answers if it needs others, and only then starts setup() or
 * payTimeUp(). The tests of time limits run on fake timers, the others on real ones.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { RefreshService } from '@app/core/common/refresh.service';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { PaymentHttpService } from '@app/payment/payment-http.service';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { FlightOrderNetCheckInHttpService } from '../../orders/flight-order-net-check-in-http.service';
import { FlightOrderQueryHttpService } from '../../orders/flight-order-query-http.service';
import { tmcFlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type { FlightOrderDetail } from '../../shared/order-records';
import { FlightPayVariant, TmcFlightPayVariant } from '../pay/flight-pay-variant';
import { OperationSuccessService } from './operation-success.service';

/**
 * Gives pending promises and short timers 20 ms of real time to finish. Under fake timers it would
 * not resolve until the clock is advanced, so those tests move the clock themselves.
 */
const settle = () => new Promise(done => setTimeout(done, 20));
/**
 * Has no flightOrderOperation, so nothing is to be paid for a change, and the outcome depends on
 * the payment status alone.
 */
const unpaid = { id: '261', payMode: 'Personally', paymentStatus: 'UnPaid' } as FlightOrderDetail;

/**
 * With the default status the stored record leads to a "wait" outcome, so setup() goes on to poll.
 * By default the order stays unpaid and the payment query answers PAID_FAIL.
 */
function setUp(status = 'PAID_POLLING') {
  const overlays = new FakeOverlays();
  const getFlightOrderDetail = vi.fn(() => of(unpaid));
  const getPaymentResult = vi.fn(() => of({ status: 'PAID_FAIL' }));
  const record = {
    orderId: '261',
    operation: 'payOrder',
    success: true,
    status,
    transactionId: 't',
  };
  const savePaymentStatus = vi.fn();
  const markKnown = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      OperationSuccessService,
      OutcomeLeaveService,
      PaymentWaitService,
      tmcFlightUrlsAndKeys,
      provideOverlays(overlays),
      { provide: FlightPayVariant, useClass: TmcFlightPayVariant },
      { provide: FlightOrderQueryHttpService, useValue: { getFlightOrderDetail } },
      { provide: FlightOrderNetCheckInHttpService, useValue: { getNetCheckInStatus: () => of(null) } },
      { provide: PaymentHttpService, useValue: { getPaymentResult } },
      { provide: PageDataService, useValue: { get: () => of(record) } },
      { provide: RouterService, useValue: {} },
      { provide: UnconfirmedOrdersService, useValue: { markKnown, savePaymentStatus } },
    ],
  });
  // Subscribed before the service is created, so that a refresh during its creation counts too.
  const refreshed = vi.fn();
  TestBed.inject(RefreshService).getRefresh().subscribe(refreshed);
  const success = TestBed.inject(OperationSuccessService);
  return {
    success,
    overlays,
    refreshed,
    getFlightOrderDetail,
    getPaymentResult,
    savePaymentStatus,
    markKnown,
  };
}

it('trusts the order more than a payment result that lags behind', async () => {
  const { success, overlays, refreshed, getFlightOrderDetail, savePaymentStatus } = setUp();
  // The first answer is for setup(), which must see an unpaid order to start polling. The later
  // one is for the polling, where the order is paid although the payment query still says
  // PAID_FAIL.
  getFlightOrderDetail
    .mockReturnValueOnce(of(unpaid))
    .mockReturnValue(of({ ...unpaid, paymentStatus: 'Paid' }));
  await success.setup();
  await settle();
  expect(success.outcome()).toMatchObject({ message: '支付成功', img: 'success' });
  expect(overlays.top()).toBeUndefined();
  // The status saved is the one derived from the order, not the PAID_FAIL of the query, and it is
  // saved just once.
  expect(savePaymentStatus).toHaveBeenCalledExactlyOnceWith(expect.anything(), 'PAID_SUCCESS');
  // The order lists reload when the result page opens, and again when the payment has succeeded.
  expect(refreshed).toHaveBeenCalledTimes(2);
});

it('never shows a lost result as a success', async () => {
  const { success, getPaymentResult } = setUp();
  // The stored record says success: true, which must not show through when the query fails.
  getPaymentResult.mockReturnValue(throwError(() => new Error('offline')));
  await success.setup();
  await settle();
  expect(success.outcome()).toMatchObject({ message: '系统繁忙，请稍后重试', img: 'failure' });
});

// The query keeps answering PAYING, so only the time limit can end the wait. The limit depends on
// the status in the stored record.
it.each([
  ['PAID_POLLING', 6],
  // WeChat hasn't reported a payment. The user may still be paying, so the page must wait longer.
  ['PAYING', 60],
])('stops waiting for a payment that is %s after %i s', async (status, seconds) => {
  vi.useFakeTimers();
  const { success, getPaymentResult } = setUp(status);
  getPaymentResult.mockReturnValue(of({ status: 'PAYING' }));
  // Not awaited: setup() ends only after the fake clock has moved on.
  void success.setup();
  // Checks both sides of the limit: for 6 s, the page still waits at 5.5 s and has given up at 6.5
  // s.
  await vi.advanceTimersByTimeAsync(seconds * 1000 - 500);
  expect(success.outcome().img).toBe('wait');
  await vi.advanceTimersByTimeAsync(1000);
  vi.useRealTimers();
  expect(success.outcome().img).toBe('failure');
});

it('when the time to pay for a ticket change is over, says only that, and the order lists reload', () => {
  vi.useFakeTimers();
  const { success, refreshed } = setUp();
  // Works without setup(), as the text doesn't depend on the record or the order.
  success.payTimeUp();
  vi.advanceTimersByTime(2000);
  vi.useRealTimers();
  // The order lists have also reloaded when the result page opened.
  expect(refreshed).toHaveBeenCalledTimes(2);
  // toEqual, unlike toMatchObject, also fails if tips or needsPayment were left over from an
  // earlier outcome.
  expect(success.outcome()).toEqual({ title: '订单改签', message: '改签未完成', img: 'failure' });
});

it('opens no overlay if the user leaves before the order arrives, but stores whether it is paid', async () => {
  const { success, overlays, getFlightOrderDetail, getPaymentResult, markKnown } = setUp();
  // Keeps the order request open until the test sends the order itself.
  const late = new Subject<FlightOrderDetail>();
  getFlightOrderDetail.mockReturnValue(late);
  const done = success.setup();
  await settle();
  // Destroys the service's injector, as leaving the page does, while setup() still waits for the
  // order.
  TestBed.resetTestingModule();
  late.next(unpaid);
  await done;
  expect(overlays.created).toEqual([]);
  expect(getPaymentResult).not.toHaveBeenCalled();
  expect(markKnown).toHaveBeenCalledWith('261', false);
});
