/*
 * Checks filtering, the choice of the cheapest cabin and sorting for the flight list on plain
 * data, without TestBed. Small builders make cabins, flights and filter groups, and several tests
 * share the same three flights, which therefore must not be changed. Sorting needs
 * `withMinPriceBunk` to run first, because `sortFlights` reads the price from `minPriceBunk`.
 * Results are compared by id, which also checks their order.
 */
import { FilterName, SortType } from '@app/core/constants';
import type { SearchFilterGroup } from '@app/shared/format/search-filter-types';
import type { BunkInfo, FlightInfo } from '../shared/flight-records';
import { FlightFilterHelper } from '@app/shared/format/flight/flight-filter-helper';
import { applyListFilters, processBunkPrice, sortFlights, withMinPriceBunk } from './list-filters';

/**
 * The id joins class and price, so `bunk('Y', 900)` becomes `Y900` and a failed expectation tells
 * which cabin was picked.
 */
const bunk = (bunkType: string, factBunkPrice: number): BunkInfo => ({
  id: `${bunkType}${factBunkPrice}`,
  bunkCode: bunkType,
  bunkType,
  adultPrice: { factBunkPrice, bunkPrice: factBunkPrice + 40 },
});
/**
 * `rest` is spread last, so it can replace any default, even with `undefined`. The airline is cut
 * from the id: `MU1` gives `MU`.
 */
const flight = (id: string, time: string, bunks: BunkInfo[], rest: Partial<FlightInfo> = {}): FlightInfo => ({
  id,
  flightNo: id,
  airline: id.slice(0, 2),
  airlineName: id,
  planeType: '320',
  stops: 0,
  departure: { dateTime: `2027-01-04 ${time}`, airportCode: 'SHA', airportName: '虹桥' },
  arrival: { dateTime: '2027-01-04 23:50', airportCode: 'PEK', airportName: '首都' },
  bunks,
  ...rest,
});
const group = (filterName: string, ...keys: string[]): SearchFilterGroup => ({
  filterName,
  isSelected: true,
  items: keys.map(key => ({ keyValue: { key, value: key }, isSelected: true })),
});

/**
 * 06:00 and 18:00 lie on the ends of filter ranges. MU3 has no number of stops, which the filter
 * for direct flights treats like 0.
 */
const flights = [
  flight('MU1', '06:00', [bunk('Y', 900), bunk('C', 2600)]),
  flight('CA2', '11:59', [bunk('W', 1300), bunk('F', 3000)], { stops: 1 }),
  flight('MU3', '18:00', [bunk('Y', 500)], { planeType: '789', stops: undefined }),
];

it.each<[string, SearchFilterGroup[], string[]]>([
  ['the filter for direct flights', [group(FilterName.onlyDirect, 'direct')], ['MU1', 'MU3']],
  [
    'the choice "no limit" in the filter for direct flights',
    [group(FilterName.onlyDirect, '')],
    ['MU1', 'CA2', 'MU3'],
  ],
  ['the departure time 00:00 to 06:00, including 06:00', [group(FilterName.flightDate, '1')], ['MU1']],
  ['the departure time 12:00 to 18:00, including 18:00', [group(FilterName.flightDate, '3')], ['MU3']],
  ['one of two chosen airlines', [group(FilterName.airline, 'CA', 'ZH')], ['CA2']],
  ['economy class, without premium economy', [group(FilterName.bunkType, 'Y')], ['MU1', 'MU3']],
  ['business or first class', [group(FilterName.bunkType, 'C,F')], ['MU1', 'CA2']],
  ['two filters at once', [group(FilterName.airline, 'MU'), group(FilterName.planeType, '789')], ['MU3']],
  ['an unknown filter, which no flight matches', [group('座位')], []],
])('keeps the flights that match %s', (_name, chosen, ids) => {
  // The floor -1 lies below every price here, so it excludes no cabin.
  expect(applyListFilters(chosen, flights, -1).map(({ id }) => id)).toEqual(ids);
});

it.each<[string, number, (string | undefined)[]]>([
  ['Y,W,C,F', -1, ['Y900', 'W1300', 'Y500']],
  ['C,F', -1, ['C2600', 'F3000', undefined]],
  // For a ticket change, cabins below the price of the ticket aren't offered.
  ['Y,W,C,F', 900, ['Y900', 'W1300', undefined]],
])('shows the cheapest cabin of %s from %i yuan', (codes, floor, ids) => {
  // A price equal to the floor still counts: with 900, MU1 keeps Y900, while MU3 loses its only
  // cabin at 500 and gets `undefined`.
  expect(withMinPriceBunk(flights, codes, floor).map(({ minPriceBunk }) => minPriceBunk?.id)).toEqual(ids);
});

it('shows a sold-out price only when no other cabin has seats', () => {
  // The sold-out cabin is the cheaper one, so a choice by price alone would give Y500 for both
  // flights.
  const [gone, free] = [
    { ...bunk('Y', 500), remainNum: 0 },
    { ...bunk('Y', 700), remainNum: 3 },
  ];
  const shown = withMinPriceBunk(
    [flight('MU1', '06:00', [gone, free]), flight('MU2', '07:00', [gone])],
    'Y',
    -1,
  );
  expect(shown.map(({ minPriceBunk }) => minPriceBunk?.id)).toEqual(['Y700', 'Y500']);
});

it('never shows a cabin without a fare', () => {
  const soldOut = { ...bunk('Y', 500), remainNum: 0 };
  const unpriced = { ...bunk('Y', 700), remainNum: 3, adultPrice: undefined };
  const [shown] = withMinPriceBunk([flight('MU1', '06:00', [unpriced, soldOut])], 'Y', -1);
  expect(shown.minPriceBunk?.id).toBe('Y500');
});

it('does not change the flights of the response', () => {
  // The copy has to be deep. A shallow one would share the cabins, and a change inside them would
  // show on both sides of the comparison.
  const before = structuredClone(flights);
  // 40 is `bunkPrice` minus `factBunkPrice`, here 940 - 900.
  expect(processBunkPrice(flights)[0].bunks?.[0].adultPrice?.salePrice).toBe(40);
  expect(flights).toEqual(before);
});

it.each<[SortType, string[]]>([
  [SortType.timeDescending, ['MU3', 'CA2', 'MU1', 'ZH0']],
  [SortType.priceAscending, ['MU3', 'MU1', 'ZH0', 'CA2']],
  // ZH0 and CA2 have no economy cabin, so they count as the most expensive. The earlier one comes first.
  [SortType.priceDescending, ['ZH0', 'CA2', 'MU1', 'MU3']],
])('sorts by %i', (order, ids) => {
  // ZH0 leaves first but is added last, so it comes before CA2 only if equal prices are ordered by
  // time, 05:00 before 11:59.
  const prepared = withMinPriceBunk([...flights, flight('ZH0', '05:00', [])], 'Y', -1);
  expect(sortFlights(prepared, order).map(({ id }) => id)).toEqual(ids);
});

it('does not count "all" as a choice, but counts the other first items', () => {
  const groups = [group(FilterName.airline, 'all'), group(FilterName.bunkType, 'Y,W,C,F')];
  expect(FlightFilterHelper.getSelectedFilters(groups).map(({ filterName }) => filterName)).toEqual([
    FilterName.bunkType,
  ]);
});
