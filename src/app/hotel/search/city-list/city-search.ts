import type { HotelCityRecord } from '@app/shared/resources/records';
import { sortedBy } from '@app/shared/resources/text-order';

type Match = (name: string, term: string) => boolean;

const filterCities = (cities: readonly HotelCityRecord[], term: string, fits: Match): HotelCityRecord[] =>
  sortedBy(
    cities.filter(
      ({ name, pinyinName, pinyinShortName }) =>
        pinyinName && [name, pinyinName, pinyinShortName].some(text => text && fits(text, term)),
    ),
    city => city.pinyinName,
  );

/** "广州市" is searched as 广州, but 沙市 is a city name. */
export function prepareSearchTerm(text: string): string {
  return (text.length > 2 && text.endsWith('市') ? text.slice(0, -1) : text).toLowerCase();
}

/** Cities whose name, pinyin or initials start with the text. */
export const searchCities = (cities: readonly HotelCityRecord[], text: string): HotelCityRecord[] =>
  filterCities(cities, prepareSearchTerm(text), (name, term) => name.startsWith(term));

/** If no city starts with the text: cities that contain its first letter, its first two, and so on. */
export const similarCities = (cities: readonly HotelCityRecord[], text: string): HotelCityRecord[] =>
  [...text].flatMap((_letter, index) =>
    filterCities(cities, [...text].slice(0, index + 1).join(''), (name, term) => name.includes(term)),
  );

const recentLimit = 15;

/** The latest city first, each city once. */
export const withRecentCity = (
  recent: readonly HotelCityRecord[],
  city: HotelCityRecord,
): HotelCityRecord[] => [city, ...recent.filter(({ code }) => code !== city.code)].slice(0, recentLimit);
