import { map, MonoTypeOperatorFunction, retry, throwError } from 'rxjs';

/**
 * An RxJS operator that repeats a request until its answer is final. If the predicate is true for a value, it
 * subscribes to the source again, immediately and without limit: the caller must add a delay and a timeout.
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
