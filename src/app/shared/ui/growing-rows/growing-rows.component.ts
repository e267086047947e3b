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

/** More rows than fit on a screen. */
const portion = 20;

/**
 * A list that arrives as a whole and may have hundreds of rows. The first ones are drawn at once, further
 * ones when the user scrolls near them. Drawn rows stay, so that the list is unchanged when the user returns
 * to it.
 *
 *     <app-growing-rows [rows]="departments()" [search]="keyword()">
 *       <ng-template let-department><ion-item>{{ department.name }}</ion-item></ng-template>
 *     </app-growing-rows>
 */
@Component({
  selector: 'app-growing-rows',
  imports: [NgTemplateOutlet],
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
    // Comes into view half a screen before the last row, to draw further rows in time.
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
  /** The keyword that found the rows. For another keyword only the first rows are drawn again. */
  readonly search = input('');

  protected readonly template = contentChild.required<TemplateRef<{ $implicit: Row }>>(TemplateRef);
  private readonly count = linkedSignal({ source: this.search, computation: () => portion });
  protected readonly drawn = computed(() => this.rows().slice(0, this.count()));
  private readonly ahead = viewChild<ElementRef<HTMLElement>>('ahead');

  constructor() {
    afterRenderEffect(onCleanup => {
      const ahead = this.ahead()?.nativeElement;
      // A new observer reports at once whether the last rows were enough.
      if (!ahead || !this.count()) return;
      const observer = new IntersectionObserver(entries => {
        if (entries.some(({ isIntersecting }) => isIntersecting)) this.count.update(count => count + portion);
      });
      observer.observe(ahead);
      onCleanup(() => observer.disconnect());
    });
  }
}
