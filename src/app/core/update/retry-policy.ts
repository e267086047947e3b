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
  /** Maximum number of attempts, the first one included. */
  times: number;
  /** Milliseconds between a failure and the next attempt. */
  delayTime: number;
  /**
   * Milliseconds to wait for the response to a retry. If none arrives, no further retry follows. The first
   * attempt has no limit.
   */
  timeout: number;
  /**
   * The error that the caller gets if all attempts have failed. If this is empty, the caller gets the error
   * of the last attempt.
   */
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
