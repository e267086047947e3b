import { computed, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, Subject, map, merge, startWith, switchMap, timer } from 'rxjs';
import { errorStatusOf } from '@app/core/http/app-error';

/** After this many milliseconds without a result, the page offers a retry. */
const patience = 10_000;

/**
 * Returns the key of the message for an error. Only a missing network has its own message, since users can
 * fix no other cause.
 */
const statusOf = (error: unknown) => (errorStatusOf(error) === 'network' ? 'network' : 'loadFailed');

/**
 * Loads a reference list, such as train stations, for a page on which the user selects an entry. `load` emits
 * the list, and the services in `sources` emit the error if loading fails. Loading starts after `slideTime`
 * milliseconds, when the page has slid in. Must be called in an injection context.
 */
export function injectReferenceList<Records extends readonly unknown[]>(
  sources: readonly { loadFailed$: Observable<unknown> }[],
  load: () => Observable<Records>,
  slideTime = 0,
) {
  const answer = signal<Records | ReturnType<typeof statusOf> | undefined>(undefined);
  const loadStarts = new Subject<number>();
  const trouble$ = merge(
    timer(patience).pipe(map(() => 'network' as const)),
    ...sources.map(({ loadFailed$ }) => loadFailed$.pipe(map(statusOf))),
  );
  loadStarts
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
      loadStarts.next(0);
    },
  };
}
