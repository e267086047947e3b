import { type Signal, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EventType, Router } from '@angular/router';
import { filter, map, switchMap, timer } from 'rxjs';

/**
 * For each event of the router: whether the loading indicator shows or hides after it, and after how many
 * milliseconds. It hides while guards run, because they show an indicator of their own.
 */
const signs: Partial<Record<EventType, [after: number, isShown: boolean]>> = {
  [EventType.NavigationStart]: [400, true],
  [EventType.GuardsCheckStart]: [100, false],
  [EventType.GuardsCheckEnd]: [400, true],
  [EventType.NavigationEnd]: [0, false],
  [EventType.NavigationCancel]: [0, false],
  [EventType.NavigationError]: [0, false],
  [EventType.NavigationSkipped]: [0, false],
};

/**
 * True while the user waits for the next page to load. Stays false for the first page, which has the splash
 * screen.
 */
export function injectIsPageLoading(): Signal<boolean> {
  const router = inject(Router);
  const isLoading$ = router.events.pipe(
    filter(() => router.navigated),
    map(({ type }) => signs[type]),
    filter(sign => !!sign),
    switchMap(([after, isShown]) => timer(after).pipe(map(() => isShown))),
  );
  return toSignal(isLoading$, { initialValue: false });
}
