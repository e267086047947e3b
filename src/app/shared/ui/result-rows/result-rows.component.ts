import {
  CdkFixedSizeVirtualScroll,
  CdkVirtualForOf,
  type CdkVirtualForOfContext,
  CdkVirtualScrollViewport,
} from '@angular/cdk/scrolling';
import { Component, TemplateRef, contentChild, effect, input, output, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { ErrorStatusComponent } from '../error-status/error-status.component';
import { FoundCountComponent } from '../found-count/found-count.component';

/** A list of search results. The page puts a template for a row inside. Only visible rows are rendered. */
@Component({
  selector: 'app-result-rows',
  imports: [
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    ErrorStatusComponent,
    FoundCountComponent,
    IonButton,
    IonSkeletonText,
    ThrottleClickDirective,
  ],
  templateUrl: './result-rows.component.html',
  styleUrl: './result-rows.component.scss',
})
export class ResultRowsComponent<T> {
  readonly items = input.required<readonly T[]>();
  /** The height of a row including the gap above it, in px. Must match the styles of the row. */
  readonly rowHeight = input(108);
  readonly errorStatus = input<string>();
  /** The text to show instead of the default one for `errorStatus`. */
  readonly message = input<string>();
  /** Whether to offer a retry. Set to false if the same search would fail again. */
  readonly canRetry = input(true);
  /** Whether there are results, but none that match the filters. */
  readonly isFiltered = input(false);
  readonly retry = output<void>();
  readonly clearFilters = output<void>();

  protected readonly row = contentChild.required<TemplateRef<CdkVirtualForOfContext<T>>>(TemplateRef);
  protected readonly skeletons = [1, 2, 3, 4, 5, 6];
  private readonly viewport = viewChild(CdkVirtualScrollViewport);

  constructor() {
    // Scrolls to the top when the results change or are sorted again.
    effect(() => {
      this.items();
      this.viewport()?.scrollToIndex(0);
    });
  }

  /**
   * Identifies a row by its index. When the results change, Angular then fills the existing elements with
   * them, which is faster than moving elements.
   */
  protected readonly placeOf = (index: number): number => index;
}
