import { Observable, ReplaySubject, defer, share, timer } from 'rxjs';

/** Shares one request and its response for a second between screens that need it at the same time. */
export const shareBriefly = <T>(load: () => Observable<T>): Observable<T> =>
  defer(load).pipe(
    share({
      connector: () => new ReplaySubject(1),
      resetOnComplete: () => timer(1000),
      // A caller that takes only the first value unsubscribes before the request has completed. Without this
      // timer, the next screen would send the request again.
      resetOnRefCountZero: () => timer(1000),
    }),
  );
