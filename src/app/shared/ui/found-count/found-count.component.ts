import { Component, effect, input, signal } from '@angular/core';

/** A text that comes together with its place in the page is often not read, nor one that another interrupts. */
const readyMs = 500;

/** Tells who listens to the screen how many results a search has brought; a list of many pages tells it once. */
@Component({
  selector: 'app-found-count',
  template: '{{ text() }}',
  host: { class: 'mvr-visually-hidden', role: 'status' },
})
export class FoundCountComponent {
  /** Nothing while the results are on their way. */
  readonly count = input.required<number | undefined>();
  readonly hasMore = input(false);
  protected readonly text = signal('');

  constructor() {
    effect(onCleanup => {
      const count = this.count();
      const text = this.hasMore() ? `已显示前${count}条结果` : `共${count}条结果`;
      const timer = setTimeout(() => this.text.set(count ? text : ''), readyMs);
      onCleanup(() => clearTimeout(timer));
    });
  }
}
