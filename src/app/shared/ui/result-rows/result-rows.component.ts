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

/** The results in view, each drawn by the template inside, or what stands in their place. */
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
  /** The height of a row with the gap above it; the styles of the rows keep to it. */
  readonly rowHeight = input(108);
  readonly errorStatus = input<string>();
  /** Stands in place of the text of that status. */
  readonly message = input<string>();
  /** Another search could bring something else. */
  readonly canRetry = input(true);
  /** There are results, but the filters let none pass. */
  readonly isFiltered = input(false);
  readonly retry = output<void>();
  readonly clearFilters = output<void>();

  protected readonly row = contentChild.required<TemplateRef<CdkVirtualForOfContext<T>>>(TemplateRef);
  protected readonly skeletons = [1, 2, 3, 4, 5, 6];
  private readonly viewport = viewChild(CdkVirtualScrollViewport);

  constructor() {
    // Another order or another answer starts at its top.
    effect(() => {
      this.items();
      this.viewport()?.scrollToIndex(0);
    });
  }

  /** A row stays where it is and takes the next result: cheaper than to move it. */
  protected readonly placeOf = (index: number): number => index;
}
