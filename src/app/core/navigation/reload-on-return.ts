import { ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, first, fromEvent, interval, merge, startWith, switchMap, tap } from 'rxjs';
import { AppStatusService } from '../common/app-status.service';
import { findBackHandler, isWindowOpen } from '../feedback/top-window';
import { injectIsPageActive } from './page-watch';

/** After this many minutes outside the app, the user expects new data. */
export const longAbsence = 5;

interface ReloadOptions {
  /** Loads the data again. */
  readonly reload: () => void;
  /** When the page last requested its data, in milliseconds since 1970. `reload` must update it. */
  readonly requestedAt: () => number;
  /** How long the user must have been outside the app. */
  readonly minutes?: number;
  /** Called when the user returns to the app. If it returns false, the page keeps its data. */
  readonly isOutdated?: () => boolean;
  /** True while the page must not reload, for example because an order is being paid. */
  readonly isBusy?: () => boolean;
}

/**
 * Loads the data of a page again when the user returns to the app after a long time. If another page covers
 * this one, it loads when it is shown again, unless it has done so by itself. If an alert, a modal or a panel
 * is open, it loads when that has closed. Must be called in the constructor of the page.
 */
export function reloadOnReturn({
  reload,
  requestedAt,
  minutes = longAbsence,
  isOutdated = () => true,
  isBusy = () => false,
}: ReloadOptions): void {
  const isPageActive = injectIsPageActive();
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let returnedAt = 0;
  const isDue = () => isPageActive() && requestedAt() < returnedAt;
  const isCovered = () => isWindowOpen() || !!findBackHandler() || isBusy();
  const returns$ = inject(AppStatusService)
    .onReturnAfter(minutes)
    .pipe(
      filter(isOutdated),
      tap(() => (returnedAt = Date.now())),
    );
  merge(returns$, fromEvent(page, 'ionViewDidEnter'))
    .pipe(
      filter(isDue),
      switchMap(() =>
        interval(500).pipe(
          startWith(0),
          first(() => !isDue() || !isCovered()),
        ),
      ),
      filter(isDue),
      takeUntilDestroyed(),
    )
    .subscribe(reload);
}
