import { Observable } from 'rxjs';

let isSilent = false;

/**
 * Runs `load`, which loads data that the user hasn't asked for, for example because the page shows data of
 * yesterday. If such a request fails, the user sees nothing of it: no error popup opens, and an expired login
 * doesn't end the session. The page keeps what it shows.
 *
 * Requests count as silent if they are sent while `load` runs, or while another silent request emits its
 * response. After an `await` or a timer they don't.
 *
 * With `silent` false, `load` runs as if the user had asked for it, also within another `loadSilently`.
 */
export function loadSilently<T>(load: () => T, silent = true): T {
  const before = isSilent;
  isSilent = silent;
  try {
    return load();
  } finally {
    isSilent = before;
  }
}

/** True while `loadSilently` runs, and while a silent request emits its response or its error. */
export const isLoadingSilently = (): boolean => isSilent;

/** Emits everything within `loadSilently`, so that requests that follow a silent one are silent, too. */
export const emitSilently = <T>(source$: Observable<T>): Observable<T> =>
  new Observable(target =>
    source$.subscribe({
      next: value => loadSilently(() => target.next(value)),
      error: (error: unknown) => loadSilently(() => target.error(error)),
      complete: () => loadSilently(() => target.complete()),
    }),
  );
