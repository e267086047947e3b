import { Component, computed, input } from '@angular/core';

/**
 * Shows a name that may need several lines, such as "WOLFESCHLEGELSTEIN/HUBERT". A new line starts after the
 * "/", not within the surname or given name.
 */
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
