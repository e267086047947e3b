import { FilterName, SortType, TimeSlots, TrainFilterAllItems } from '@app/core/constants';
import type { KeyValueOption } from '@app/shared/format/key-value-option';
import { type FilterTest, filterResults } from '@app/shared/format/result-filters';
import type { SearchFilterGroup } from '@app/shared/format/search-filter-types';
import type { TrainInfo } from '../../search-records';

const hyperClasses = ['GD', 'D', 'C'];

/** The lowest price among the seat classes with tickets left. If the train is sold out, among all classes. */
export function getLowestPrice({ tickets }: Pick<TrainInfo, 'tickets'>): number {
  const open = tickets.filter(({ seats }) => seats > 0);
  return tickets.length ? Math.min(...(open.length ? open : tickets).map(({ price }) => price)) : 0;
}

type TrainComparator = (one: TrainInfo, next: TrainInfo) => number;
const byTime: TrainComparator = (one, next) =>
  one.fromTime < next.fromTime ? -1 : one.fromTime > next.fromTime ? 1 : 0;
const byPrice: TrainComparator = (one, next) => getLowestPrice(one) - getLowestPrice(next);
const byDuration: TrainComparator = (one, next) =>
  parseInt(String(one.runTimeSpan), 10) - parseInt(String(next.runTimeSpan), 10);
const turned =
  (compare: TrainComparator): TrainComparator =>
  (one, next) =>
    compare(next, one);
const comparators: Partial<Record<SortType, TrainComparator>> = {
  [SortType.timeAscending]: byTime,
  [SortType.timeDescending]: turned(byTime),
  [SortType.priceAscending]: byPrice,
  [SortType.priceDescending]: turned(byPrice),
  [SortType.durationAscending]: byDuration,
  [SortType.durationDescending]: turned(byDuration),
};

/**
 * Sorts the trains. Those that can be booked now always come first. Trains with the same price or running time
 * are in order of departure.
 */
export const sortTrains = (trains: readonly TrainInfo[], order: SortType): TrainInfo[] =>
  [true, false].flatMap(canBuy =>
    trains
      .filter(train => !!train.canBuyNow === canBuy)
      .sort(byTime)
      .sort(comparators[order]),
  );

const group = (
  filterName: string,
  all: KeyValueOption,
  options: readonly KeyValueOption[],
): SearchFilterGroup => ({
  filterName,
  isSelected: true,
  items: [{ keyValue: all, isSelected: true }, ...distinct(options.filter(({ value }) => value)).map(asItem)],
});
const asItem = (keyValue: KeyValueOption) => ({ keyValue, isSelected: false });
const distinct = (options: readonly KeyValueOption[]): KeyValueOption[] =>
  options.filter(({ key }, index) => options.findIndex(other => other.key === key) === index);

export function createFilterSource(trains: readonly TrainInfo[]): SearchFilterGroup[] {
  const { time, trainClass, seatType, station } = TrainFilterAllItems;
  return [
    group(
      FilterName.fromTime,
      time,
      TimeSlots.map(({ from, to }, index) => ({ key: `${index + 1}`, value: `${from}--${to}` })),
    ),
    group(
      FilterName.trainClass,
      trainClass,
      trains.map(train => ({ key: train.trainClass, value: train.trainClassName + train.trainClass })),
    ),
    group(
      FilterName.seatType,
      seatType,
      trains.flatMap(({ tickets }) => tickets.map(one => ({ key: one.seatType, value: one.seatName }))),
    ),
    group(
      FilterName.fromStation,
      station,
      trains.map(train => ({ key: train.fromStationCode, value: train.fromStation })),
    ),
    group(
      FilterName.toStation,
      station,
      trains.map(train => ({ key: train.toStationCode, value: train.toStation })),
    ),
  ];
}

const tests: Record<string, FilterTest<TrainInfo>> = {
  // The time slots overlap: a train that leaves at 06:00 belongs to both the night and the morning.
  [FilterName.fromTime]: ({ fromTime }, keys) =>
    keys.some(key => {
      const slot = TimeSlots[Number(key) - 1];
      return slot?.from <= fromTime && fromTime <= slot.to;
    }),
  [FilterName.trainClass]: ({ trainClass }, keys) => keys.includes(trainClass),
  [FilterName.seatType]: ({ tickets }, keys) => tickets.some(({ seatType }) => keys.includes(seatType)),
  [FilterName.fromStation]: ({ fromStationCode }, keys) => keys.includes(fromStationCode),
  [FilterName.toStation]: ({ toStationCode }, keys) => keys.includes(toStationCode),
};

/** Returns the trains that match all filter groups. A group in which only "all" is chosen is ignored. */
export const filterTrains = (
  trains: readonly TrainInfo[],
  groups: readonly SearchFilterGroup[],
): TrainInfo[] =>
  filterResults(
    trains,
    groups.filter(({ items }) => items.slice(1).some(item => item.isSelected)),
    tests,
  );

/**
 * True if the user has selected a filter in at least one group, instead of "all" (`items[0]`). The filter
 * button then looks active.
 */
export const hasActiveFilter = (groups: readonly SearchFilterGroup[]): boolean =>
  groups.some(({ items }) => !items[0].isSelected);

/** Selects the filters for high-speed trains. Returns false if the list has no such trains. */
export function selectHyperTrains(groups: readonly SearchFilterGroup[]): boolean {
  const items = groups.find(({ filterName }) => filterName === FilterName.trainClass)?.items ?? [];
  for (const item of items) item.isSelected = hyperClasses.includes(item.keyValue.key);
  return items.some(item => item.isSelected);
}
