import { map, MonoTypeOperatorFunction, retry, throwError } from 'rxjs';

/**
 * Subscribes to the source again whenever the predicate is true for a value. It retries immediately and
 * without limit, so the caller must add a delay and a timeout.
 */
export function retryIf<Value>(predicate: (value: Value) => boolean): MonoTypeOperatorFunction<Value> {
  const again = new Error('The source starts again');
  return source =>
    source.pipe(
      map(value => {
        if (predicate(value)) {
          throw again;
        }
        return value;
      }),
      retry({ delay: error => (error === again ? [true] : throwError(() => error)) }),
    );
}
