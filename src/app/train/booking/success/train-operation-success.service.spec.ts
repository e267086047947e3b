/*
 * Tests which title, message and picture the result service shows for a link, a series of payment
 * results and an order. `setUp` replaces the HTTP, storage and navigation services but keeps the
 * real `PaymentWaitService`, so polling runs on timers. Tests that step through time must
 * therefore switch to fake timers before they call `setUp`, because injecting the service starts
 * its work.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { of } from 'rxjs';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { PaymentHttpService } from '@app/payment/payment-http.service';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { TrainOrderQueryHttpService } from '../../train-order-query-http.service';
import { TrainPagesService } from '../../orders/train-pages.service';
import { TrainOperationSuccessService } from './train-operation-success.service';

/**
 * The defaults describe an unpaid order with a ticket, on a page opened by the app, with no stored
 * transaction id.
 */
function setUp(
  params: object,
  results: string[] = [],
  paymentStatus = 'UnPaid',
  stored?: string,
  isOpenedByApp = true,
  status = 'TicketSuccess',
) {
  const overlays = new FakeOverlays();
  // Each poll takes the next status out of the caller's array. Once it is empty the payment stays
  // at PAYING, and a test may push further results later.
  const getPaymentResult = vi.fn((_: object) => of({ status: results.shift() ?? 'PAYING' }));
  const savePaymentStatus = vi.fn();
  const storage = { sessionChange$: of(), getPaymentTransactionId: () => of(stored) };
  TestBed.configureTestingModule({
    providers: [
      PaymentWaitService,
      TrainOperationSuccessService,
      provideOverlays(overlays),
      { provide: ActivatedRoute, useValue: { snapshot: { queryParams: { orderId: '7', ...params } } } },
      { provide: OutcomeLeaveService, useValue: { isOpenedByApp } },
      { provide: PaymentHttpService, useValue: { getPaymentResult } },
      { provide: StorageService, useValue: storage },
      { provide: RouterService, useValue: {} },
      { provide: TrainPagesService, useValue: {} },
      { provide: OrderCentreService, useValue: { url$: of('/orders') } },
      { provide: UnconfirmedOrdersService, useValue: { savePaymentStatus } },
      {
        provide: TrainOrderQueryHttpService,
        useValue: {
          getTrainOrderWithDesensitization: () => of({ status, paymentStatus }),
        },
      },
    ],
  });
  const result = TestBed.inject(TrainOperationSuccessService);
  // A function, so that each call reads the current values of the signals.
  const shownResult = () => [result.title(), result.outcome().message, result.outcome().img];
  return { overlays, getPaymentResult, shownResult, savePaymentStatus };
}

afterEach(() => void vi.useRealTimers());

// Each row holds the operation and status of the link, then the expected title, message and
// picture.
it.each([
  ['支付', 'PAID_SUCCESS', '支付完成', '支付成功', 'success'],
  ['支付', 'PAID_FAIL', '支付失败', '支付失败', 'failure'],
  ['改签', 'CHANGE_SUCCESS', '改签完成', '改签申请提交成功', 'success'],
  ['退票', 'RETURN_SUCCESS', '退票完成', '退票申请提交成功', 'success'],
  ['支付', 'ERROR', '支付失败', '', 'failure'],
  // A forged link must not put its own text on the page.
  ['支付', 'constructor', '订单结果', '请查看订单确认结果', 'wait'],
  ['恭喜中奖', 'PAID_SUCCESS', '订单结果', '请查看订单确认结果', 'wait'],
])('the result page of %s with the status %s', async (operation, status, ...expected) => {
  // The order counts as paid only in the rows that expect the success picture, so link and order
  // agree there.
  const { shownResult } = setUp({ operation, status }, [], expected[2] === 'success' ? 'Paid' : 'UnPaid');
  await vi.waitFor(() => expect(shownResult()).toEqual(expected));
});

it.each(['PAID_SUCCESS', 'CHANGE_SUCCESS', 'RETURN_SUCCESS'])(
  'a link with the status %s does not show a success',
  async status => {
    vi.useFakeTimers();
    // The page was not opened by the app and the order is unpaid, so nothing but the link speaks
    // for a success.
    const { shownResult } = setUp({ operation: '支付', status }, [], 'UnPaid', undefined, false);
    expect(shownResult()[2]).toBe('wait');
    // Time passes so that a success appearing only after some polls would be caught too.
    await vi.advanceTimersByTimeAsync(15_000);
    expect(shownResult()).toEqual(['订单结果', '请查看订单确认结果', 'wait']);
  },
);

