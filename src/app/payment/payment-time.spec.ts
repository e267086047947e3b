/*
 * Tests the two parts of payment that depend on time: the seconds left to pay an order, and the
 * wait for a payment's result. Fakes replace the HTTP services, so each table row fully determines
 * the server's time and responses. The second table runs on fake timers and checks both the final
 * status and the number of requests.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, of, throwError } from 'rxjs';
import { CommonHttpService } from '@app/core/common/common-http.service';
import type { PaymentResultStatus } from '@app/core/constants';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { StorageService } from '@app/core/session/storage.service';
import { OrderHttpService } from '@app/mine/order-http.service';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { OrderTimerService } from './order-timer.service';
import { PaymentWaitService } from './outcome/payment-wait.service';
import { PaymentHttpService } from './payment-http.service';

const now = Date.parse('2026-03-01T10:00:00Z');
/**
 * Builds a deadline relative to `now`; negative seconds give one that has already passed.
 */
const deadline = (seconds: number) => ({
  hasDeadline: true,
  paymentDeadline: new Date(now + seconds * 1000).toISOString(),
});

// 90.6 s are rounded down to 90, and a deadline 5 s ago gives 0 instead of a negative number. An
// order without a deadline gives Infinity. If the server's time or the deadline response is
// missing, the result is 0.
it.each([
  [90, now, deadline(90.6)],
  [0, now, deadline(-5)],
  [Infinity, now, { hasDeadline: false }],
  [0, undefined, deadline(90)],
  [0, now, undefined],
])('%s seconds are left to pay', (expected, time, answer) => {
  TestBed.configureTestingModule({
    providers: [
      { provide: CommonHttpService, useValue: { getServerDateTime: () => of(time) } },
      { provide: OrderHttpService, useValue: { getOrderPaymentDeadline: () => of(answer) } },
    ],
  });
  // `of` emits synchronously, so `left` is already set when the check below runs. If nothing were
  // emitted, it would stay undefined and fail every row.
  let left: number | undefined;
  TestBed.inject(OrderTimerService)
    .getPaymentRestTime({ bigOrderId: '8', orderId: '2', bizType: 'Flight' })
    .subscribe(seconds => (left = seconds));
  expect(left).toBe(expected);
});

/**
 * The rows treat these differently: after `lost` and `refused` the app asks again, while `expired`
 * ends the wait after a single request.
 */
const failures = {
  lost: new Error('offline'),
  refused: new AppError(ErrorType.business, 1, '未知交易'),
  expired: new AppError(ErrorType.auth, 1120, '登录已过期'),
};
type Answer = PaymentResultStatus | keyof typeof failures | '' | undefined;
it.each<[expected: PaymentResultStatus, questions: number, answers: Answer[], order?: string]>([
  // Each row: the result that the user sees, how often the app requests the payment's status, the gateway's
  // responses, and the payment status of the order. A paid order ("Paid" or "PreBilled") always counts as a
  // success, even if the responses were lost or say "PAID_FAIL".
  ['PAID_SUCCESS', 3, ['lost', 'lost', 'lost'], 'Paid'],
  ['PAID_SUCCESS', 1, ['PAID_FAIL'], 'PreBilled'],
  ['PAID_FAIL', 1, ['PAID_FAIL'], 'offline'],
  ['PAID_SUCCESS', 2, ['PAYING', 'PAID_SUCCESS']],
  ['PAID_SUCCESS', 3, ['PAYING', 'PAID_POLLING', 'PAID_SUCCESS']],
  ['BUSY', 3, ['PAYING', 'PAYING', 'PAYING', 'PAID_SUCCESS']],
  ['PAID_SUCCESS', 2, ['lost', 'PAID_SUCCESS']],
  ['PAID_SUCCESS', 3, [undefined, '', 'PAID_SUCCESS']],
  ['BUSY', 3, [undefined, undefined, undefined]],
  ['PAID_SUCCESS', 3, ['refused', 'refused', 'PAID_SUCCESS']],
  ['BUSY', 3, ['refused', 'refused', 'refused']],
  ['BUSY', 1, ['expired', 'PAID_SUCCESS']],
  ['CLOSED', 1, ['CLOSED']],
])(
  'a payment ends as "%s" after %i requests: responses %j, order %s',
  async (expected, questions, answers, paymentStatus) => {
    vi.useFakeTimers();
    const getPaymentResult = vi.fn((): Observable<unknown> => {
      // The mock records a call before it runs this function, so the length is 1 during the first
      // request, which gets the response at index 0.
      const answer = answers[getPaymentResult.mock.calls.length - 1];
      const failure = failures[answer as keyof typeof failures];
      return failure ? throwError(() => failure) : of({ status: answer });
    });
    TestBed.configureTestingModule({
      providers: [
        PaymentWaitService,
        provideOverlays(new FakeOverlays()),
        { provide: PaymentHttpService, useValue: { getPaymentResult } },
        { provide: StorageService, useValue: {} },
      ],
    });
    // The order has its own source, independent of the polling. If it fails, the gateway's
    // PAID_FAIL stands; if it has no status, the responses alone decide.
    const order$ =
      paymentStatus === 'offline' ? throwError(() => new Error('offline')) : of({ paymentStatus });
    // An interval of 3 s within a limit of 6 s allows three requests, at 0, 3 and 6 s. That is why
    // a success in fourth place still ends as BUSY.
    const result = TestBed.inject(PaymentWaitService).wait({
      orderId: '2',
      bizType: 'Flight',
      transactionId: 't',
      pollIntervalMs: 3000,
      limitMs: 6000,
      order$,
      endsLater: vi.fn(),
    });
    // The clock must move before the result is awaited: under fake timers, the wait would
    // otherwise never end. The async variant also lets promises settle between timers, and 20 s is
    // well past the limit.
    await vi.advanceTimersByTimeAsync(20_000);
    // Restored before the checks, so that a failing row doesn't leave fake timers to the next one.
    vi.useRealTimers();
    expect((await result)?.status).toBe(expected);
    expect(getPaymentResult).toHaveBeenCalledTimes(questions);
  },
);
