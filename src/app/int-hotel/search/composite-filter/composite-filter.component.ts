/*
 * Keeps the option groups for bed type and breakfast in a signal and reports the selection to the
 * parent. A tap or a reset replaces the groups first, then `emitChoice` reads them again and emits
 * text and request parameters together. `done` carries no data, so the parent has to keep the last
 * value of `change`.
 */
import { Component, output, signal } from '@angular/core';
import { HotelFilterFootComponent } from '@app/hotel/search/filter-tabs/filter-foot.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import {
  type CompositeOption,
  IntHotelFilterOptions,
} from '@app/shared/format/hotel/int-hotel-filter-options';
import type { IntHotelSearchFilter } from '../../records';

export interface CompositeChoice {
  /** The chosen bed type and breakfast as text. Empty if the user has chosen neither. */
  desc: string;
  /**
   * A type without a selected option has no key here. A receiver that merges this into older
   * conditions must clear both ids first, as `chooseComposite` of the list page does.
   */
  filterParams: Pick<IntHotelSearchFilter, 'bedTypeId' | 'breakfastTypeId'>;
}

/** The filter for bed type and breakfast. The user can choose one bed type and one kind of breakfast. */
@Component({
  selector: 'app-int-hotel-composite-filter',
  imports: [HotelFilterFootComponent, ThrottleClickDirective],
  template: `
    @for (group of groups(); track group.title) {
      <h3>{{ group.title }}</h3>
      <div class="items">
        @for (item of group.data; track item.id) {
          <button
            type="button"
            class="mvr-cell"
            [attr.aria-pressed]="item.selected"
            (throttleClick)="tap(item)"
          >
            {{ item.value }}
          </button>
        }
      </div>
    }
    <app-hotel-filter-foot clearText="重置" (clear)="reset()" (done)="done.emit()" />
  `,
  styles: `
    h3 {
      margin: 16px 16px 8px;
      font-size: 15px;
    }
    .items {
      display: grid;
      grid-template-columns: repeat(4, 1fr);
      gap: 8px;
      margin: 0 16px 12px;
    }
  `,
})
export class IntHotelCompositeFilterComponent {
  readonly change = output<CompositeChoice>();
  readonly done = output<void>();
  protected readonly groups = signal(IntHotelFilterOptions.getIntCompositeList());

  /** Selects the tapped option. A second tap clears it. */
  protected tap(tapped: CompositeOption): void {
    // Only options of the tapped type change, so choosing another bed type keeps the breakfast.
    // Copies the changed items instead of writing to them, because a signal notifies its readers
    // only of a new value.
    this.groups.update(groups =>
      groups.map(group => ({
        ...group,
        data: group.data.map(item =>
          item.type === tapped.type ? { ...item, selected: item.id === tapped.id && !item.selected } : item,
        ),
      })),
    );
    this.emitChoice();
  }

  protected reset(): void {
    this.groups.set(IntHotelFilterOptions.getIntCompositeList());
    this.emitChoice();
  }

  private emitChoice(): void {
    const chosen = this.groups().flatMap(({ data }) => data.filter(({ selected }) => selected));
    // The option's type forms the key: the type "bedType" gives `bedTypeId`. With nothing
    // selected, the text is empty and the object has no keys.
    this.change.emit({
      desc: chosen.map(({ value }) => value).join(''),
      filterParams: Object.fromEntries(chosen.map(({ type, id }) => [`${type}Id`, id])),
    });
  }
}
