/*
 * Checks the timing and the final error of `retryByPolicy` with fake time. `run` subscribes to a
 * source that counts its attempts, and records values and errors in one list.
 */
import { NEVER, Observable, defer, of, throwError } from 'rxjs';
import { RetryPolicy, retryByPolicy } from './retry-policy';

describe('retry policy', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  // `defer` runs again for each retry, so `attempts` counts subscriptions.
  function run(attempt: (n: number) => Observable<unknown>, policy?: Partial<RetryPolicy>) {
    const seen: unknown[] = [];
    let attempts = 0;
    defer(() => attempt(++attempts))
      .pipe(retryByPolicy(policy))
      .subscribe({ next: value => seen.push(value), error: error => seen.push({ failed: error }) });
    return { seen, attempts: () => attempts };
  }
  const refused = () => throwError(() => 'refused');

  it('fails one delay after the last attempt', () => {
    const { seen, attempts } = run(refused);
    // Attempts run at 0, 1000 and 2000 ms; the error follows the last one by another 1000 ms.
    vi.advanceTimersByTime(2999);
    expect([attempts(), seen]).toEqual([3, []]);
    vi.advanceTimersByTime(1);
    expect([attempts(), seen]).toEqual([3, [{ failed: '重试超时' }]]);
  });

  it('fails with the last error if retryErrorTip is empty', () => {
    const { seen } = run(refused, { times: 1, retryErrorTip: '' });
    vi.advanceTimersByTime(1000);
    expect(seen).toEqual([{ failed: 'refused' }]);
  });

  it('emits as soon as one attempt succeeds', () => {
    const { seen, attempts } = run(n => (n < 2 ? refused() : of('done')));
    vi.advanceTimersByTime(10000);
    expect([attempts(), seen]).toEqual([2, ['done']]);
  });

  it('waits for a slow first attempt, but not for a slow retry', () => {
    const first = run(() => NEVER);
    const second = run(n => (n === 1 ? refused() : NEVER));
    // The second source fails at 0 ms, retries at 1000 ms and times out 20000 ms later. That error
    // ends the retries.
    vi.advanceTimersByTime(21000);
    expect(first.seen).toEqual([]);
    expect(second.seen).toEqual([{ failed: expect.objectContaining({ name: 'TimeoutError' }) }]);
  });
});
