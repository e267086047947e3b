import {
  CdkFixedSizeVirtualScroll,
  CdkVirtualForOf,
  type CdkVirtualForOfContext,
  CdkVirtualScrollViewport,
  CdkVirtualScrollableElement,
} from '@angular/cdk/scrolling';
import {
  Component,
  ElementRef,
  TemplateRef,
  contentChild,
  effect,
  input,
  output,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { ErrorStatusComponent } from '../error-status/error-status.component';
import { FoundCountComponent } from '../found-count/found-count.component';
import { ViewportSizeDirective } from '../viewport-size.directive';

/** A list of search results. The page puts a template for a row inside. Only visible rows are rendered. */
@Component({
  selector: 'app-result-rows',
  imports: [
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    CdkVirtualScrollableElement,
    ErrorStatusComponent,
    FoundCountComponent,
    IonButton,
    IonSkeletonText,
    ThrottleClickDirective,
    ViewportSizeDirective,
  ],
  templateUrl: './result-rows.component.html',
  styleUrl: './result-rows.component.scss',
})
export class ResultRowsComponent<T> {
  readonly items = input.required<readonly T[]>();
  readonly errorStatus = input<string>();
  /** The text to show instead of the default one for `errorStatus`. */
  readonly message = input<string>();
  /** Whether there are results, but none that match the filters. */
  readonly areAllFilteredOut = input(false);
  readonly retry = output<void>();
  readonly clearFilters = output<void>();

  /** The height of a row including the gap above it, in px. Must match the styles of the row. */
  protected readonly rowHeight = 108;
  protected readonly row = contentChild.required<TemplateRef<CdkVirtualForOfContext<T>>>(TemplateRef);
  protected readonly skeletons = [1, 2, 3, 4, 5, 6];
  /**
   * The element that scrolls. It exists in every state of the list, because Ionic's refresher looks for it
   * only once, while the first search is still running.
   */
  private readonly scroller = viewChild.required<ElementRef<HTMLElement>>('scroller');

  constructor() {
    // New results, and another order or other filters, start at the top of the list.
    effect(() => {
      this.items();
      this.errorStatus();
      this.scroller().nativeElement.scrollTop = 0;
    });
  }

  /**
   * Whether Chrome has translated the page. Angular can't change the texts of the rows any more then, so each result
   * gets a new row. Otherwise, a row would show the time of one flight and the number of another.
   */
  protected readonly isTranslated = (): boolean =>
    document.documentElement.matches('.translated-ltr, .translated-rtl');

  /**
   * Identifies a row by its index. When the results change, Angular then fills the existing elements with
   * them, which is faster than moving elements.
   */
  protected readonly keyOf = (index: number, item: T): unknown => (this.isTranslated() ? item : index);
}
