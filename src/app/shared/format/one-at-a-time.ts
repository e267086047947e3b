import { signal } from '@angular/core';

/** Runs one action at a time: further taps do nothing until the first action has ended. */
export class OneAtATime {
  private readonly running = signal(false);
  readonly isBusy = this.running.asReadonly();

  /** Resolves when the action ends, and rejects if it fails. */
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
