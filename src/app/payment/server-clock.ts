import { type Signal, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, forkJoin, interval, map } from 'rxjs';
import { OrderTimerService } from './order-timer.service';

interface Countdown {
  left: Signal<number>;
  over: () => void;
}

/** The server's time, independent of a wrong clock on the device or a phone in standby. Needs `inject`. */
export class ServerClock {
  private readonly timer = inject(OrderTimerService);
  /** Milliseconds by which the device's clock is ahead. */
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

  /** Loads a record together with the server's time, and sets the clock by it. */
  setBeside<T>(record$: Observable<T>): Observable<T> {
    return forkJoin([record$, this.timer.getClockLead()]).pipe(
      map(([record, lead]) => {
        this.lead.set(lead);
        this.device.set(Date.now());
        return record;
      }),
    );
  }

  /** A signal with `secondsAt` of the current time; `over` is called when it reaches 0. */
  countDown(secondsAt: (now: number) => number, over: () => void): Signal<number> {
    const left = computed(() => secondsAt(this.now()));
    this.countdowns.push({ left, over });
    return left;
  }
}
