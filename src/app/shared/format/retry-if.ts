import { map, MonoTypeOperatorFunction, retry, throwError } from 'rxjs';

/**
 * Subscribes to the source again after each value for which the predicate is true, without limit or pause:
 * the caller adds the delay and the end.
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