it.each(['Occupied', 'Cancelled'])(
  'a failed payment of an order with the status %s stays a failure, whatever its payment status',
  async status => {
    const params = { operation: '支付', status: 'PAID_FAIL' };
    const { shownResult } = setUp(params, [], 'Billed', undefined, true, status);
    await vi.waitFor(() => expect(shownResult()).toEqual(['支付失败', '支付失败', 'failure']));
  },
);

const polling = { operation: '支付', status: 'PAID_POLLING' };

// Neither status is final, but `trainOutcome` leaves the title without 完成 only for PAYING.
it.each([
  ['PAID_POLLING', '支付完成', '已支付，确认结果中'],
  // If WeChat returned no result for the payment, the title must not say that it is complete.
  ['PAYING', '支付', '确认结果中'],
])('a payment with the status %s is polled by its stored transaction id', async (status, title, message) => {
  vi.useFakeTimers();
  const { shownResult, getPaymentResult, overlays } = setUp(
    { ...polling, status },
    ['PAYING', 'PAYING', 'PAID_FAIL'],
    'UnPaid',
    't',
  );
  // Polls are 1000 ms apart, so at 1500 ms the two PAYING answers are used up and the third is
  // still to come. The loading overlay shows the same message as the page.
  await vi.advanceTimersByTimeAsync(1500);
  expect([...shownResult(), overlays.top('loading')?.options['message']]).toEqual([
    title,
    message,
    'wait',
    message,
  ]);
  // At 2500 ms the third answer, PAID_FAIL, has ended the polling and closed the overlay.
  await vi.advanceTimersByTimeAsync(1000);
  expect([...shownResult(), overlays.top('loading')]).toEqual(['支付失败', '支付失败', 'failure', undefined]);
  // The link has no transaction id here, so "t" can only come from the storage.
  expect(getPaymentResult.mock.lastCall![0]).toMatchObject({ transactionId: 't', orderId: '7' });
});

// Every poll answers PAYING, so the payment status of the order decides in the end. For the unpaid
// order the title stays 支付 despite the failure picture, because BUSY counts as open.
it.each([
  ['Paid', ['支付完成', '支付成功', 'success']],
  ['UnPaid', ['支付', '系统繁忙，请稍后重试', 'failure']],
])('without a payment result the page shows whether the order is %s', async (paymentStatus, expected) => {
  vi.useFakeTimers();
  const { shownResult, overlays, savePaymentStatus } = setUp(
    { ...polling, transactionId: 't' },
    [],
    paymentStatus,
  );
  await vi.advanceTimersByTimeAsync(61_000);
  expect(shownResult()).toEqual(expected);
  const status = paymentStatus === 'Paid' ? 'PAID_SUCCESS' : 'BUSY';
  // Compares the whole list of calls, so a repeated or additional save fails the test as well.
  expect(savePaymentStatus.mock.calls).toEqual([
    ['7', 'PAID_POLLING'],
    ['7', status],
  ]);
  expect(!!overlays.top('alert')).toBe(paymentStatus === 'UnPaid');
});

it('a payment without a result is polled again whenever the user returns to the app', async () => {
  vi.useFakeTimers();
  // Kept in a variable because the stub reads this same array, which lets the test add a result
  // after polling has begun.
  const results: string[] = [];
  const { shownResult, overlays } = setUp({ ...polling, status: 'PAYING', transactionId: 't' }, results);
  // Lets the first round of polling run out before the user returns.
  await vi.advanceTimersByTimeAsync(61_000);
  const returnToPage = async () => {
    document.dispatchEvent(new Event('visibilitychange'));
    await vi.advanceTimersByTimeAsync(10_000);
  };
  // The first return finds no result either and ends as busy again, which shows that a later
  // return still starts a new round.
  await returnToPage();
  expect(shownResult()).toEqual(['支付', '系统繁忙，请稍后重试', 'failure']);
  results.push('PAID_SUCCESS');
  await returnToPage();
  expect([...shownResult(), overlays.top()]).toEqual(['支付完成', '支付成功', 'success', undefined]);
});

// Neither the link nor the storage has a transaction id, so there is no payment to ask for.
it('a payment on another device is checked by the order alone', async () => {
  const { shownResult, getPaymentResult } = setUp(polling, [], 'PreBilled');
  await vi.waitFor(() => expect(shownResult()[2]).toBe('success'));
  expect(getPaymentResult).not.toHaveBeenCalled();
});
