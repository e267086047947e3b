import { DestroyRef, inject } from '@angular/core';
import { IntHotelPriceValidSeconds } from '@app/hotel/hotel-constants';

/** Tells once when the prices on show have had their time. It ends with the page that creates it. */
export class PriceTimer {
  private timer?: ReturnType<typeof setInterval>;
  private end = 0;
  private readonly page = inject(DestroyRef);

  constructor(
    private readonly expired: () => void,
    /** Whoever is elsewhere hears of it on their return. */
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

  /** The time went on while it was stopped. */
  resume(): void {
    this.stop();
    // An answer may come after the user has left.
    if (this.page.destroyed) return;
    this.timer = setInterval(() => {
      // By the clock: a phone that sleeps counts no seconds.
      if (Date.now() < this.end || !this.isInView()) return;
      this.stop();
      this.expired();
    }, 1000);
  }
}
