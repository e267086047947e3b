import { Observable, defer, interval, map, startWith, takeWhile } from 'rxjs';

/**
 * Emits the remaining seconds immediately and then every second, down to 0. Calculates them from the current
 * time, since timers stop while the phone sleeps.
 */
export function secondsLeft(seconds: number): Observable<number> {
  return defer(() => {
    const end = Date.now() + seconds * 1000;
    return interval(1000).pipe(
      map(() => Math.max(0, Math.round((end - Date.now()) / 1000))),
      startWith(Math.max(0, seconds)),
      takeWhile(left => left > 0, true),
    );
  });
}
