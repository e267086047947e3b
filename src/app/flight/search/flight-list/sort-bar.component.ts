/*
 * Turns the current sort order and filter state into three buttons and reports taps through
 * outputs. It changes no order itself: the parent handles the output and passes the new order back
 * in through `sorting`, which rebuilds the buttons.
 */
import { Component, computed, input, output } from '@angular/core';
import { SortType } from '@app/core/constants';
import { ListFootComponent } from '@app/shared/ui/list-foot/list-foot.component';

/**
 * Holds only the time orders. The missing entries matter: an undefined label marks the button as
 * inactive.
 */
const timeLabels: Partial<Record<SortType, string>> = {
  [SortType.timeAscending]: '早到晚',
  [SortType.timeDescending]: '晚到早',
};
const priceLabels: Partial<Record<SortType, string>> = {
  [SortType.priceAscending]: '低到高',
  [SortType.priceDescending]: '高到低',
};

/** The foot of a flight list: buttons to sort and to filter. */
@Component({
  selector: 'app-sort-bar',
  imports: [ListFootComponent],
  template: `<app-list-foot [buttons]="buttons()" />`,
})
export class SortBarComponent {
  readonly sorting = input.required<SortType>();
  readonly isFiltered = input(false);
  readonly sortByTime = output<void>();
  readonly sortByPrice = output<void>();
  readonly filter = output<void>();

  protected readonly buttons = computed(() => {
    // At most one of the two is set. For `timeDescending`, the time button is active and says 晚到早,
    // while the price button is inactive and says 价格.
    const [time, price] = [timeLabels[this.sorting()], priceLabels[this.sorting()]];
    return [
      { icon: 'time', label: time ?? '时间', isActive: !!time, tap: () => this.sortByTime.emit() },
      { icon: 'price', label: price ?? '价格', isActive: !!price, tap: () => this.sortByPrice.emit() },
      { icon: 'filter', label: '筛选', isActive: this.isFiltered(), tap: () => this.filter.emit() },
    ];
  });
}
