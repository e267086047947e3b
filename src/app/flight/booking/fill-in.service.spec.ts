/*
 * Runs the polling of `FillInService` against a scripted list of answers and checks its outcome
 * and the number of queries. `poll` fakes the HTTP service and subscribes; the test then moves the
 * fake clock. Results and errors land in the same array, so one comparison also proves that
 * nothing else was emitted.
 */
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { FillInService } from './fill-in.service';
import { FlightBookingHttpService } from './flight-booking-http.service';

const lost = new AppError(ErrorType.http, 900, '网络异常');
const refused = new AppError(ErrorType.business, 2, '订单不存在');
const soldOut = new AppError(ErrorType.system, 80, '舱位已售完');

function poll(answers: (number | string | undefined | null | AppError)[]) {
  // Must come before the subscription, which reads `Date.now()` and starts the timers of `repeat`.
  vi.useFakeTimers();
  const queryBookingResult = vi.fn(() => {
    // The last answer is never removed, so `[1]` stands for seats that stay "Booking" for good.
    const answer = answers.length > 1 ? answers.shift()! : answers[0];
    return answer instanceof AppError
      ? throwError(() => answer)
      : of(answer === null ? null : { status: answer });
  });
  TestBed.configureTestingModule({
    providers: [{ provide: FlightBookingHttpService, useValue: { queryBookingResult } }],
  });
  const outcome: unknown[] = [];
  TestBed.inject(FillInService)
    .pollingQueryBookingResult('77')
    .subscribe({ next: result => outcome.push(result), error: error => outcome.push(error) });
  return { outcome, queryBookingResult };
}
afterEach(() => vi.useRealTimers());

// The first query runs at 0 s and the next ones a second apart. The query at 60 s is the first to
// reach `longestWaitMs`, which makes 61.
it.each([
  [[0], { status: 0, orderId: '77' }, 1],
  // A missing status means 0, because many servers leave out 0.
  [[1, undefined], { status: 0, orderId: '77' }, 2],
  // A response without any data (null) is no result yet.
  [[null, null, 0], { status: 0, orderId: '77' }, 3],
  [[null], { status: 1, orderId: '77' }, 61],
  [['1', '0'], { status: 0, orderId: '77' }, 2],
  [[1, 1, 2], { status: 2, orderId: '77' }, 3],
  [[1, lost, lost, 1, 0], { status: 0, orderId: '77' }, 5],
  [[lost], { status: 1, orderId: '77' }, 61],
  [[1, refused], refused, 2],
  [[1, soldOut], soldOut, 2],
  // Seats that stay "Booking" must not hold the user for longer than a minute.
  [[1], { status: 1, orderId: '77' }, 61],
  [[1, 1, lost, 1], { status: 1, orderId: '77' }, 61],
])('the responses %j give the result %o after %i queries', (answers, result, queries) => {
  const { outcome, queryBookingResult } = poll(answers);
  // Twice the longest wait, so a query after the 61st would be counted too.
  vi.advanceTimersByTime(120_000);
  expect(outcome).toEqual([result]);
  expect(queryBookingResult).toHaveBeenCalledTimes(queries);
});
