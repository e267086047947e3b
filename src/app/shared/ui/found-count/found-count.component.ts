import { Component, effect, input, signal } from '@angular/core';

/**
 * How many milliseconds to wait before the text is set. Screen readers often ignore a text that appears
 * together with its element.
 */
const readyMs = 500;

/** Announces to screen reader users how many results a search has found. Not visible on the screen. */
@Component({
  selector: 'app-found-count',
  template: '{{ text() }}',
  host: { class: 'mvr-visually-hidden', role: 'status' },
})
export class FoundCountComponent {
  /** The number of results. Undefined while the search is running. */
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
