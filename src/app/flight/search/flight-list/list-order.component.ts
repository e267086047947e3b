/*
 * Draws the buttons for time, price and filters from the current order. A tap only emits an event:
 * the parent chooses the next order and passes it back as sorting, which updates the labels and
 * the active button.
 */
import { Component, computed, input, output } from '@angular/core';
import { SortType } from '@app/core/constants';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/**
 * A sort type without an entry gives undefined, which marks the time button as inactive. The price
 * labels work in the same way.
 */
const timeLabels: Partial<Record<SortType, string>> = {
  [SortType.timeAscending]: '早到晚',
  [SortType.timeDescending]: '晚到早',
};
const priceLabels: Partial<Record<SortType, string>> = {
  [SortType.priceAscending]: '低到高',
  [SortType.priceDescending]: '高到低',
};

/**
 * The foot of a flight list: its order, and the way to the filters. Both pictures of a button stay loaded,
 * since a new one costs a slow phone a part of its answer to the tap.
 */
@Component({
  selector: 'app-list-order',
  imports: [ThrottleClickDirective],
  template: `
    @for (button of buttons(); track button.icon) {
      <button
        type="button"
        [class.active]="button.isActive"
        [throttleTime]="0"
        (throttleClick)="button.tap()"
      >
        <img [src]="'assets/icon/filter/' + button.icon + '.svg'" alt="" [hidden]="button.isActive" />
        <img [src]="'assets/icon/filter/' + button.icon + '-active.svg'" alt="" [hidden]="!button.isActive" />
        {{ button.label }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      padding-bottom: var(--mvr-safe-bottom);
      background: var(--mvr-card);
    }
    button {
      display: flex;
      flex: 1;
      flex-direction: column;
      align-items: center;
      justify-content: center;
      gap: 2px;
      height: 52px;
      border: 0;
      background: none;
      color: var(--mvr-text-2);
      font: inherit;
      font-size: 12px;

      &:focus-visible {
        outline-offset: -2px;
      }
    }
    .active {
      color: var(--mvr-primary-text);
      font-weight: 500;
    }
    img {
      width: 22px;
      height: 22px;
    }
  `,
})
export class ListOrderComponent {
  readonly sorting = input.required<SortType>();
  readonly isFiltered = input(false);
  /**
   * Carries no direction, since this component doesn't decide which order follows.
   */
  readonly sortByTime = output<void>();
  readonly sortByPrice = output<void>();
  readonly filter = output<void>();

  /**
   * For priceDescending, the time label is undefined, so that button shows 时间 and is inactive,
   * while the price button shows 高到低 and is active.
   */
  protected readonly buttons = computed(() => {
    const [time, price] = [timeLabels[this.sorting()], priceLabels[this.sorting()]];
    // The icon is both the track key and part of the file name. It stays the same when a label
    // changes, so the button elements and their loaded pictures are kept.
    return [
      { icon: 'time', label: time ?? '时间', isActive: !!time, tap: () => this.sortByTime.emit() },
      { icon: 'price', label: price ?? '价格', isActive: !!price, tap: () => this.sortByPrice.emit() },
      { icon: 'filter', label: '筛选', isActive: this.isFiltered(), tap: () => this.filter.emit() },
    ];
  });
}
