import { maxHotelPrice } from '@app/core/constants';
import type { HotelPriceCondition } from '@app/hotel/records';
import { HotelPriceChoice, priceStep } from '@app/hotel/search/price-range/price-choice';
import {
  type HotelPriceRange,
  IntHotelFilterOptions,
} from '@app/shared/format/hotel/int-hotel-filter-options';
import type { DiamondOption, IntHotelSearchFilter, PriceRangeCondition } from '../../records';

/** Keeps the two knobs of the price slider apart when the user drags them to the same price. */
export class IntHotelPriceChoice extends HotelPriceChoice {
  override endDrag(range: HotelPriceRange): void {
    if (range.lower !== range.upper) return super.endDrag(range);
    const lower = Math.min(range.lower, maxHotelPrice - priceStep);
    this.put({ lower, upper: lower + priceStep });
  }

  /** For hotels abroad, 1000 means no upper limit. */
  protected override describe(range: HotelPriceRange): string {
    return IntHotelFilterOptions.getPriceDesc(range).desc || '不限';
  }
}

/** The filter condition for a price range and the selected diamonds. Without a range, any price matches. */
export function conditionOf(
  range: HotelPriceCondition | undefined,
  all: readonly DiamondOption[],
): PriceRangeCondition {
  const priceFrom = Math.min(range?.priceFrom ?? 0, maxHotelPrice - priceStep);
  const priceTo = Math.min(range?.priceTo ?? maxHotelPrice, maxHotelPrice);
  const { desc } = IntHotelFilterOptions.getPriceDesc({ lower: priceFrom, upper: priceTo });
  return { priceFrom, priceTo, desc, diamonds: all.filter(({ selected }) => selected) };
}

/**
 * Returns the diamond levels after a tap on one of them. If the user has now selected all levels, only "不限"
 * (any level) is selected instead. A tap on "不限" deselects all levels.
 */
export function withTapped(all: readonly DiamondOption[], title: string): DiamondOption[] {
  const next = all.map(one => (one.title === title ? { ...one, selected: !one.selected } : one));
  const tapped = next.find(one => one.title === title);
  if (tapped?.value) {
    const isAll = next.every(one => one.selected || !one.value);
    return next.map(one => ({ ...one, selected: one.value ? one.selected && !isAll : isAll }));
  }
  return next.map(one => (one.value && tapped?.selected ? { ...one, selected: false } : one));
}

/** The filter fields of the search request. The option "不限" has an empty value, which is not sent. */
export const filterOf = (
  condition: PriceRangeCondition | undefined,
): Pick<IntHotelSearchFilter, 'priceCondition' | 'priceRange' | 'starRatings'> => ({
  priceCondition: condition,
  priceRange: condition && { from: condition.priceFrom ?? 0, to: condition.priceTo ?? maxHotelPrice },
  starRatings: condition?.diamonds?.map(({ value }) => value).filter(Boolean) ?? [],
});

export const descOf = (condition: PriceRangeCondition | undefined): string =>
  [condition?.desc, IntHotelFilterOptions.getDiamondDesc(condition?.diamonds ?? [])].filter(Boolean).join();
