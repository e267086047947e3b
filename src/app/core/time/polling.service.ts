// The app doesn't use this file, but code outside this repository may import it.

import { Injectable } from '@angular/core';
import { Observable, Subject, exhaustMap, filter, map, take, takeUntil, timer } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '../http/app-error';

/** Repeats a request until its response is final. Payments use `PaymentWaitService` instead. */
@Injectable({ providedIn: 'root' })
export class PollingService {
  private readonly stop$ = new Subject<void>();

  active<T>(
    request: () => Observable<T>,
    isDone?: (answer: T) => boolean,
    total = 60_000,
    period = 4000,
    onlyDone = true,
  ): Observable<T> {
    return timer(0, period).pipe(
      takeUntil(this.stop$),
      // Sends no request while the last one is running.
      exhaustMap(tick =>
        request().pipe(
          take(1),
          map(answer => ({ answer, tick })),
        ),
      ),
      map(({ answer, tick }) => {
        if (total <= tick * period) throw new AppError(ErrorType.business, ErrorCode.timeout, '超时请重试');
        const done = !!isDone?.(answer);
        if (done) this.stop$.next();
        return { answer, done };
      }),
      filter(({ done }) => done || !onlyDone),
      map(({ answer }) => answer),
    );
  }

  /** Ends all pollings in the app. Running requests still emit their response. */
  deactive(): void {
    this.stop$.next();
  }
}
