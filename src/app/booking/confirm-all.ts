import { Observable, concatMap, defaultIfEmpty, every, from, take } from 'rxjs';

/**
 * Runs the checks that precede an order, one after the other, and emits true if all have passed. A check that
 * emits false has shown its own message; the remaining ones are skipped.
 *
 * Run it in `OrderSubmitLock`, which ignores further taps on the submit button while the checks run.
 */
export const confirmAll = (...checks: readonly (() => Observable<boolean>)[]): Observable<boolean> =>
  from(checks).pipe(
    concatMap(check => check().pipe(take(1), defaultIfEmpty(false))),
    every(Boolean),
  );
