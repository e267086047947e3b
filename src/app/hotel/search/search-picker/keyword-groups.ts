import type { HotelCityBaseInfo } from '@app/shared/resources/records';
import type { HotelTipWordType } from '../../hotel-constants';
import type { HotelBrand, HotelTipWord } from '../../records';
import { locationGroups } from '../filters/location/location-groups';

/** A group of suggestions on the keyword page. */
export interface HotelKeywordGroup {
  type: 'history' | HotelTipWordType;
  list: readonly HotelTipWord[];
  /** Whether the group has a button that clears it. */
  clear?: boolean;
  canExpand?: boolean;
}

/** The number of items in a collapsed group. */
export const foldedCount = 8;

interface Sources {
  history: readonly HotelTipWord[];
  brands: readonly HotelBrand[];
  city?: HotelCityBaseInfo;
}

/** The groups of the keyword page. Groups without items are left out. */
export function keywordGroups({ history, brands, city = {} }: Sources): HotelKeywordGroup[] {
  const places = locationGroups(city).map(({ type, list }): HotelKeywordGroup => ({
    type,
    // Business zones have no code, so their name is used.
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
