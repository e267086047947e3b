import { Injectable } from '@angular/core';
import { Observable, Subject, filter, fromEvent, map, merge } from 'rxjs';
import { listenToShell } from '../device/shell-events';

@Injectable({ providedIn: 'root' })
export class AppStatusService {
  private readonly resumed = new Subject<void>();
  private readonly paused = new Subject<void>();
  private isWatching = false;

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

  /** Emits when the user returns to the app or its browser tab. On phones it may emit twice. */
  onReturn(): Observable<void> {
    const shown$ = fromEvent(document, 'visibilitychange').pipe(
      filter(() => document.visibilityState === 'visible'),
      map(() => undefined),
    );
    return merge(this.resumed, shown$);
  }

  onPause(): Observable<void> {
    return this.paused.asObservable();
  }
}
