import { map, MonoTypeOperatorFunction, retry, throwError } from 'rxjs';

/**
 * Subscribes to the source again whenever the predicate is true for a value. Doesn't wait or give up: add the
 * delay and the limit outside.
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
