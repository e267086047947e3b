/*
 * Covers the element it is placed in with a dimmed layer and passes the groups on to the filter
 * component inside it. Chosen filters leave through `done`. Escape, the way back and a tap beside
 * the filters all end in `cancel`. The layer doesn't remove itself, so the page has to do that
 * when either output emits.
 */
import { CdkTrapFocus } from '@angular/cdk/a11y';
import { Component, DestroyRef, ElementRef, afterNextRender, inject, input, output } from '@angular/core';
import type { SearchFilterGroup } from '../../format/search-filter-types';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { focusedElement, makeInert } from '../page-behind';
import { SearchFilterComponent } from './search-filter.component';

/**
 * Shows the filters of a result list over the dimmed page. A tap outside closes them without applying the
 * changes.
 */
@Component({
  selector: 'app-filter-layer',
  imports: [CdkTrapFocus, SearchFilterComponent],
  template: `
    <app-search-filter
      cdkTrapFocus
      cdkTrapFocusAutoCapture
      role="dialog"
      aria-label="筛选"
      [filterSource]="groups()"
      (startFilter)="done.emit($event)"
      (cancelFilter)="cancel.emit()"
    />
  `,
  styles: `
    :host {
      position: absolute;
      z-index: 20;
      inset: 0;
      background: rgb(0 0 0 / 40%);
      animation: dim 0.2s;
    }
    app-search-filter {
      box-sizing: border-box;
      height: 100%;
      animation: rise 0.25s ease-out;
    }
    @keyframes dim {
      from {
        background: transparent;
      }
    }
    @keyframes rise {
      from {
        transform: translateY(50%);
      }
    }
    @media (prefers-reduced-motion: reduce) {
      :host,
      app-search-filter {
        animation: none;
      }
    }
  `,
  host: { '(click)': 'tapBeside($event)', '(keydown.escape)': 'cancel.emit()' },
})
export class FilterLayerComponent {
  readonly groups = input.required<SearchFilterGroup[]>();
  readonly done = output<SearchFilterGroup[]>();
  readonly cancel = output<void>();

  constructor() {
    // The layer counts as open for as long as it exists, so the condition is constant.
    closeOnBackButton(
      () => true,
      () => this.cancel.emit(),
    );
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyed = inject(DestroyRef);
    // Read before rendering, because the filters take the focus when they are rendered.
    const focused = focusedElement();
    // The host may not be in its parent yet while the constructor runs, so its siblings are
    // collected only after rendering. The function that `makeInert` returns runs when the layer is
    // destroyed.
    afterNextRender(() => {
      const besides = Array.from(host.parentElement?.children ?? []).filter(part => part !== host);
      destroyed.onDestroy(makeInert(host, besides, focused));
    });
  }

  /**
   * The filter element is as high as the layer, so a tap on the dimmed area hits that element
   * itself. A tap on a button or row has a target further inside, doesn't match, and leaves the
   * layer open.
   */
  protected tapBeside({ target }: Event): void {
    if ((target as Element).matches('app-search-filter')) this.cancel.emit();
  }
}
