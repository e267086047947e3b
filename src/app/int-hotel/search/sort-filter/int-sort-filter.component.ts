/*
 * Offers a fixed list of sort orders as radio buttons and emits the one tapped. The component
 * keeps no choice of its own: the parent passes it in as `selected` and updates it after `done`.
 */
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

export interface IntSortOption {
  /**
   * Shown on the button and used as its track key, so it must be unique; `type` isn't, as both
   * price options share it.
   */
  title: string;
  /** The field and direction by which the gateway sorts. */
  type: string;
  /**
   * The direction, "asc" or "desc"; empty for the default order.
   */
  value: string;
}

/**
 * The first entry is the initial value of `selected`, so the default order has to stay in front.
 */
export const intSortOptions: readonly IntSortOption[] = [
  { title: '默认排序', type: '', value: '' },
  { title: '低价优先', type: 'price', value: 'asc' },
  { title: '高价优先', type: 'price', value: 'desc' },
];

/** The sort menu. One tap applies the choice. */
@Component({
  selector: 'app-int-sort-filter',
  imports: [ThrottleClickDirective],
  template: `
    <div role="radiogroup" aria-label="排序">
      @for (option of options; track option.title) {
        <button
          type="button"
          class="mvr-choice"
          role="radio"
          [attr.aria-checked]="option === selected()"
          (throttleClick)="done.emit(option)"
        >
          {{ option.title }}
        </button>
      }
    </div>
  `,
})
export class IntSortFilterComponent {
  protected readonly options = intSortOptions;
  /**
   * Compared by reference. Pass an entry of `intSortOptions`, because a copy with equal fields
   * would leave no button checked.
   */
  readonly selected = input(intSortOptions[0]);
  /**
   * Emits on a tap on the checked option too.
   */
  readonly done = output<IntSortOption>();
}
