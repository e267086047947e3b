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

/** The visible results, each drawn by the template inside, or a placeholder. */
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
  /** The height of a row with the gap above it, in px. The styles of the rows must match it. */
  readonly rowHeight = input(108);
  readonly errorStatus = input<string>();
  /** Replaces the text of `errorStatus`. */
  readonly message = input<string>();
  /** Whether another search could find something else. */
  readonly canRetry = input(true);
  /** There are results, but the filters hide them all. */
  readonly isFiltered = input(false);
  readonly retry = output<void>();
  readonly clearFilters = output<void>();

  protected readonly row = contentChild.required<TemplateRef<CdkVirtualForOfContext<T>>>(TemplateRef);
  protected readonly skeletons = [1, 2, 3, 4, 5, 6];
  private readonly viewport = viewChild(CdkVirtualScrollViewport);

  constructor() {
    // Results that are new or in a new order start at the top.
    effect(() => {
      this.items();
      this.viewport()?.scrollToIndex(0);
    });
  }

  /** Rows are tracked by index: an element takes the next result, which is cheaper than moving it. */
  protected readonly placeOf = (index: number): number => index;
}
