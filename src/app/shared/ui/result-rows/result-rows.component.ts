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
import { MovingRowsDirective, type Row, idOf } from '../moving-rows/moving-rows.directive';

/** About as many rows as a phone shows at once. */
const rowsOnScreen = 6;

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
    MovingRowsDirective,
    ThrottleClickDirective,
  ],
  templateUrl: './result-rows.component.html',
  styleUrl: './result-rows.component.scss',
})
export class ResultRowsComponent<T extends Row> {
  readonly items = input.required<readonly T[]>();
  /**
   * The order and the filters that the user has chosen. If they change, the list scrolls to its top. If only
   * the items change, because newer ones have loaded, the visible rows keep their place.
   */
  readonly order = input.required<unknown>();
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
  /**
   * The element that scrolls. It exists in every state of the list, because Ionic's refresher looks for it
   * only once, while the first search is still running.
   */
  private readonly scroller = viewChild.required<ElementRef<HTMLElement>>('scroller');

  constructor() {
    let shown: readonly T[] = [];
    effect(() => {
      const items = this.items();
      const scroller = this.scroller().nativeElement;
      const height = this.rowHeight();
      const first = Math.floor(scroller.scrollTop / height);
      const places = new Map(items.map((item, index) => [idOf(item), index]));
      // Trains that have left are missing in the new result, so the next ones move up. The visible train that has
      // moved least keeps its place: another one may now be at the end, since it can't be booked any more.
      const [move = 0] = shown
        .map((row, index) => (places.get(idOf(row)) ?? NaN) - index)
        .slice(first)
        .filter(rows => !isNaN(rows))
        .slice(0, rowsOnScreen)
        .sort((one, other) => Math.abs(one) - Math.abs(other));
      // On iPhones, setting the same position again would stop a list that still scrolls.
      if (move) scroller.scrollTop = Math.max(scroller.scrollTop + move * height, 0);
      shown = items;
    });
    effect(() => {
      this.order();
      this.errorStatus();
      this.scroller().nativeElement.scrollTop = 0;
    });
  }

  /**
   * Identifies a row by its index. When the results change, Angular then fills the existing elements with
   * them, which is faster than moving elements.
   */
  protected readonly placeOf = (index: number): number => index;
}
