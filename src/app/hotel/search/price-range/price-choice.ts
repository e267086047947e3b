import { computed, signal } from '@angular/core';
import { maxHotelPrice } from '@app/core/constants';
import {
  type HotelPriceRange,
  IntHotelFilterOptions,
} from '@app/shared/format/hotel/int-hotel-filter-options';
import type { HotelPriceCondition } from '../../records';

export const priceStep = 50;
export const HotelNoPriceLimit: Readonly<HotelPriceRange> = { lower: 0, upper: 100_000 };
export const HotelPriceShortcuts: readonly Readonly<HotelPriceRange>[] = [
  { lower: 0, upper: 150 },
  { lower: 150, upper: 300 },
  { lower: 300, upper: 450 },
  { lower: 450, upper: 600 },
  { lower: 600, upper: maxHotelPrice },
  { lower: maxHotelPrice, upper: HotelNoPriceLimit.upper },
];

export function shortcutLabel({ lower, upper }: HotelPriceRange): string {
  if (!lower) return `￥${upper}以下`;
  return lower >= maxHotelPrice ? `￥${lower}以上` : `￥${lower}-${upper}`;
}

const isSame = (a: HotelPriceRange, b: HotelPriceRange) => a.lower === b.lower && a.upper === b.upper;

/** The price range while the user chooses it, by a shortcut or with the slider. */
export class HotelPriceChoice {
  private readonly range = signal<HotelPriceRange>(HotelNoPriceLimit);
  readonly shortcutIndex = signal(-1);
  /**
   * The prices at which the app has put the two knobs of the slider. They don't change while the user drags a
   * knob, because that would pull the knob away from the finger.
   */
  readonly slider = signal<HotelPriceRange>(HotelNoPriceLimit);
  readonly priceDesc = computed(() =>
    isSame(this.range(), HotelNoPriceLimit) ? '不限' : this.describe(this.range()),
  );
  /** The price range as a search condition. Undefined if the user accepts any price. */
  readonly ranges = computed((): HotelPriceCondition[] | undefined => {
    const { lower, upper } = this.range();
    return isSame(this.range(), HotelNoPriceLimit) ? undefined : [{ priceFrom: lower, priceTo: upper }];
  });

  constructor(ranges?: readonly HotelPriceCondition[]) {
    if (!ranges?.length) return;
    const range = { lower: Number(ranges[0].priceFrom), upper: Number(ranges[0].priceTo) };
    this.shortcutIndex.set(HotelPriceShortcuts.findIndex(shortcut => isSame(shortcut, range)));
    this.put(range);
  }

  /** A second tap on the selected shortcut clears it. */
  setPriceRangeIndex(index: number): void {
    const next = index === this.shortcutIndex() ? -1 : index;
    this.shortcutIndex.set(next);
    this.put(HotelPriceShortcuts[next] ?? HotelNoPriceLimit);
  }

  reset(): void {
    this.setPriceRangeIndex(-1);
  }

  onPriceValueChange({ lower, upper }: HotelPriceRange): void {
    // Widens the range if both knobs are at the same price, because no hotel would match.
    const widened = lower === upper ? upper + priceStep : upper;
    this.range.set({ lower, upper: widened >= maxHotelPrice ? HotelNoPriceLimit.upper : widened });
    this.shortcutIndex.set(-1);
  }

  /** Called when the user releases the slider. */
  endDrag(range: HotelPriceRange): void {
    this.onPriceValueChange(range);
  }

  protected put(range: HotelPriceRange): void {
    this.range.set(range);
    this.slider.set({ ...range });
  }

  protected describe(range: HotelPriceRange): string {
    // `getPriceDesc` takes 1000 for no upper limit, but the shortcut "￥600-1000" finds no dearer hotels.
    if (range.upper === maxHotelPrice) return shortcutLabel(range);
    return IntHotelFilterOptions.getPriceDesc(range).desc || '不限';
  }
}
