/*
 * Lets the user edit price ranges and star levels as a draft and writes both into the search
 * conditions in a single update. The draft is filled from the search params once, when the
 * component is created. Resetting empties the draft but leaves the search as it is. Only the
 * `done` event of the foot, which leads to `onClose`, hands the draft to the search service and
 * tells the parent to close.
 */
import { Component, inject, output, signal } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { HotelLevel, HotelLevelLabels } from '../../../hotel-constants';
import { HotelFilterFootComponent } from '../../filter-tabs/filter-foot.component';
import { HotelSearchService } from '../../hotel-search.service';
import { HotelPriceChoice } from '../../price-range/price-choice';
import { HotelPriceRangeComponent } from '../../price-range/price-range.component';

@Component({
  selector: 'app-hotel-price-range-filter',
  imports: [HotelFilterFootComponent, HotelPriceRangeComponent, ThrottleClickDirective],
  template: `
    <div class="choices">
      <app-hotel-price-range [choice]="price" />
      <div class="mvr-between">
        <h3>星/钻级</h3>
        <button type="button" class="mvr-plain-button more" (throttleClick)="toLevelDescription()">
          星/钻级说明
        </button>
      </div>
      <div class="levels">
        @for (level of hotelLevelList; track level.type) {
          <button
            type="button"
            class="mvr-cell"
            [attr.aria-pressed]="hotelLevels().includes(level.type)"
            (throttleClick)="onSelectedHotelLevel(level.type)"
          >
            {{ level.value }}<small>{{ level.tip }}</small>
          </button>
        }
      </div>
    </div>
    <app-hotel-filter-foot (clear)="onClickReset()" (done)="onClose()" />
  `,
  styles: `
    .choices {
      padding: 16px 16px 12px;
    }
    h3 {
      margin: 0;
      font-size: 15px;
      font-weight: 600;
    }
    .mvr-between {
      margin-top: 8px;
    }
    .more {
      color: var(--mvr-primary-text);
      font-size: 13px;

      &::after {
        display: inline-block;
        width: 5px;
        height: 5px;
        margin-inline: 4px 2px;
        border: solid currentcolor;
        border-width: 1.5px 1.5px 0 0;
        content: '';
        transform: translateY(-1px) rotate(45deg);
      }
    }
    .levels {
      display: grid;
      grid-template-columns: repeat(4, 1fr);
      gap: 8px;

      .mvr-cell {
        text-wrap: balance;
      }
    }
    small {
      display: block;
      font-size: 11px;
      font-weight: 400;
    }
  `,
})
export class HotelPriceRangeFilterComponent {
  private readonly search = inject(HotelSearchService);
  private readonly router = inject(RouterService);
  readonly done = output<void>();

  /**
   * Turns the label table into a list for the template, in the order of the table's keys.
   * `Object.entries` types the keys as plain strings, hence the cast.
   */
  protected readonly hotelLevelList = Object.entries(HotelLevelLabels).map(([type, label]) => ({
    type: type as HotelLevel,
    ...label,
  }));
  /**
   * The template passes this same object to `app-hotel-price-range`. `onClose` reads the ranges
   * from it and `onClickReset` resets it, so both sides must keep working on one instance.
   */
  protected readonly price = new HotelPriceChoice(this.search.searchParams?.condition?.priceRanges);
  /** The selected star levels, in the order in which the user chose them. */
  protected readonly hotelLevels = signal<readonly HotelLevel[]>(
    this.search.searchParams?.condition?.hotelLevels ?? [],
  );

  protected onSelectedHotelLevel(level: HotelLevel): void {
    // Builds a new array for each change, because a signal compares by reference and would not
    // notify its readers of a change in place. If A and B are chosen, tapping A leaves B; tapping
    // A again gives B, A.
    this.hotelLevels.update(chosen =>
      chosen.includes(level) ? chosen.filter(other => other !== level) : [...chosen, level],
    );
  }

  /**
   * Neither calls the search service nor emits `done`, so the panel's parent isn't told to close
   * and the cleared draft still has to be confirmed.
   */
  protected onClickReset(): void {
    this.hotelLevels.set([]);
    this.price.reset();
  }

  protected onClose(): void {
    const params = this.search.searchParams;
    // The levels are copied because the signal holds a readonly array; the search gets an array of
    // its own.
    const choice = { priceRanges: this.price.ranges(), hotelLevels: [...this.hotelLevels()] };
    // The order of the spreads matters: `choice` comes last and replaces the old prices and
    // levels, while the other conditions, such as brands, are kept. Spreading undefined adds
    // nothing, so this also works before there are search params.
    void this.search.updateSearchParams({ ...params, condition: { ...params?.condition, ...choice } });
    this.done.emit();
  }

  protected toLevelDescription(): void {
    void this.router.navigateForward('list/level-description', true);
  }
}
