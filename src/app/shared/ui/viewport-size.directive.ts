import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { DestroyRef, Directive, inject } from '@angular/core';

/**
 * Measures a list each time it becomes visible or changes its height. The CDK measures only new lists, and all
 * lists when the window changes its size, for example for a keyboard. It would take a list that is hidden then
 * for 0 px high from then on, and show too few rows, or none.
 */
@Directive({ selector: 'cdk-virtual-scroll-viewport' })
export class ViewportSizeDirective {
  constructor() {
    const viewport = inject(CdkVirtualScrollViewport);
    const scroller = viewport.scrollable.getElementRef().nativeElement;
    const observer = new ResizeObserver(() => {
      if (scroller.clientHeight) viewport.checkViewportSize();
    });
    observer.observe(scroller);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
