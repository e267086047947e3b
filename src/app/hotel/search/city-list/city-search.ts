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

/**
 * Removes 市 from the end of the text, so that "广州市" finds 广州. Names with two characters, such as 沙市, keep it.
 */
export function prepareSearchTerm(text: string): string {
  return (text.length > 2 && text.endsWith('市') ? text.slice(0, -1) : text).toLowerCase();
}

/** Finds cities whose name, pinyin or initials start with the text. */
export const searchCities = (cities: readonly HotelCityRecord[], text: string): HotelCityRecord[] =>
  filterCities(cities, prepareSearchTerm(text), (name, term) => name.startsWith(term));

/**
 * The cities to suggest if no city starts with the text that the user has typed. For "北京x", lists the cities
 * with 北 in their name, then those with 北京, then those with 北京x. So a city can appear several times.
 */
export const similarCities = (cities: readonly HotelCityRecord[], text: string): HotelCityRecord[] =>
  [...text].flatMap((_letter, index) =>
    filterCities(cities, [...text].slice(0, index + 1).join(''), (name, term) => name.includes(term)),
  );

const recentLimit = 15;

/** The recently chosen cities with `city` in front. Each city is listed once. */
export const withRecentCity = (
  recent: readonly HotelCityRecord[],
  city: HotelCityRecord,
): HotelCityRecord[] => [city, ...recent.filter(({ code }) => code !== city.code)].slice(0, recentLimit);
