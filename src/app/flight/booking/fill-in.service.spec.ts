import { TestBed } from '@angular/core/testing';
import { type Observable, of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/http/app-error';
import type { FlightBookingRequest } from '../shared/booking-records';
import { FillInService } from './fill-in.service';
import { FlightBookingHttpService } from './flight-booking-http.service';

const lost = new AppError(ErrorType.http, 900, '网络异常');
const refused = new AppError(ErrorType.business, 2, '订单不存在');

function place(answers: (number | AppError)[], order$: Observable<string> = of('77')) {
  vi.useFakeTimers();
  const placeOrder = vi.fn(() => order$);
  const ifRefused = vi.fn(async () => undefined);
  const queryBookingResult = vi.fn(() => {
    const answer = answers.length > 1 ? answers.shift()! : answers[0];
    return answer instanceof AppError ? throwError(() => answer) : of({ status: answer });
  });
  const http = { placeOrder, queryBookingResult };
  TestBed.configureTestingModule({ providers: [{ provide: FlightBookingHttpService, useValue: http }] });
  const outcome: unknown[] = [];
  TestBed.inject(FillInService)
    .placeOrder({} as FlightBookingRequest, ifRefused)
    .subscribe({ next: result => outcome.push(result), error: error => outcome.push(error) });
  return { outcome, placeOrder, queryBookingResult, ifRefused };
}
afterEach(() => vi.useRealTimers());

it.each([
  [[0], { status: 0, orderId: '77' }, 1],
  [[1, 1, 2], { status: 2, orderId: '77' }, 3],
  [[1, lost, lost, 1, 0], { status: 0, orderId: '77' }, 5],
  [[lost], { status: 1, orderId: '77' }, 61],
  [[1, refused], refused, 2],
])('the responses %j give the result %o after %i queries', (answers, result, queries) => {
  const { outcome, placeOrder, queryBookingResult } = place(answers);
  vi.advanceTimersByTime(120_000);
  expect(outcome).toEqual([result]);
  expect(queryBookingResult).toHaveBeenCalledTimes(queries);
  expect(placeOrder).toHaveBeenCalledTimes(1);
});

it('keeps polling while the gateway is still booking the seats', () => {
  const { outcome } = place([1]);
  vi.advanceTimersByTime(600_000);
  expect(outcome).toEqual([]);
});

it.each<[string, number, Observable<string>?]>([
  ['the gateway refuses the order', 1, throwError(() => refused)],
  ['the response to the order is lost', 0, throwError(() => lost)],
  ['the order is placed and only the query of its result is refused', 0],
])('when %s, `ifRefused` runs %i times', (_case, count, order$) => {
  expect(place([refused], order$).ifRefused).toHaveBeenCalledTimes(count);
});
