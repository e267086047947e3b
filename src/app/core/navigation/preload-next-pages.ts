import { Injectable, inject } from '@angular/core';
import {
  type Data,
  NavigationEnd,
  NavigationStart,
  type PreloadingStrategy,
  type Route,
  Router,
} from '@angular/router';
import { EMPTY, type Observable, catchError, filter, switchMap, takeUntil, timer } from 'rxjs';
import { segmentsOf } from './paths';

/** Marks a page that most users open next: its code comes while they still look at the page before. */
export const preloadNext: Data = { preloadNext: true };

/** The same, but only once the address holds one of the segments: nobody loads the cabins of a flight from the home. */
export const preloadFrom = (...segments: string[]): Data => ({ preloadNext: segments });

/** What a browser tells of the line, where it tells anything. */
const savesData = (): boolean =>
  !!(navigator as { connection?: { saveData?: boolean } }).connection?.saveData;

const rest = 1000;

@Injectable({ providedIn: 'root' })
export class PreloadNextPages implements PreloadingStrategy {
  private readonly router = inject(Router);
  private arrivedAt = 0;

  constructor() {
    this.router.events
      .pipe(filter(event => event instanceof NavigationEnd))
      .subscribe(() => (this.arrivedAt = Date.now()));
  }

  preload({ path, data }: Route, load: () => Observable<unknown>): Observable<unknown> {
    const mark: true | string[] | undefined = data?.['preloadNext'];
    const isNext = Array.isArray(mark)
      ? segmentsOf(this.router.url).some(segment => mark.includes(segment))
      : // Routes without their first page would spare the tap nothing.
        mark || path === '';
    if (!isNext || savesData()) return EMPTY;
    // The page in view comes first, with its own requests and pictures.
    return timer(Math.max(0, this.arrivedAt + rest - Date.now())).pipe(
      takeUntil(this.router.events.pipe(filter(event => event instanceof NavigationStart))),
      // What does not arrive is asked for again when its page opens, but many browsers remember the failure.
      switchMap(() => (navigator.onLine ? load().pipe(catchError(() => EMPTY)) : EMPTY)),
    );
  }
}
