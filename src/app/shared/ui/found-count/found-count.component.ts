import { Component, effect, input, signal } from '@angular/core';

/** Screen readers often skip a text that appears together with its element, or is interrupted by another. */
const readyMs = 500;

/** Tells screen readers how many results a search found; for a paged list only once. */
@Component({
  selector: 'app-found-count',
  template: '{{ text() }}',
  host: { class: 'mvr-visually-hidden', role: 'status' },
})
export class FoundCountComponent {
  /** Undefined while the results are loading. */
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
