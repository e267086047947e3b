import type { AirportRecord, CityGroup } from './records';
import { firstPositions, sortedBy } from './text-order';

/** Returns one airport for each city. Airports without a city are left out. */
export function oneAirportPerCity(airports: readonly AirportRecord[]): AirportRecord[] {
  const seen = new Set<string>();
  return airports.filter(({ cityCode }) => {
    if (!cityCode || seen.has(cityCode)) return false;
    seen.add(cityCode);
    return true;
  });
}

export function groupDomesticCities(cities: AirportRecord[]): CityGroup {
  const allCities = sortedBy(
    cities.filter(city => city.cityPinYin).map(city => ({ ...city, isCity: true })),
    city => city.cityPinYin,
  );
  const hotCities = allCities
    .filter(city => Number(city.cityHotIndex) > 0)
    .sort((a, b) => Number(b.cityHotIndex) - Number(a.cityHotIndex))
    .slice(0, 15);
  return { cities, allCities, hotCities, keysMap: firstPositions(allCities, city => city.cityPinYin) };
}

/**
 * Returns the airport that has a value in common with `wanted`. The fields of `wanted` are tried in their
 * order, so pass the code before the name: cities in different countries can have the same name.
 */
export function findPlace(
  airports: readonly AirportRecord[],
  wanted: Partial<AirportRecord>,
): AirportRecord | undefined {
  return (Object.keys(wanted) as (keyof AirportRecord)[])
    .filter(field => wanted[field])
    .map(field => airports.find(airport => airport[field] === wanted[field]))
    .find(Boolean);
}
