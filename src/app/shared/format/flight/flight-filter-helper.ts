import { TimeSlots } from '@app/core/constants';
import { CommonUtils } from '@app/shared/format/common-utils';
import { sumOfYuan } from '@app/shared/format/money';
import type { SearchFilterGroup, SearchFilterItem } from '@app/shared/format/search-filter-types';
import type { BunkInfo, FlightInfo } from '@app/flight/shared/flight-records';
import { allPlaneTypesOption } from '@app/core/constants/flight-lists';

/** NaN for a cabin without a fare, so that every price comparison fails. */
const priceOf = (bunk: BunkInfo): number => bunk.adultPrice?.factBunkPrice ?? NaN;

const cheapestOf = (bunks: readonly BunkInfo[]): BunkInfo | undefined =>
  bunks.length ? bunks.reduce((best, bunk) => (priceOf(bunk) < priceOf(best) ? bunk : best)) : undefined;

/** Options and tests for the filters of a flight list. */
export const FlightFilterHelper = {
  getPlaneType(flights: readonly { readonly planeType?: string }[]): { key: string; value: string }[] {
    const types = new Set(flights.map(flight => flight.planeType).filter(type => !!type) as string[]);
    return [{ ...allPlaneTypesOption }, ...[...types].map(type => ({ key: type, value: type }))];
  },

  /**
   * The first of the cheapest cabins of these kinds that cost at least `floor`. Cabins that are sold out
   * count only if all of them are.
   */
  getMinPriceBunk(flight: Pick<FlightInfo, 'bunks'>, bunkTypes: string, floor = 0): BunkInfo | undefined {
    const offered = (flight.bunks ?? []).filter(
      bunk => CommonUtils.filterBunk(bunkTypes)(bunk) && priceOf(bunk) >= floor,
    );
    const free = offered.filter(bunk => bunk.remainNum);
    return cheapestOf(free.length ? free : offered);
  },

  /** The discount from the printed price. */
  calcSalePrice: ({ adultPrice }: Pick<BunkInfo, 'adultPrice'>): number =>
    adultPrice?.bunkPrice ? sumOfYuan(adultPrice.bunkPrice, -adultPrice.factBunkPrice) : 0,

  /** Whether the time, "HH:mm", lies in the chosen slot; a time between two slots lies in both. */
  dateTimeCompare(slot: number, item: Pick<SearchFilterItem, 'isSelected'>, time: string): boolean {
    const { from, to } = TimeSlots[slot - 1];
    return item.isSelected && time >= from && time <= to;
  },

  /** Copies of the groups with the chosen items only. An item with the key "all" is not a choice. */
  getSelectedFilters(groups: readonly SearchFilterGroup[]): SearchFilterGroup[] {
    return groups
      .map(group => ({
        ...group,
        items: structuredClone(group.items.filter(item => item.isSelected && item.keyValue.key !== 'all')),
      }))
      .filter(group => group.items.length > 0);
  },
};
