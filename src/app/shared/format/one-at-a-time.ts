import { signal } from '@angular/core';

/** Lets one action run at a time: another tap does nothing until the first has come to its end. */
export class OneAtATime {
  private readonly running = signal(false);
  readonly isBusy = this.running.asReadonly();

  /** Ends with the action, and fails with it. */
  async run(action: () => Promise<unknown>): Promise<void> {
    if (this.running()) return;
    this.running.set(true);
    try {
      await action();
    } finally {
      this.running.set(false);
    }
  }
}
