import { TimeSlots } from '@app/core/constants';
import { CommonUtils } from '@app/shared/format/common-utils';
import type { SearchFilterGroup, SearchFilterItem } from '@app/shared/format/search-filter-types';
import type { BunkInfo, FlightInfo } from '../shared/flight-records';
import { allPlaneTypesOption } from './flight-constants';

const priceOf = (bunk: BunkInfo): number => bunk.adultPrice?.factBunkPrice ?? Infinity;

/** What the filters of a flight list are made of. */
export const FlightFilterHelper = {
  getPlaneType(flights: readonly { readonly planeType?: string }[]): { key: string; value: string }[] {
    const types = new Set(flights.map(flight => flight.planeType).filter(type => !!type) as string[]);
    return [{ ...allPlaneTypesOption }, ...[...types].map(type => ({ key: type, value: type }))];
  },

  /** The first of the cheapest cabins of these kinds that cost at least the floor. */
  getMinPriceBunk(flight: Pick<FlightInfo, 'bunks'>, bunkTypes: string, floor = 0): BunkInfo | undefined {
    let cheapest: BunkInfo | undefined;
    for (const bunk of (flight.bunks ?? []).filter(CommonUtils.filterBunk(bunkTypes))) {
      if (priceOf(bunk) >= floor && (!cheapest || priceOf(bunk) < priceOf(cheapest))) cheapest = bunk;
    }
    return cheapest;
  },

  /** What is charged less than the printed price. */
  calcSalePrice: ({ adultPrice }: Pick<BunkInfo, 'adultPrice'>): number =>
    adultPrice ? (adultPrice.bunkPrice ?? adultPrice.factBunkPrice) - adultPrice.factBunkPrice : 0,

  /** Whether the time, "HH:mm", lies in the chosen slot; a time between two slots lies in both. */
  dateTimeCompare(slot: number, item: SearchFilterItem, time: string): boolean {
    const { from, to } = TimeSlots[slot - 1];
    return item.isSelected && time >= from && time <= to;
  },

  /** Copies with the chosen items only. The key "all" is no choice; other first items are. */
  getSelectedFilters(groups: readonly SearchFilterGroup[]): SearchFilterGroup[] {
    return groups
      .map(group => ({
        ...group,
        items: structuredClone(group.items.filter(item => item.isSelected && item.keyValue.key !== 'all')),
      }))
      .filter(group => group.items.length > 0);
  },
};
