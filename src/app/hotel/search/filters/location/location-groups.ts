import type { HotelCityBaseInfo } from '@app/shared/resources/records';
import { HotelTipWordType } from '../../../hotel-constants';

export interface HotelLocationItem {
  name: string;
  type: HotelTipWordType;
  /** The code of a district. Other places have none. */
  code?: string;
  /** The stations of a metro line. The line itself can't be chosen. */
  list?: HotelLocationItem[];
}

export interface HotelLocationGroup {
  type: HotelTipWordType;
  list: HotelLocationItem[];
}

/**
 * The state of the panel with the places of a city: the open group of places, the open metro line and the
 * chosen place.
 */
export interface HotelLocationChoice {
  group?: HotelLocationGroup;
  line?: HotelLocationItem;
  place?: HotelLocationItem;
}

const hubTypes: readonly string[] = ['RailwayStation', 'ExaminationPoint', 'Airport'];

/**
 * The places of a city, grouped by type. The groups for districts, business zones and metro lines exist even
 * if they are empty.
 */
export function locationGroups(city: HotelCityBaseInfo): HotelLocationGroup[] {
  const group = (
    type: HotelTipWordType,
    items: readonly Omit<HotelLocationItem, 'type'>[] = [],
  ): HotelLocationGroup => ({ type, list: items.map(item => ({ ...item, type })) });
  return [
    group(
      'District',
      city.counties?.map(({ name, code }) => ({ name, code })),
    ),
    group(
      'BusinessZone',
      city.businessZones?.map(({ nameCn: name }) => ({ name })),
    ),
    group(
      'MetroStation',
      city.metros?.map(({ name, stations }) => ({
        name,
        list: (stations ?? []).map(station => ({ name: station.name, type: 'MetroStation' })),
      })),
    ),
    ...(city.hotPorts ?? [])
      .filter(({ typeName }) => hubTypes.includes(typeName))
      .map(({ typeName, hotPorts }) =>
        group(
          typeName as HotelTipWordType,
          hotPorts?.map(({ name }) => ({ name })),
        ),
      ),
  ];
}

/** True if `item` is `place`, or if it is a metro line and `place` is one of its stations. */
export function hasPlace(item: HotelLocationItem, place: HotelLocationItem | undefined): boolean {
  if (item.list) return item.list.some(station => hasPlace(station, place));
  return item.name === place?.name && item.type === place.type;
}

/** Opens a group. For metro lines it also opens the line of the chosen station, else the first line. */
export function openGroup(group: HotelLocationGroup, place?: HotelLocationItem): HotelLocationChoice {
  const line = group.list.find(item => item.list && hasPlace(item, place)) ?? group.list[0];
  return { group, line: line?.list && line, place };
}

/** The state of the panel when it opens: the group of the searched place, else the districts. */
export function openPlace(
  groups: readonly HotelLocationGroup[],
  type?: string,
  name?: string,
): HotelLocationChoice {
  const group = groups.find(candidate => candidate.type === type);
  const place = group?.list.flatMap(item => item.list ?? [item]).find(item => item.name === name);
  return openGroup(place ? group! : groups[0], place);
}

/** Handles a tap in the second or third column: opens a metro line or chooses a place. */
export function tapItem(choice: HotelLocationChoice, item: HotelLocationItem): HotelLocationChoice {
  return item.list ? { ...choice, line: item } : { ...choice, place: item };
}
