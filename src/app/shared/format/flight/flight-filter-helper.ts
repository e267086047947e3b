import { TimeSlots } from '@app/core/constants';
import { CommonUtils } from '@app/shared/format/common-utils';
import { sumOfYuan } from '@app/shared/format/money';
import type { SearchFilterGroup, SearchFilterItem } from '@app/shared/format/search-filter-types';
import type { BunkInfo, FlightInfo } from '@app/flight/shared/flight-records';
import { allPlaneTypesOption } from '@app/core/constants/flight-lists';

/**
 * Returns NaN for a cabin without a price. Comparisons with NaN are always false. So `getMinPriceBunk`, which
 * looks for cabins that cost at least a certain amount, leaves out cabins without a price.
 */
const priceOf = (bunk: BunkInfo): number => bunk.adultPrice?.factBunkPrice ?? NaN;

const cheapestOf = (bunks: readonly BunkInfo[]): BunkInfo | undefined =>
  bunks.length ? bunks.reduce((best, bunk) => (priceOf(bunk) < priceOf(best) ? bunk : best)) : undefined;

/** Creates filter options for flight lists, and tests flights and cabins against the selected ones. */
export const FlightFilterHelper = {
  getPlaneType(flights: readonly { readonly planeType?: string }[]): { key: string; value: string }[] {
    const types = new Set(flights.map(flight => flight.planeType).filter(type => !!type) as string[]);
    return [{ ...allPlaneTypesOption }, ...[...types].map(type => ({ key: type, value: type }))];
  },

  /**
   * Returns the cheapest cabin of the given types that costs at least `floor`. Sold-out cabins are returned
   * only if there are no others.
   */
  getMinPriceBunk(flight: Pick<FlightInfo, 'bunks'>, bunkTypes: string, floor = 0): BunkInfo | undefined {
    const offered = (flight.bunks ?? []).filter(
      bunk => CommonUtils.filterBunk(bunkTypes)(bunk) && priceOf(bunk) >= floor,
    );
    const free = offered.filter(bunk => bunk.remainNum);
    return cheapestOf(free.length ? free : offered);
  },

  /** How much less the passenger pays than the printed fare. */
  calcSalePrice: ({ adultPrice }: Pick<BunkInfo, 'adultPrice'>): number =>
    adultPrice?.bunkPrice ? sumOfYuan(adultPrice.bunkPrice, -adultPrice.factBunkPrice) : 0,

  /**
   * Whether a departure time ("HH:mm") is in the selected time slot. A time on the border of two slots is in
   * both.
   */
  dateTimeCompare(slot: number, item: Pick<SearchFilterItem, 'isSelected'>, time: string): boolean {
    const { from, to } = TimeSlots[slot - 1];
    return item.isSelected && time >= from && time <= to;
  },

  /**
   * Returns copies of the filter groups that contain only the selected options. "all" sets no limit, so it is
   * left out.
   */
  getSelectedFilters(groups: readonly SearchFilterGroup[]): SearchFilterGroup[] {
    return groups
      .map(group => ({
        ...group,
        items: structuredClone(group.items.filter(item => item.isSelected && item.keyValue.key !== 'all')),
      }))
      .filter(group => group.items.length > 0);
  },
};
