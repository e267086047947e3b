/*
 * Prepares airport records for choosing a foreign city: it ranks popular cities, groups cities by
 * continent and country, and updates the search history. For the grouping, airports are split by
 * continent, then by country, and reduced to one entry per city. Asia is divided further into
 * groups of its own, and an order number puts the groups in sequence. Records are copied before
 * they are changed.
 */
import { groupBy } from '@app/shared/format/group-by';
import type { AirportRecord, CityItem } from './records';

export const ContinentNames: Readonly<Record<string, string>> = {
  HistoryOrHot: '历史/热门',
  HongKongMacaoAndTaiwanOfChina: '中国港澳台',
  SoutheastAsia: '东南亚',
  JapanKorea: '日韩',
  Europe: '欧洲',
  America: '美洲',
  AsisaOther: '亚洲其他',
  Oceania: '大洋洲',
  Africa: '非洲',
};

export const HongKongCityCode = 'HKG';
export const MacaoCityCode = 'MFM';
export const JapanKoreaCountryCodes: readonly string[] = ['KR', 'JP'];
/**
 * Asian countries other than CN that are neither here nor in `JapanKoreaCountryCodes` go into
 * `AsisaOther`.
 */
export const SoutheastAsiaCountryCodes: readonly string[] = [
  'TH',
  'KH',
  'MY',
  'PH',
  'SG',
  'ID',
  'VN',
  'MM',
  'LA',
  'LK',
  'MV',
];

/**
 * The `order` of a continent is its index here plus 1: Europe has index 3 and gets 4. An unknown
 * code gives -1 + 1 = 0.
 */
const continentOrder = [
  'HongKongMacaoAndTaiwanOfChina',
  'SoutheastAsia',
  'JapanKorea',
  'Europe',
  'America',
  'AsisaOther',
  'Oceania',
  'Africa',
];

export interface CountryGroup {
  countryCode?: string;
  countryNameCnShort?: string;
  list: AirportRecord[];
  expand: boolean;
}

export interface ContinentGroup {
  continentCode: string;
  continentName?: string;
  order: number;
  list: CountryGroup[];
}

/** Returns the most popular cities. A city's popularity is the sum of the popularity of its airports. */
export function getHotIntCities(cities: readonly AirportRecord[], count = 24): AirportRecord[] {
  const byCode = new Map<string | undefined, AirportRecord>();
  for (const city of cities) {
    const held = byCode.get(city.cityCode);
    // `held` carries the sum so far: airports with 3 and 4 give 7, and a third with 2 gives 9. The
    // latest record is kept, but in the place of the first.
    byCode.set(city.cityCode, held ? { ...city, cityInternationalHotIndex: heat(held) + heat(city) } : city);
  }
  return [...byCode.values()]
    .sort((a, b) => heat(b) - heat(a))
    .slice(0, count)
    .map(asCity);
}

export function groupIntCitiesByContinent(cities: readonly AirportRecord[]): ContinentGroup[] {
  const continents = groupByContinent(cities);
  // Must come first: an unknown continent also has the order 0, and the stable sort then leaves it
  // behind Hong Kong, Macao and Taiwan.
  const groups = asiaGroups(countryGroups(continents.get('Asia') ?? []));
  for (const [code, list] of continents) {
    if (code !== 'Asia') groups.push(continentGroup(code, countryGroups(list)));
  }
  return groups.sort((a, b) => a.order - b.order);
}

/** Adds the selected city or airport at the start of the search history, which has up to 16 entries. */
export function pushCityHistory<T extends CityItem | AirportRecord>(item: T, history: readonly T[]): T[] {
  // The old entry decides what is compared: the city code for a city, its own code for an airport.
  // Without a match the index is -1, so nothing is removed and a 17th entry falls off the end.
  const same = history.findIndex(old =>
    old.isCity ? old.cityCode === item.cityCode : old.code === item.code,
  );
  return [item, ...history.filter((_, index) => index !== same)].slice(0, 16);
}

/**
 * Both city codes come from `cityIataCode`, not from the record's `cityCode`.
 */
export function airportToCityItem(airport: AirportRecord): CityItem {
  return {
    cityName: airport.cityNameCn,
    innerCityCode: airport.cityIataCode,
    cityCode: airport.cityIataCode,
    code: airport.code,
    name: airport.nameCnShort,
    countryCode: airport.countryCode,
    wasDomestic: airport.wasDomestic,
    wasInternational: airport.wasInternational,
    isCity: false,
    cityFirstLetter: airport.cityPinYin?.charAt(0),
  };
}

