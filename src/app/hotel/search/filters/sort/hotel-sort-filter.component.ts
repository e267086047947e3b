/*
 * Offers the sort orders as a radio group, keeps the pick in a local signal and passes it to the
 * search service only when the user confirms. Clearing just selects `Default` in the panel and
 * needs a confirmation too.
 */
import { Component, inject, output, signal } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { HotelSortLabels, HotelSortType } from '../../../hotel-constants';
import { HotelFilterFootComponent } from '../../filter-tabs/filter-foot.component';
import { HotelSearchService } from '../../hotel-search.service';

@Component({
  selector: 'app-hotel-sort-filter',
  imports: [HotelFilterFootComponent, ThrottleClickDirective],
  template: `
    <div role="radiogroup" aria-label="排序">
      @for (type of orderByList; track type) {
        <button
          type="button"
          class="mvr-choice"
          role="radio"
          [attr.aria-checked]="type === orderBy()"
          (throttleClick)="orderBy.set(type)"
        >
          {{ labels[type] }}
        </button>
      }
    </div>
    <app-hotel-filter-foot (clear)="orderBy.set('Default')" (done)="onClickOk()" />
  `,
})
export class HotelSortFilterComponent {
  private readonly search = inject(HotelSearchService);
  readonly done = output<void>();

  protected readonly labels = HotelSortLabels;
  /**
   * The keys of the label table determine which orders are offered and in what sequence.
   */
  protected readonly orderByList = Object.keys(HotelSortLabels) as HotelSortType[];
  /**
   * Read once at creation; a search without an order starts at `Default`.
   */
  protected readonly orderBy = signal<HotelSortType>(this.search.searchParams?.orderBy ?? 'Default');

  protected onClickOk(): void {
    void this.search.updateOrderBy(this.orderBy());
    // Emitted at once, without waiting for the update of the search.
    this.done.emit();
  }
}
