import type { AirportRecord } from '@app/shared/resources/records';
import {
  type ContinentGroup,
  ContinentNames,
  type CountryGroup,
  airportsToCityItems,
  getHotIntCities,
  groupIntCitiesByContinent,
  uniqueCitiesByCode,
} from '@app/shared/resources/int-city-utils';
import { sortedBy } from '@app/shared/resources/text-order';
import type { CityIndexItem } from '@app/shared/ui/city-index-bar/city-groups';
import { type FlightPlace, getCityName } from '@app/flight/shared/places';

export type PlaceOption = CityIndexItem<FlightPlace>;

/** Marks the record as a city or an airport, since the gateway's records have no such field. */
const asPlace = (record: AirportRecord, isCity: boolean): FlightPlace => ({ ...record, isCity });

export const hotOptions = (cities: readonly AirportRecord[]): PlaceOption[] =>
  cities.map(city => ({
    key: city.cityCode ?? '',
    value: city.cityName ?? '',
    letter: city.cityPinYin?.charAt(0),
    extraInfo: { ...asPlace(city, true), wasInternational: false },
  }));

export const historyOptions = (places: readonly FlightPlace[]): PlaceOption[] =>
  places.map(place => ({
    key: place.code,
    value: getCityName(place) ?? '',
    letter: place.cityFirstLetter,
    extraInfo: place,
  }));

/** Returns one entry for each city, in alphabetical order. */
export function cityOptions(airports: readonly AirportRecord[]): PlaceOption[] {
  const seen = new Set<string | undefined>();
  const cities = airports.filter(({ innerCityCode }) => !seen.has(innerCityCode) && seen.add(innerCityCode));
  return sortedBy(cities, city => city.cityPinYin || 'a').map(
    ({ name: _name, countryCode: _country, ...city }) => {
      const cityFirstLetter = city.cityPinYin?.charAt(0) || 'a';
      const extraInfo = { ...asPlace(city, true), cityFirstLetter };
      return { key: city.code, value: city.cityName ?? '', letter: cityFirstLetter, extraInfo };
    },
  );
}

/** Returns the search results of the airport page: first the cities, then their airports. */
export function searchResults(airports: readonly AirportRecord[]): FlightPlace[] {
  const found = airportsToCityItems(airports);
  return [...uniqueCitiesByCode(found), ...found];
}

/**
 * Returns the groups of the international list: the user's earlier choices, the most popular places, then the
 * continents.
 */
export function continentsOf(
  airports: readonly AirportRecord[],
  history: readonly FlightPlace[],
): ContinentGroup[] {
  const block = (countryCode: string, countryNameCnShort: string, list: AirportRecord[]): CountryGroup => ({
    countryCode,
    countryNameCnShort,
    list,
    expand: false,
  });
  const list = [
    block('History', '历史搜索', [...history]),
    block('Hot', '热门城市', getHotIntCities(airports)),
  ].filter(({ list }) => list.length);
  const continentCode = 'HistoryOrHot';
  const first = { continentCode, continentName: ContinentNames[continentCode], order: 0, list };
  return [first, ...groupIntCitiesByContinent(airports)];
}
