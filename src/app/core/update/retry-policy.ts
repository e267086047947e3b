import {
  MonoTypeOperatorFunction,
  TimeoutError,
  defer,
  mergeMap,
  retry,
  throwError,
  timeout,
  timer,
} from 'rxjs';

export interface RetryPolicy {
  /** Attempts in all. */
  times: number;
  /** Milliseconds to wait after a failure. */
  delayTime: number;
  /** Milliseconds that a repeated attempt may hang before the whole gives up. */
  timeout: number;
  /** What the whole fails with; the last attempt's own failure when empty. */
  retryErrorTip: string;
}
const defaults: RetryPolicy = { times: 3, delayTime: 1000, timeout: 20000, retryErrorTip: '重试超时' };

export function retryByPolicy<T>(settings: Partial<RetryPolicy> = {}): MonoTypeOperatorFunction<T> {
  const policy = { ...defaults, ...settings };
  return source =>
    defer(() => {
      let attempts = 0;
      return defer(() => (attempts++ ? source.pipe(timeout({ first: policy.timeout })) : source)).pipe(
        retry({
          delay: (error: unknown) => {
            if (error instanceof TimeoutError) return throwError(() => error);
            const wait = timer(policy.delayTime);
            return attempts < policy.times
              ? wait
              : wait.pipe(mergeMap(() => throwError(() => policy.retryErrorTip || error)));
          },
        }),
      );
    });
}
