import type { HotelCityBaseInfo } from '@app/shared/resources/records';
import type { HotelTipWordType } from '../../hotel-constants';
import type { HotelBrand, HotelTipWord } from '../../records';
import { locationGroups } from '../filters/location/location-groups';

/** One block of ready-made choices. */
export interface HotelKeywordGroup {
  type: 'history' | HotelTipWordType;
  list: readonly HotelTipWord[];
  /** Shows the way to empty it. */
  clear?: boolean;
  canExpand?: boolean;
}

/** Items that a folded block shows. */
export const foldedCount = 8;

interface Sources {
  history: readonly HotelTipWord[];
  brands: readonly HotelBrand[];
  city?: HotelCityBaseInfo;
}

/** Blocks without items are left out. */
export function keywordGroups({ history, brands, city = {} }: Sources): HotelKeywordGroup[] {
  const places = locationGroups(city).map(({ type, list }): HotelKeywordGroup => ({
    type,
    // A business zone has no code but its name.
    list: type === 'BusinessZone' ? list.map(zone => ({ ...zone, code: zone.name })) : list,
    canExpand: type === 'MetroStation' || list.length > foldedCount,
  }));
  const all: HotelKeywordGroup[] = [
    { type: 'history', list: history.filter(({ name }) => name), clear: true },
    { type: 'Brand', list: brands, canExpand: brands.length > foldedCount },
    ...places,
  ];
  return all.filter(({ list }) => list.length);
}
