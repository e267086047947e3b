import { Component, computed, input } from '@angular/core';

/** A name that may need several lines. Line breaks are after the surname, not within a word. */
@Component({
  selector: 'app-long-name',
  template: `
    @for (part of parts(); track $index) {
      <span [textContent]="part"></span><wbr />
    }
  `,
})
export class LongNameComponent {
  readonly name = input<string | null>();
  protected readonly parts = computed(() => this.name()?.match(/[^/]*\/|[^/]+/g));
}
