import { Observable, concatMap, defaultIfEmpty, every, from, take } from 'rxjs';

/**
 * Runs the checks before an order is sent, one after the other; the first that emits false ends the attempt.
 * Each check shows its own messages. Hand the result to `OrderSubmitLock`: it ignores a second tap.
 */
export const confirmAll = (...questions: readonly (() => Observable<boolean>)[]): Observable<boolean> =>
  from(questions).pipe(
    concatMap(ask => ask().pipe(take(1), defaultIfEmpty(false))),
    every(Boolean),
  );
