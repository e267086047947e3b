import { FilterName, SortType } from '@app/core/constants';
import { filterResults, type FilterTest } from '@app/shared/format/result-filters';
import type { SearchFilterGroup } from '@app/shared/format/search-filter-types';
import type { FlightInfo } from '../shared/flight-records';
import { FlightFilterHelper } from '@app/shared/format/flight/flight-filter-helper';

/**
 * Adds the fields `isGpPrice` and `salePrice`, which the gateway doesn't send, to every cabin. Returns copies
 * of all flights.
 */
export const processBunkPrice = (flights: readonly FlightInfo[]): FlightInfo[] =>
  flights.map(flight => ({
    ...flight,
    bunks: flight.bunks?.map(bunk => ({
      ...bunk,
      isGpPrice: bunk.priceSource === 'GP',
      adultPrice: bunk.adultPrice && {
        ...bunk.adultPrice,
        salePrice: FlightFilterHelper.calcSalePrice(bunk),
      },
    })),
  }));

/**
 * Copies the flights and adds `minPriceBunk`, the cheapest cabin of the classes `bunkTypes`. The flight list
 * shows its price. A ticket can't be changed to a cheaper one: in a ticket change, `floor` is the price of
 * the old ticket, and cabins that cost less are ignored.
 */
export const withMinPriceBunk = (
  flights: readonly FlightInfo[],
  bunkTypes: string,
  floor: number,
): FlightInfo[] =>
  flights.map(flight => ({
    ...flight,
    minPriceBunk: FlightFilterHelper.getMinPriceBunk(flight, bunkTypes, floor),
  }));

export const getSelectedFilterKeys = (group: SearchFilterGroup): string =>
  group.items
    .filter(item => item.isSelected)
    .map(item => item.keyValue.key)
    .join(',');

const listTests = (floor: number): Record<string, FilterTest<FlightInfo>> => ({
  [FilterName.onlyDirect]: (flight, keys) => !keys.includes('direct') || !flight.stops,
  [FilterName.airline]: (flight, keys) => keys.includes(flight.airline),
  [FilterName.planeType]: (flight, keys) => keys.includes(flight.planeType ?? ''),
  [FilterName.departureAirport]: (flight, keys) => keys.includes(flight.departure.airportCode),
  [FilterName.arrivalAirport]: (flight, keys) => keys.includes(flight.arrival.airportCode),
  [FilterName.bunkType]: (flight, keys) => !!FlightFilterHelper.getMinPriceBunk(flight, keys.join(), floor),
  [FilterName.flightDate]: (flight, keys) => {
    const time = flight.departure.dateTime.slice(11, 16);
    return keys.some(key => FlightFilterHelper.dateTimeCompare(Number(key), { isSelected: true }, time));
  },
});

/** In a ticket change, `floor` is the price of the old ticket. Cheaper cabins aren't offered. */
export const applyListFilters = (
  chosen: readonly SearchFilterGroup[],
  flights: readonly FlightInfo[],
  floor: number,
): FlightInfo[] => filterResults(flights, chosen, listTests(floor));

const priceOf = (flight: FlightInfo): number => flight.minPriceBunk?.adultPrice?.factBunkPrice ?? Infinity;
const compare = <T extends string | number>(one: T, next: T): number =>
  one < next ? -1 : one > next ? 1 : 0;

/**
 * Returns a sorted copy of the flights. Flights with the same price are sorted by time. A flight without a
 * `minPriceBunk` counts as the most expensive.
 */
export function sortFlights(flights: readonly FlightInfo[], order: SortType): FlightInfo[] {
  const byTime = (one: FlightInfo, next: FlightInfo) =>
    compare(one.departure.dateTime, next.departure.dateTime);
  const byPrice = (one: FlightInfo, next: FlightInfo) => compare(priceOf(one), priceOf(next));
  switch (order) {
    case SortType.timeAscending:
      return [...flights].sort(byTime);
    case SortType.timeDescending:
      return [...flights].sort((one, next) => byTime(next, one));
    case SortType.priceAscending:
      return [...flights].sort((one, next) => byPrice(one, next) || byTime(one, next));
    case SortType.priceDescending:
      return [...flights].sort((one, next) => byPrice(next, one) || byTime(one, next));
    default:
      return [...flights];
  }
}
