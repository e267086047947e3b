/*
 * Lets the user edit a price range and a set of grades, and combines both into one condition. The
 * two linked signals take their start from the `condition` input, hold the user's changes, and
 * start over when the input changes. `result` is computed from both and feeds `change`, `done` and
 * the data of the closing modal. `change` skips the first result, which `toObservable` emits
 * before the user has done anything.
 */
import { Component, computed, inject, input, linkedSignal, output, untracked } from '@angular/core';
import { outputFromObservable, toObservable } from '@angular/core/rxjs-interop';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { skip } from 'rxjs';
import { maxHotelPrice } from '@app/core/constants';
import { HotelFilterFootComponent } from '@app/hotel/search/filter-tabs/filter-foot.component';
import { HotelPriceRangeComponent } from '@app/hotel/search/price-range/price-range.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { IntHotelFilterOptions } from '@app/shared/format/hotel/int-hotel-filter-options';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import type { DiamondOption, PriceRangeCondition } from '../../records';
import { IntHotelPriceChoice, conditionOf, withTapped } from './price-condition';

/**
 * The filter for the price and the grade (diamonds) of international hotels. It is a panel in the hotel list,
 * and a modal in the search form.
 */
@Component({
  selector: 'app-price-range',
  imports: [HotelFilterFootComponent, HotelPriceRangeComponent, SheetHeadComponent, ThrottleClickDirective],
  template: `
    @if (isModal()) {
      <app-sheet-head text="价格/钻级" (leave)="close()" />
    }
    <div class="choices">
      <app-hotel-price-range [choice]="price()" [hasShortcuts]="false" />
      <h3>钻级</h3>
      <div class="levels">
        @for (diamond of diamonds(); track diamond.title) {
          <button
            type="button"
            class="mvr-cell"
            [attr.aria-pressed]="diamond.selected"
            (throttleClick)="selectDiamond(diamond)"
          >
            {{ diamond.title }}
          </button>
        }
      </div>
    </div>
    <app-hotel-filter-foot clearText="重置" (clear)="reset()" (done)="onClickPriceOk()" />
  `,
  styles: `
    .choices {
      padding: 16px 16px 12px;
    }
    h3 {
      margin: 12px 0 8px;
      font-size: 15px;
      font-weight: 600;
    }
    .levels {
      display: grid;
      grid-template-columns: repeat(3, 1fr);
      gap: 8px;
    }
  `,
  host: { '[class.mvr-sheet]': 'isModal()' },
})
export class PriceRangeComponent {
  /**
   * Optional, because outside a modal there is no token to inject, and `inject` would throw.
   */
  private readonly window = inject(IonModalToken, { optional: true });
  readonly condition = input<PriceRangeCondition>();
  readonly isModal = input(false);
  /** Emits the current choice on "确定". */
  readonly done = output<PriceRangeCondition>();

  protected readonly price = linkedSignal(() => {
    const { priceFrom = 0, priceTo = maxHotelPrice } = this.condition() ?? {};
    // A range that covers the whole scale counts as no choice. With a maximum of 1000, 0 to 1000
    // becomes undefined, while 300 to 1000 stays a range.
    const isAny = !priceFrom && priceTo >= maxHotelPrice;
    // `IntHotelPriceChoice` sets signals of its own, which is not allowed in a reactive computation.
    return untracked(() => new IntHotelPriceChoice(isAny ? undefined : [{ priceFrom, priceTo }]));
  });
  /**
   * Takes over only the selection, matched by title; the options themselves come from the full
   * list. Without `diamonds` in the condition the list keeps its initial selection, whereas an
   * empty array deselects every option.
   */
  protected readonly diamonds = linkedSignal(() => {
    const chosen = this.condition()?.diamonds?.map(({ title }) => title);
    return IntHotelFilterOptions.getDiamondList().map((one): DiamondOption =>
      chosen ? { ...one, selected: chosen.includes(one.title) } : one,
    );
  });
  /**
   * Without a range, `conditionOf` fills in 0 and the maximum. It returns a new object each time,
   * so a recomputation reaches `change` even if the values are equal.
   */
  private readonly result = computed(() => conditionOf(this.price().ranges()?.[0], this.diamonds()));
  /** Emits each change of the choice. */
  readonly change = outputFromObservable(toObservable(this.result).pipe(skip(1)));

  protected selectDiamond({ title }: DiamondOption): void {
    // Replaces the whole list, because one tap can alter other options: choosing "不限" deselects
    // the grades.
    this.diamonds.update(all => withTapped(all, title));
  }

  /**
   * Returns to the state without any condition, not to the `condition` input. The modal stays
   * open, and `done` still waits for the user to confirm.
   */
  protected reset(): void {
    this.price().reset();
    this.diamonds.set(IntHotelFilterOptions.getDiamondList());
  }

  protected onClickPriceOk(): void {
    this.done.emit(this.result());
    // The opener of the modal receives the condition as dismissal data. `close` passes no data,
    // which tells a cancelled choice from a confirmed one.
    if (this.isModal()) void this.window?.dismiss({ condition: this.result() });
  }

  protected close(): void {
    void this.window?.dismiss();
  }
}
