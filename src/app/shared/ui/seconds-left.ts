import { Observable, defer, interval, map, startWith, takeWhile } from 'rxjs';

/** Emits the seconds left, now and after each second, down to 0. Uses the clock: the phone may have slept. */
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
