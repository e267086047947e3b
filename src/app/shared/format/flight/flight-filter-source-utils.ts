/*
 * Creates the groups of options with which a user narrows a flight list. Depending on the
 * arguments, the exported method either derives new groups from the flights or deep-copies the
 * existing ones, so the caller can change the result without touching its source. New groups mix
 * fixed options with values found in the flights, each found value once, and start with nothing
 * selected.
 */
import { CabinFilterOptions, FilterName, TimeSlots } from '@app/core/constants';
import { allAirlinesOption, allAirportsOption } from '@app/core/constants/flight-lists';
import { FlightFilterHelper } from './flight-filter-helper';
import type { FlightInfo } from '@app/flight/shared/flight-records';
import type { KeyValueOption } from '../key-value-option';
import type { SearchFilterGroup } from '../search-filter-types';

type ListedFlight = Pick<FlightInfo, 'airline' | 'airlineName' | 'planeType'> & {
  readonly departure: { readonly airportCode: string; readonly airportName: string };
  readonly arrival: { readonly airportCode: string; readonly airportName: string };
};

function group(filterName: string, options: readonly KeyValueOption[]): SearchFilterGroup {
  // New `keyValue` objects are made, so the groups don't share the option constants passed in.
  const items = options.map(({ key, value }) => ({ keyValue: { key, value }, isSelected: false }));
  return { filterName, items, isSelected: false };
}

/** Returns `first`, followed by the other options without duplicates. */
function distinct(first: KeyValueOption, options: readonly KeyValueOption[]): KeyValueOption[] {
  // The first option with a key wins, and options without a key are dropped. The Map keeps the
  // order of the flights: MU, CA, MU gives MU, CA after `first`.
  const byKey = new Map<string, KeyValueOption>();
  for (const option of options) if (option.key && !byKey.has(option.key)) byKey.set(option.key, option);
  return [first, ...byKey.values()];
}

const airports = (places: readonly { airportCode: string; airportName: string }[]) =>
  distinct(
    allAirportsOption,
    places.map(place => ({ key: place.airportCode, value: place.airportName })),
  );

function newGroups(flights: readonly ListedFlight[], withoutAirline: boolean): SearchFilterGroup[] {
  // The keys count from 1, because `FlightFilterHelper.dateTimeCompare` reads `TimeSlots[slot -
  // 1]`. The first slot gets the key '1' and the text '00:00--06:00'.
  const times = TimeSlots.map(({ from, to }, index) => ({ key: `${index + 1}`, value: `${from}--${to}` }));
  const airlines = flights.map(flight => ({ key: flight.airline, value: flight.airlineName }));
  // Without the airline group, the later groups move up by one place, so find a group by
  // `filterName` where that option is in use.
  return [
    group(FilterName.onlyDirect, [
      { key: '', value: '不限' },
      { key: 'direct', value: '仅看直飞' },
    ]),
    group(FilterName.flightDate, [{ key: 'all', value: '不限时间' }, ...times]),
    ...(withoutAirline ? [] : [group(FilterName.airline, distinct(allAirlinesOption, airlines))]),
    group(FilterName.planeType, FlightFilterHelper.getPlaneType(flights)),
    group(FilterName.bunkType, CabinFilterOptions),
    group(FilterName.departureAirport, airports(flights.map(flight => flight.departure))),
    group(FilterName.arrivalAirport, airports(flights.map(flight => flight.arrival))),
  ];
}

export const FlightFilterSourceUtils = {
  /**
   * Returns the filters for the filter sheet of a flight list: a copy of `current`, or new ones for `flights`
   * if `reset` is true or there are none yet.
   */
  createFilterSource(
    reset: boolean,
    flights: readonly ListedFlight[] | null | undefined,
    current: readonly SearchFilterGroup[] | null | undefined,
    withoutAirline = false,
  ): SearchFilterGroup[] {
    // An empty `current` counts as no filters yet. Null flights still give all the groups, with
    // just their fixed options.
    if (reset || !current?.length) return newGroups(flights ?? [], withoutAirline);
    // `flights` and `withoutAirline` have no effect here: the existing groups decide what is
    // offered.
    return structuredClone(current) as SearchFilterGroup[];
  },
};
