// The app doesn't use this file, but code outside this repository may import it.

import { Injectable, inject } from '@angular/core';
import { Observable, Subject, defer, finalize, interval, map, takeUntil } from 'rxjs';
import { CommonHttpService } from '../common/common-http.service';
import type { ServerTime } from '../common/records';
import { getLogger } from '../logging/logger';

/** A ticker for the whole app, and the server's time. Countdowns on pages use a `ServerClock` instead. */
@Injectable({ providedIn: 'root' })
export class TimerService {
  private readonly commonHttp = inject(CommonHttpService);
  private readonly logger = getLogger('TimerService');
  private readonly stop$ = new Subject<void>();
  private running = 0;

  /** Returns a timer that emits every second. The whole app has only one: the previous one ends. */
  startTimer(): Observable<void> {
    this.stop$.next();
    return defer(() => {
      this.stop$.next();
      this.logger.debug('start', '倒计时开始');
      this.running++;
      return interval(1000).pipe(
        map(() => undefined),
        takeUntil(this.stop$),
        finalize(() => this.running--),
      );
    });
  }

  stopTimer(): Observable<void> {
    return defer(() => {
      if (this.running) this.logger.debug('stop', '倒计时完毕');
      this.stop$.next();
      return [undefined];
    });
  }

  getServerDateTime(): Observable<ServerTime> {
    return this.commonHttp.getServerDateTime();
  }
}
