import { FilterName } from '@app/core/constants';
import { type FilterTest, filterResults } from '@app/shared/format/result-filters';
import type { SearchFilterGroup } from '@app/shared/format/search-filter-types';
import type { AirlineAlliance, IntFlightOffer, IntFlightSegment } from '../../search-records';

/** Departure times that the user can filter by. Flights that depart before 06:00 are in no group. */
export const IntFlightTimeSlots = [
  { key: '1', from: '06:00', to: '12:00' },
  { key: '2', from: '12:00', to: '18:00' },
  { key: '3', from: '18:00', to: '24:00' },
] as const;

const firstOf = ({ route }: IntFlightOffer): IntFlightSegment => route.segments[0];
const lastOf = ({ route }: IntFlightOffer): IntFlightSegment => route.segments[route.segments.length - 1];

/** Alliances of the airline that operates the flight. The airline that only sells the seats doesn't count. */
const alliancesOf = (segment: IntFlightSegment): readonly AirlineAlliance[] =>
  (segment.codeShare ? segment.operatingAirlineAlliances : segment.markingAirlineAlliances) ?? [];

export const isDirect = ({ route: { segments } }: IntFlightOffer): boolean =>
  segments.length === 1 && !segments[0].stops?.length;

export interface CabinSplit {
  offers: readonly IntFlightOffer[];
  /** The searched cabin classes, if all of them are sold out. The list then shows the other classes. */
  soldOut: readonly string[];
}

/**
 * Keeps an offer if each of its flights is in any of the searched cabin classes. If no offer matches, keeps
 * all offers and returns the searched classes as sold out.
 */
export function splitByCabin(offers: readonly IntFlightOffer[], bunkTypes: readonly string[]): CabinSplit {
  const matching = offers.filter(({ route }) =>
    route.segments.every(({ bunkType }) => bunkTypes.includes(bunkType)),
  );
  if (matching.length || !offers.length) return { offers: matching, soldOut: [] };
  // Returns "Y" for both economy (Y) and premium economy (W), because the app has only one name for them. The
  // list would otherwise say twice that this class is sold out.
  return { offers, soldOut: [...new Set(bunkTypes.map(type => (type === 'W' ? 'Y' : type)))] };
}

function group(filterName: string, noLimit: string, options: Iterable<[string, string]>): SearchFilterGroup {
  const items = [...options].map(([key, value]) => ({ keyValue: { key, value }, isSelected: false }));
  return {
    filterName,
    items: [{ keyValue: { key: '', value: noLimit }, isSelected: true }, ...items],
    isSelected: false,
  };
}

/** Maps codes to names, such as "MU" to its airline. If a code occurs again, its later name is ignored. */
function named(entries: readonly (readonly [string, string])[]): Map<string, string> {
  const found = new Map<string, string>();
  for (const [key, name] of entries) if (!found.has(key)) found.set(key, name);
  return found;
}

export function buildFilterSource(offers: readonly IntFlightOffer[]): SearchFilterGroup[] {
  const segments = offers.flatMap(({ route }) => route.segments);
  return [
    group(FilterName.onlyDirect, '不限', [['direct', '仅看直飞']]),
    group(
      FilterName.flightDate,
      '不限时间',
      IntFlightTimeSlots.map(({ key, from, to }) => [key, `${from}--${to}`]),
    ),
    group(
      FilterName.airline,
      '不限航司',
      named(
        offers.map(firstOf).map(first => [first.marketingAirlineCode, first.marketingAirlineName] as const),
      ),
    ),
    group(
      FilterName.airlineAlliance,
      '不限联盟',
      named(segments.flatMap(alliancesOf).map(({ code, name }) => [code, name] as const)),
    ),
    group(
      FilterName.departureAirport,
      '不限机场',
      named(
        offers.map(firstOf).map(({ departure: { airportCode, airportName } }) => [airportCode, airportName]),
      ),
    ),
    group(
      FilterName.arrivalAirport,
      '不限机场',
      named(
        offers.map(lastOf).map(({ arrival: { airportCode, airportName } }) => [airportCode, airportName]),
      ),
    ),
  ];
}

const tests: Record<string, FilterTest<IntFlightOffer>> = {
  [FilterName.onlyDirect]: isDirect,
  [FilterName.flightDate]: (offer, keys) => {
    const { time } = firstOf(offer).departure;
    return IntFlightTimeSlots.some(({ key, from, to }) => keys.includes(key) && time >= from && time <= to);
  },
  [FilterName.airline]: (offer, keys) => keys.includes(firstOf(offer).marketingAirlineCode),
  [FilterName.airlineAlliance]: ({ route }, keys) =>
    route.segments.flatMap(alliancesOf).some(({ code }) => keys.includes(code)),
  [FilterName.departureAirport]: (offer, keys) => keys.includes(firstOf(offer).departure.airportCode),
  [FilterName.arrivalAirport]: (offer, keys) => keys.includes(lastOf(offer).arrival.airportCode),
};

/** Returns only the filters that the user has chosen, without "all" and without empty groups. */
export const keptFilters = (groups: readonly SearchFilterGroup[]): SearchFilterGroup[] =>
  groups
    .map(one => ({ ...one, items: one.items.filter(item => item.isSelected && item.keyValue.key) }))
    .filter(({ items }) => items.length);

/** Returns the filter groups of a new search result. Earlier choices that it still contains stay selected. */
export const withKeptFilters = (
  source: readonly SearchFilterGroup[],
  kept: readonly SearchFilterGroup[],
): SearchFilterGroup[] =>
  structuredClone(source).map(one => {
    const chosen = kept.find(({ filterName }) => filterName === one.filterName)?.items ?? [];
    for (const item of one.items.slice(1)) {
      item.isSelected = chosen.some(({ keyValue }) => keyValue.key === item.keyValue.key);
    }
    one.isSelected = one.items.slice(1).some(({ isSelected }) => isSelected);
    one.items[0].isSelected = !one.isSelected;
    return one;
  });

export const filterOffers = (
  offers: readonly IntFlightOffer[],
  kept: readonly SearchFilterGroup[],
): IntFlightOffer[] => filterResults(offers, kept, tests);
