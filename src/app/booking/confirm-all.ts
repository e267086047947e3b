import { Observable, concatMap, defaultIfEmpty, every, from, take } from 'rxjs';

/**
 * The questions before an order is placed, one after the other. Each asks, tells the user itself and answers; the
 * first "no" ends the attempt. Hand it to `OrderSubmitLock`, or a second tap places a second order.
 */
export const confirmAll = (...questions: readonly (() => Observable<boolean>)[]): Observable<boolean> =>
  from(questions).pipe(
    concatMap(ask => ask().pipe(take(1), defaultIfEmpty(false))),
    every(Boolean),
  );