export const airportsToCityItems = (list: readonly AirportRecord[]): CityItem[] =>
  list.map(airportToCityItem);

export function uniqueCitiesByCode<T extends { cityCode?: string }>(
  list: readonly T[],
): (T & { isCity: true })[] {
  const seen = new Set<string | undefined>();
  // Keeps the first item of each city. `add` returns the set, which is truthy, so one expression
  // both tests and remembers the code.
  return list
    .filter(({ cityCode }) => !seen.has(cityCode) && seen.add(cityCode))
    .map(item => ({ ...item, isCity: true }));
}

export const groupByContinent = (list: readonly AirportRecord[]) =>
  groupBy(list, item => item.continentCode ?? '');

export const groupByCountry = (list: readonly AirportRecord[]) =>
  groupBy(list, item => item.countryCode ?? '');

export const IntCityUtils = {
  getHotIntCities,
  groupIntCitiesByContinent,
  pushCityHistory,
  airportToCityItem,
  airportsToCityItems,
  uniqueCitiesByCode,
  groupByContinent,
  groupByCountry,
};

/**
 * The index can be a text: "3" becomes 3, since `+` would join texts. A missing or unreadable
 * value becomes 0.
 */
const heat = (city: AirportRecord): number => Number(city.cityInternationalHotIndex) || 0;

function asCity(airport: AirportRecord): AirportRecord {
  // `delete` would otherwise remove the names from the caller's record.
  const city: AirportRecord = { ...airport, isCity: true };
  delete city.name;
  delete city.countryNameCnShort;
  return city;
}

/**
 * The country's name is read from the original records, because `asCity` removes it.
 */
function countryGroups(airports: readonly AirportRecord[]): CountryGroup[] {
  return [...groupByCountry(airports)].map(([countryCode, list]) => ({
    countryCode,
    countryNameCnShort: list[0].countryNameCnShort,
    list: uniqueCitiesByCode(list.map(asCity).sort((a, b) => compareText(letter(a), letter(b)))),
    expand: false,
  }));
}

/**
 * A city without a letter comes after those with capital letters, since "Z" < "a".
 */
const letter = (city: AirportRecord): string => city.cityFirstLetter || 'a';
const compareText = (a: string, b: string): number => (a < b ? -1 : a > b ? 1 : 0);

function continentGroup(continentCode: string, list: CountryGroup[]): ContinentGroup {
  return {
    continentCode,
    continentName: ContinentNames[continentCode],
    order: continentOrder.indexOf(continentCode) + 1,
    list,
  };
}

/**
 * Only the group for China depends on a match. The other three are returned even if they are
 * empty.
 */
function asiaGroups(countries: CountryGroup[]): ContinentGroup[] {
  const china = countries.find(country => country.countryCode === 'CN');
  const others = countries.filter(country => country !== china);
  const take = (wanted: (code: string) => boolean) =>
    others.filter(country => wanted(country.countryCode ?? ''));
  const isSoutheast = (code: string) => SoutheastAsiaCountryCodes.includes(code);
  const isJapanKorea = (code: string) => JapanKoreaCountryCodes.includes(code);
  return [
    // The groups are sorted by `order`. With 0, Hong Kong, Macao and Taiwan come before all continents.
    ...(china
      ? [{ ...continentGroup('HongKongMacaoAndTaiwanOfChina', chineseRegions(china.list)), order: 0 }]
      : []),
    continentGroup('SoutheastAsia', take(isSoutheast)),
    continentGroup('JapanKorea', take(isJapanKorea)),
    continentGroup(
      'AsisaOther',
      take(code => !isSoutheast(code) && !isJapanKorea(code)),
    ),
  ];
}

/**
 * `countryCode` holds a city code here, because these cities share the country CN. Regions without
 * cities are left out, and cities other than HKG and MFM go into the last region.
 */
function chineseRegions(cities: AirportRecord[]): CountryGroup[] {
  const regions: CountryGroup[] = [];
  const add = (list: AirportRecord[], countryCode?: string, countryNameCnShort?: string) => {
    if (list.length) regions.push({ countryCode, countryNameCnShort, list, expand: false });
  };
  for (const code of [HongKongCityCode, MacaoCityCode]) {
    const list = cities.filter(city => city.cityCode === code);
    add(list, code, list[0]?.cityName);
  }
  const taiwan = cities.filter(city => city.cityCode !== HongKongCityCode && city.cityCode !== MacaoCityCode);
  add(taiwan, taiwan[0]?.cityCode, '中国台湾');
  return regions;
}
