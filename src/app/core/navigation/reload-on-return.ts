import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { debounceTime, filter, first, interval, merge, skip, startWith, switchMap } from 'rxjs';
import { AppStatusService } from '../common/app-status.service';
import { findBackHandler, isWindowOpen } from '../feedback/top-window';
import { loadSilently } from '../http/load-silently';
import { injectIsPageActive } from './page-watch';

interface ReloadOptions {
  /**
   * Loads the data again. The page must keep what it shows until newer data arrives, and if the request fails.
   * See `loadSilently` for the requests.
   */
  readonly reload: () => void;
  /**
   * When the page requested the data that it shows, in milliseconds since 1970. 0 if it has none, or if the last
   * request failed.
   */
  readonly loadedAt: () => number;
  /** True while the page must not reload, for example because an order is being paid. */
  readonly isBusy?: () => boolean;
  /** After this time, the data of the page is too old. By default, after five minutes. */
  readonly lifetimeMs?: () => number;
}

/** After this time, the data of most pages is too old. */
export const defaultLifetimeMs = 5 * 60_000;

/**
 * Loads the data of a page again if it is old, when the user returns to the app, or to this page from another
 * one. If an alert, a modal or a panel is open, the page waits until that has closed. Must be called in the
 * constructor of the page.
 */
export function reloadOnReturn({
  reload,
  loadedAt,
  isBusy = () => false,
  lifetimeMs = () => defaultLifetimeMs,
}: ReloadOptions): void {
  const isPageActive = injectIsPageActive();
  const isDue = () => isPageActive() && Date.now() - loadedAt() > lifetimeMs();
  const isCovered = () => isWindowOpen() || !!findBackHandler() || isBusy();
  const navigations$ = inject(Router).events.pipe(
    filter(event => event instanceof NavigationEnd),
    // The first navigation is the one that opens this page.
    skip(1),
  );
  merge(inject(AppStatusService).onReturn(), navigations$)
    .pipe(
      // The shells of phones report a return twice. And many pages load their data themselves when they open.
      debounceTime(500),
      switchMap(() =>
        interval(500).pipe(
          startWith(0),
          first(() => !isDue() || !isCovered()),
        ),
      ),
      filter(isDue),
      takeUntilDestroyed(),
    )
    .subscribe(() => loadSilently(reload));
}
