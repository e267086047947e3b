import { Component, effect, input, output, signal } from '@angular/core';
import { ResetTimePipe } from '@app/shared/format/pipes/reset-time.pipe';
import { secondsLeft } from '../seconds-left';

/** Shows how much time is left to pay an order. Emits `end` when the time is up. */
@Component({
  selector: 'app-count-down-text',
  imports: [ResetTimePipe],
  template: `{{ left() | resetTime }}`,
  styles: `
    :host {
      color: var(--mvr-danger-text);
      font-variant-numeric: tabular-nums;
    }
  `,
  host: { role: 'timer' },
})
export class CountDownTextComponent {
  readonly restTime = input(0);
  readonly end = output<void>();

  protected readonly left = signal(0);

  constructor() {
    effect(onCleanup => {
      let isOver = false;
      const count = secondsLeft(this.restTime() - 1).subscribe(left => {
        this.left.set(left);
        // Emits `end` asynchronously, since the page may still be rendering if the time is already up at the
        // start.
        if (!left) queueMicrotask(() => isOver || this.end.emit());
      });
      onCleanup(() => {
        isOver = true;
        count.unsubscribe();
      });
    });
  }
}
