import { Observable, ReplaySubject, defer, share, timer } from 'rxjs';

/** For what several screens ask at the same moment: one request and its answer serve everybody within a second. */
export const shareBriefly = <T>(ask: () => Observable<T>): Observable<T> =>
  defer(ask).pipe(
    share({
      connector: () => new ReplaySubject(1),
      resetOnComplete: () => timer(1000),
      // Who needs only the first answer leaves before the request has ended.
      resetOnRefCountZero: () => timer(1000),
    }),
  );
