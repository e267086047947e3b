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
   * the items change, because newer ones have loaded, the first visible row keeps its place.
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
      // Trains that have left are missing in the new result, so the next ones move up. If the first visible
      // train has left, too, the next one comes to the top of the list.
      const next = shown.findIndex((row, index) => index >= first && places.has(idOf(row)));
      const index = next < 0 ? first : places.get(idOf(shown[next]))!;
      const move = next > first ? index * height - scroller.scrollTop : (index - first) * height;
      // On iPhones, setting the same position again would stop a list that still scrolls.
      if (move) scroller.scrollTop += move;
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
