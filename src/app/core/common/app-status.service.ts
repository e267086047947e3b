import { Injectable } from '@angular/core';
import {
  Observable,
  Subject,
  distinctUntilChanged,
  filter,
  fromEvent,
  map,
  merge,
  pairwise,
  share,
} from 'rxjs';
import { listenToShell } from '../device/shell-events';

/** Emits when the document becomes "visible" or "hidden": the user returns to the app, or leaves it. */
const becomes = (state: DocumentVisibilityState): Observable<void> =>
  fromEvent(document, 'visibilitychange').pipe(
    filter(() => document.visibilityState === state),
    map(() => undefined),
  );

@Injectable({ providedIn: 'root' })
export class AppStatusService {
  private readonly resumed = new Subject<void>();
  private readonly paused = new Subject<void>();
  private isWatching = false;

  /**
   * Emits once when the user returns to the app or its browser tab: for how long they were away, in
   * milliseconds. Phones report the start and the end of an absence several times. On a computer, a window beside
   * others stays visible, and only loses the focus.
   */
  private readonly absences$ = merge(
    merge(fromEvent(document, 'pause'), fromEvent(window, 'blur'), becomes('hidden')).pipe(map(() => true)),
    merge(fromEvent(document, 'resume'), fromEvent(window, 'focus'), becomes('visible')).pipe(
      map(() => false),
    ),
  ).pipe(
    distinctUntilChanged(),
    map(isAway => ({ isAway, at: Date.now() })),
    pairwise(),
    filter(([, { isAway }]) => !isAway),
    map(([left, returned]) => returned.at - left.at),
    share(),
  );

  startWatchAppStatus(): void {
    if (this.isWatching) return;
    this.isWatching = true;
    document.addEventListener('resume', () => this.resumed.next());
    document.addEventListener('pause', () => this.paused.next());
    listenToShell();
  }

  onResume(): Observable<void> {
    return this.resumed.asObservable();
  }

  /** Emits when the user returns to the app, its browser tab or its window, often more than once. */
  onReturn(): Observable<unknown> {
    return merge(this.resumed, fromEvent(window, 'focus'), becomes('visible'));
  }

  /** Emits once when the user returns to the app or its browser tab after at least so many minutes. */
  onReturnAfter(minutes: number): Observable<unknown> {
    return this.absences$.pipe(filter(absence => absence >= minutes * 60_000));
  }

  onPause(): Observable<void> {
    return this.paused.asObservable();
  }
}
