import { computed, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, Subject, map, merge, startWith, switchMap, timer } from 'rxjs';

/** Milliseconds after which the user may ask again, though no failure was heard of. */
const patience = 10_000;

/**
 * A reference list for a page to choose from, asked for after `slideTime`, when the page has slid in. One that cannot
 * be loaded never answers: its `sources` tell, and the user may ask again. Needs `inject`.
 */
export function injectReferenceList<Records extends readonly unknown[]>(
  sources: readonly { loadFailed$: Observable<void> }[],
  load: () => Observable<Records>,
  slideTime = 0,
) {
  const answer = signal<Records | 'late' | undefined>(undefined);
  const asks = new Subject<number>();
  const late$ = merge(timer(patience), ...sources.map(({ loadFailed$ }) => loadFailed$)).pipe(
    map(() => 'late' as const),
  );
  asks
    .pipe(
      startWith(slideTime),
      switchMap(wait => timer(wait)),
      switchMap(() => merge(load(), late$)),
      takeUntilDestroyed(),
    )
    .subscribe(next => answer.update(known => (next === 'late' ? (known ?? next) : next)));
  return {
    records: computed(() => {
      const known = answer();
      return known === 'late' ? undefined : known;
    }),
    /** What stands in place of the list. */
    status: computed(() => {
      const known = answer();
      if (known === 'late') return 'network';
      return known ? (known.length ? '' : 'searchNotFound') : 'loading';
    }),
    retry(): void {
      answer.set(undefined);
      asks.next(0);
    },
  };
}
