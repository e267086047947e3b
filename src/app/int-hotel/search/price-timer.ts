import { DestroyRef, inject } from '@angular/core';
import { IntHotelPriceValidSeconds } from '@app/hotel/hotel-constants';

/** Calls `expired` once when the displayed prices have expired. Stops with the page that creates it. */
export class PriceTimer {
  private timer?: ReturnType<typeof setInterval>;
  private end = 0;
  private readonly page = inject(DestroyRef);

  constructor(
    private readonly expired: () => void,
    /**
     * False while the user is on another page. If the prices expire meanwhile, `expired` is called when the
     * user returns.
     */
    private readonly isInView: () => boolean = () => true,
  ) {
    this.page.onDestroy(() => this.stop());
  }

  start(): void {
    this.end = Date.now() + IntHotelPriceValidSeconds * 1000;
    this.resume();
  }

  stop(): void {
    clearInterval(this.timer);
  }

  /** Starts the timer again after `stop`. The prices still expire at the same time as before. */
  resume(): void {
    this.stop();
    // The refusal of an order may arrive after the user has left the page. No countdown starts then.
    if (this.page.destroyed) return;
    this.timer = setInterval(() => {
      // Compares timestamps, because timers pause while the phone sleeps.
      if (Date.now() < this.end || !this.isInView()) return;
      this.stop();
      this.expired();
    }, 1000);
  }
}
