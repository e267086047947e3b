import { computed, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, Subject, map, merge, startWith, switchMap, timer } from 'rxjs';
import type { AirportRecord } from '@app/shared/resources/records';

/** Milliseconds after which the user may ask again. */
const patience = 10_000;

/**
 * The airports of a list, asked for after `slideTime`, when the page has slid
 * in. A reference list that cannot be loaded never answers. Needs `inject`.
 */
export function injectAirportList(load: () => Observable<AirportRecord[]>, slideTime: number) {
  const answer = signal<readonly AirportRecord[] | 'late' | undefined>(undefined);
  const asks = new Subject<number>();
  const late$ = timer(patience).pipe(map(() => 'late' as const));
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
