import { computed, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, Subject, map, merge, startWith, switchMap, timer } from 'rxjs';
import { errorStatusOf } from '@app/core/http/app-error';

/** After this many milliseconds without a result, the page offers a retry. */
const patience = 10_000;

/** Users can fix only a missing network connection. All other errors get the same message. */
const statusOf = (error: unknown) => (errorStatusOf(error) === 'network' ? 'network' : 'loadFailed');

/**
 * Loads a reference list, such as train stations, from which the user selects an entry. Starts after
 * `slideTime` milliseconds, when the page transition has ended. If loading fails, `load` emits nothing,
 * and one of the `sources` emits the error. Must be called in an injection context.
 */
export function injectReferenceList<Records extends readonly unknown[]>(
  sources: readonly { loadFailed$: Observable<unknown> }[],
  load: () => Observable<Records>,
  slideTime = 0,
) {
  const answer = signal<Records | ReturnType<typeof statusOf> | undefined>(undefined);
  const asks = new Subject<number>();
  const trouble$ = merge(
    timer(patience).pipe(map(() => 'network' as const)),
    ...sources.map(({ loadFailed$ }) => loadFailed$.pipe(map(statusOf))),
  );
  asks
    .pipe(
      startWith(slideTime),
      switchMap(wait => timer(wait)),
      switchMap(() => merge(load(), trouble$)),
      takeUntilDestroyed(),
    )
    .subscribe(next =>
      answer.update(known => (typeof next === 'string' && typeof known === 'object' ? known : next)),
    );
  return {
    records: computed(() => {
      const known = answer();
      return typeof known === 'string' ? undefined : known;
    }),
    /** The key of the message to show instead of the list. Empty if the list has entries. */
    status: computed(() => {
      const known = answer();
      if (typeof known === 'string') return known;
      return known ? (known.length ? '' : 'searchNotFound') : 'loading';
    }),
    retry(): void {
      answer.set(undefined);
      asks.next(0);
    },
  };
}
