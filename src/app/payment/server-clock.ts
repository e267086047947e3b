import { type Signal, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, forkJoin, interval, map } from 'rxjs';
import { OrderTimerService } from './order-timer.service';

interface Countdown {
  left: Signal<number>;
  over: () => void;
}

/**
 * Ticks by the server's time, which neither a wrong clock nor a sleeping phone upsets.
 * Needs `inject`.
 */
export class ServerClock {
  private readonly timer = inject(OrderTimerService);
  /** By how many ms this device is ahead. */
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

  /** Sets the clock while a record loads. */
  setBeside<T>(record$: Observable<T>): Observable<T> {
    return forkJoin([record$, this.timer.getClockLead()]).pipe(
      map(([record, lead]) => {
        this.lead.set(lead);
        this.device.set(Date.now());
        return record;
      }),
    );
  }

  /** What `secondsAt` answers at each moment; `over` runs when the time has come to its end. */
  countDown(secondsAt: (now: number) => number, over: () => void): Signal<number> {
    const left = computed(() => secondsAt(this.now()));
    this.countdowns.push({ left, over });
    return left;
  }
}
