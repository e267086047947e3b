import { type Signal, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, forkJoin, interval, map } from 'rxjs';
import { OrderTimerService } from './order-timer.service';

interface Countdown {
  left: Signal<number>;
  over: () => void;
}

/** The server's time. The device's clock may be wrong. Must be created in an injection context. */
export class ServerClock {
  private readonly timer = inject(OrderTimerService);
  /** Milliseconds by which the device's clock is ahead of the server's. */
  private readonly lead = signal(0);
  private readonly device = signal(Date.now());
  private readonly countdowns: Countdown[] = [];

  readonly now = computed(() => this.device() - this.lead());

  constructor() {
    interval(1000)
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        const open = this.countdowns.filter(({ left }) => left() > 0);
        this.device.set(Date.now());
        for (const { left, over } of open) if (!left()) over();
      });
  }

  /** Loads a record together with the server's time, and sets this clock. */
  syncWhileLoading<T>(record$: Observable<T>): Observable<T> {
    return forkJoin([record$, this.timer.getClockLead()]).pipe(
      map(([record, lead]) => {
        this.lead.set(lead);
        this.device.set(Date.now());
        return record;
      }),
    );
  }

  /**
   * Starts a countdown. `secondsAt` returns how many seconds are left at the time `now`. `over` is called
   * when none are left.
   */
  countDown(secondsAt: (now: number) => number, over: () => void): Signal<number> {
    const left = computed(() => secondsAt(this.now()));
    this.countdowns.push({ left, over });
    return left;
  }
}
