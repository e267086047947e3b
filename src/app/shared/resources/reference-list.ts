import { computed, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, Subject, map, merge, startWith, switchMap, timer } from 'rxjs';
import { errorStatusOf } from '@app/core/http/app-error';

/** Milliseconds after which the user may ask again, though no failure was heard of. */
const patience = 10_000;

/** Only who is offline can mend the network. */
const statusOf = (error: unknown) => (errorStatusOf(error) === 'network' ? 'network' : 'loadFailed');

/**
 * A reference list for a page to choose from, asked for after `slideTime`, when the page has slid in. One that cannot
 * be loaded never answers: its `sources` tell, and the user may ask again. Needs `inject`.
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
    /** What stands in place of the list. */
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
