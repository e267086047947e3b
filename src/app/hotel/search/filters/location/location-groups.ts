import type { HotelCityBaseInfo } from '@app/shared/resources/records';
import { HotelTipWordType } from '../../../hotel-constants';

export interface HotelLocationItem {
  name: string;
  type: HotelTipWordType;
  /** Of districts only. */
  code?: string;
  /** The stations of a metro line, which is no place itself. */
  list?: HotelLocationItem[];
}

export interface HotelLocationGroup {
  type: HotelTipWordType;
  list: HotelLocationItem[];
}

/** What is open, and which place is chosen. */
export interface HotelLocationChoice {
  group?: HotelLocationGroup;
  line?: HotelLocationItem;
  place?: HotelLocationItem;
}

const hubTypes: readonly string[] = ['RailwayStation', 'ExaminationPoint', 'Airport'];

/** The places of a city by kind. Districts, business zones and metro lines always have their group. */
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

/** Whether this is the place, or the line of its station. */
export function hasPlace(item: HotelLocationItem, place: HotelLocationItem | undefined): boolean {
  if (item.list) return item.list.some(station => hasPlace(station, place));
  return item.name === place?.name && item.type === place.type;
}

/** Opens a group; of the metro lines the one with the chosen station, else the first. */
export function openGroup(group: HotelLocationGroup, place?: HotelLocationItem): HotelLocationChoice {
  const line = group.list.find(item => item.list && hasPlace(item, place)) ?? group.list[0];
  return { group, line: line?.list && line, place };
}

/** Where the panel begins: at the place of the search, else at the districts. */
export function openPlace(
  groups: readonly HotelLocationGroup[],
  type?: string,
  name?: string,
): HotelLocationChoice {
  const group = groups.find(candidate => candidate.type === type);
  const place = group?.list.flatMap(item => item.list ?? [item]).find(item => item.name === name);
  return openGroup(place ? group! : groups[0], place);
}

/** A tap in the second or third column: opens a line or chooses a place. */
export function tapItem(choice: HotelLocationChoice, item: HotelLocationItem): HotelLocationChoice {
  return item.list ? { ...choice, line: item } : { ...choice, place: item };
}
