import { signal } from '@angular/core';

/**
 * Runs an action, such as sending an order. While it is running, further calls of `run` do nothing, so a
 * double tap sends only one order.
 */
export class OneAtATime {
  private readonly running = signal(false);
  readonly isBusy = this.running.asReadonly();

  /** Runs the action, unless another one is still running. Rejects if the action fails. */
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
