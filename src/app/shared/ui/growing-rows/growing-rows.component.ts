import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  ElementRef,
  TemplateRef,
  afterRenderEffect,
  computed,
  contentChild,
  input,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { MovingRowsDirective } from '../moving-rows/moving-rows.directive';

/** How many rows are added to the list at a time: more than fit on a screen. */
const portion = 20;

/**
 * A list for hundreds of rows that are all loaded already. Only the first rows are rendered at first, and
 * more when the user scrolls down. Rendered rows are kept, so the list looks the same when the user returns
 * to the page. After a row has moved, the list ignores taps for a moment (`MovingRowsDirective`).
 *
 *     <app-growing-rows [rows]="departments()" [search]="keyword()">
 *       <ng-template let-department><ion-item>{{ department.name }}</ion-item></ng-template>
 *     </app-growing-rows>
 */
@Component({
  selector: 'app-growing-rows',
  imports: [NgTemplateOutlet],
  hostDirectives: [{ directive: MovingRowsDirective, inputs: ['movingRows: rows'] }],
  template: `
    @for (row of drawn(); track row.id) {
      <ng-container *ngTemplateOutlet="template(); context: { $implicit: row }" />
    }
    @if (drawn().length < rows().length) {
      <i #ahead></i>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
    // An empty element beside the last rows, half a screen high. When the user has scrolled to this element,
    // more rows are rendered.
    i {
      position: absolute;
      bottom: 0;
      width: 1px;
      height: min(100%, 50vh);
      overflow-anchor: none;
      pointer-events: none;
    }
  `,
})
export class GrowingRowsComponent<Row extends { id?: string | null }> {
  readonly rows = input.required<readonly Row[]>();
  /** The user's search text. When it changes, the list starts with its first rows again. */
  readonly search = input('');

  protected readonly template = contentChild.required<TemplateRef<{ $implicit: Row }>>(TemplateRef);
  private readonly count = linkedSignal({ source: this.search, computation: () => portion });
  protected readonly drawn = computed(() => this.rows().slice(0, this.count()));
  private readonly ahead = viewChild<ElementRef<HTMLElement>>('ahead');

  constructor() {
    afterRenderEffect(onCleanup => {
      const ahead = this.ahead()?.nativeElement;
      // `ahead` is an empty element at the end of the list. While it is visible, more rows must be added. An
      // observer reports only changes, but a new one reports at once whether the element is visible. So
      // create a new observer each time rows have been added, until they fill the screen.
      if (!ahead || !this.count()) return;
      const observer = new IntersectionObserver(entries => {
        if (entries.some(({ isIntersecting }) => isIntersecting)) this.count.update(count => count + portion);
      });
      observer.observe(ahead);
      onCleanup(() => observer.disconnect());
    });
  }
}
