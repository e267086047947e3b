/*
 * Checks when `PollingService` sends requests, what it emits and how it ends, with fake timers.
 * `answers` makes requests that respond with their own number, and `listen` records values, errors
 * and the end in `seen`.
 */
import { Observable, defer, delay, of } from 'rxjs';
import { AppError, ErrorCode } from '../http/app-error';
import { PollingService } from './polling.service';

describe('polling', () => {
  let polling: PollingService;
  let requests: number;
  let seen: unknown[];

  beforeEach(() => {
    vi.useFakeTimers();
    polling = new PollingService();
    requests = 0;
    seen = [];
  });
  afterEach(() => vi.useRealTimers());

  const answers =
    (latency = 0) =>
    (): Observable<number> =>
      defer(() => {
        requests++;
        return latency ? of(requests).pipe(delay(latency)) : of(requests);
      });
  const listen = (stream: Observable<number>) =>
    stream.subscribe({
      next: value => seen.push(value),
      error: error => seen.push(error),
      complete: () => seen.push('end'),
    });

  it('ends with the final response and emits only that one', () => {
    // The response 1 at 0 ms is dropped as not final; 2 arrives at 3000 ms and stops the timer.
    listen(polling.active(answers(), answer => answer === 2, 60_000, 3000));
    vi.advanceTimersByTime(60_000);
    expect([requests, seen]).toEqual([2, [2, 'end']]);
  });

  it('fails after the time limit instead of emitting a late response', () => {
    const isDone = vi.fn(() => false);
    listen(polling.active(answers(), isDone, 60_000, 3000));
    vi.advanceTimersByTime(120_000);
    // Tick 20 comes at 20 * 3000 = 60,000 ms. Its request is still sent, but the limit is checked
    // before `isDone`.
    expect([requests, isDone.mock.calls.length]).toEqual([21, 20]);
    expect(seen).toEqual([expect.any(AppError)]);
    expect(seen[0]).toMatchObject({ code: ErrorCode.timeout, message: '超时请重试' });
  });

  it('sends no request while the last one is running', () => {
    listen(polling.active(answers(5000), () => false));
    // The tick at 4000 ms is skipped, as the first request runs until 5000 ms. The next comes at
    // 8000 ms.
    vi.advanceTimersByTime(7999);
    expect(requests).toBe(1);
    vi.advanceTimersByTime(1);
    expect(requests).toBe(2);
  });

  it('deactive ends the polling, but the running request still emits its response', () => {
    listen(polling.active(answers(100), undefined, 60_000, 1000, false));
    // The second request starts at 1000 ms and responds at 1100 ms, after `deactive`.
    vi.advanceTimersByTime(1050);
    polling.deactive();
    vi.advanceTimersByTime(10_000);
    expect(seen).toEqual([1, 2, 'end']);
  });
});
