import { computed, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, Subject, map, merge, startWith, switchMap, timer } from 'rxjs';
import { errorStatusOf } from '@app/core/http/app-error';

/** Milliseconds after which the user may retry, even if no failure was reported. */
const patience = 10_000;

/** Being offline is the only error that the user can fix; all others show the same text. */
const statusOf = (error: unknown) => (errorStatusOf(error) === 'network' ? 'network' : 'loadFailed');

/**
 * A reference list from which a page lets the user choose. It loads after `slideTime`, when the page has slid
 * in. A list that can't be loaded never emits: its `sources` report the failure, and the user can retry.
 * Needs `inject`.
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
    /** The key of the placeholder to show in place of the list; empty if there are entries. */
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
