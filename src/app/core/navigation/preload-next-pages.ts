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

/** Marks a page that most users open next: its code loads while they are still on the page before. */
export const preloadNext: Data = { preloadNext: true };

/** Like `preloadNext`, but only while the URL contains one of `segments`, such as "flight". */
export const preloadFrom = (...segments: string[]): Data => ({ preloadNext: segments });

/** Whether the user has asked the browser to use less mobile data. Only some browsers report it. */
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
      : // An empty path is the first page of lazy routes. It loads with them, so that the tap needn't wait.
        mark || path === '';
    if (!isNext || savesData()) return EMPTY;
    // Let the current page load its own data and pictures first.
    return timer(Math.max(0, this.arrivedAt + rest - Date.now())).pipe(
      takeUntil(this.router.events.pipe(filter(event => event instanceof NavigationStart))),
      // Many browsers remember a failed import until the app reloads, so don't try without a connection.
      switchMap(() => (navigator.onLine ? load().pipe(catchError(() => EMPTY)) : EMPTY)),
    );
  }
}
