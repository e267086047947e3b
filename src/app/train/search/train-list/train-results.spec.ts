/*
 * Checks the pure functions behind the train list: the lowest price, the sort order and the
 * filters. Most cases share one list of four trains, whose differences in time, price, duration,
 * station and availability make each order and filter give a recognisable result. Filter groups
 * are created from the trains first, then selected, and finally applied to the same trains.
 */
import { SortType } from '@app/core/constants';
import type { TrainInfo } from '../../search-records';
import { completedTrain } from '../train-tickets';
import {
  createFilterSource,
  filterTrains,
  getLowestPrice,
  hasActiveFilter,
  selectHyperTrains,
  sortTrains,
} from './train-results';

const ticket = (price: number, seats: number, seatType = 'secondSeat') => ({
  seatType,
  seatName: seatType,
  price,
  seats,
});
const train = (trainNo: string, fromTime: string, more: Partial<TrainInfo> = {}): TrainInfo => ({
  serialNumber: trainNo,
  trainNo,
  trainClass: trainNo.startsWith('G') ? 'GD' : trainNo[0],
  trainClassName: '',
  fromStation: '北京南',
  fromStationCode: 'VNP',
  toStation: '上海',
  toStationCode: 'SHH',
  fromTime,
  toTime: '',
  runTimeSpan: '300',
  saleFlag: '0',
  canBuyNow: true,
  tickets: [ticket(500, 9)],
  ...more,
});
/**
 * G1 leaves exactly where two time slots meet, the cheaper class of K2 is sold out, G3 can't be
 * booked, and D4 leaves from another station.
 */
const list = [
  train('G1', '06:00'),
  train('K2', '09:00', { runTimeSpan: '1000', tickets: [ticket(150, 0), ticket(300, 5, 'hardSleeper')] }),
  train('G3', '12:30', { canBuyNow: false }),
  train('D4', '20:00', { runTimeSpan: '90', fromStationCode: 'BJP' }),
];
const names = (trains: readonly TrainInfo[]) => trains.map(({ trainNo }) => trainNo).join(' ');

it.each([
  [[ticket(300, 0), ticket(500, 3)], 500],
  [[ticket(300, 0), ticket(200, 0)], 200],
  [[], 0],
])('the lowest price of %j is %s', (tickets, price) => expect(getLowestPrice({ tickets })).toBe(price));

// By price, K2 counts as 300, because its class for 150 has no seats. G1 and D4 both cost 500, so
// the earlier G1 comes first. G3 stays last even in descending order.
it.each([
  [SortType.timeAscending, 'G1 K2 D4 G3'],
  [SortType.timeDescending, 'D4 K2 G1 G3'],
  [SortType.priceAscending, 'K2 G1 D4 G3'],
  [SortType.durationAscending, 'D4 G1 K2 G3'],
  [SortType.durationDescending, 'K2 G1 D4 G3'],
])('sorting by %s gives %s: trains that can be booked come first', (order, expected) => {
  // The gateway may send the trains in any order.
  expect(names(sortTrains([...list].reverse(), order))).toBe(expected);
});

/**
 * `group` is the position in the result of `createFilterSource`: 0 is the departure time, 1 the
 * class, 2 the seat and 3 the departure station. "All" is deselected as in a real choice.
 */
const choose = (...choices: [group: number, key: string][]) => {
  const groups = createFilterSource(list);
  for (const [group, key] of choices) {
    groups[group].items[0].isSelected = false;
    groups[group].items.find(({ keyValue }) => keyValue.key === key)!.isSelected = true;
  }
  return groups;
};
// Keys within a group are alternatives, while different groups must all match. GD with BJP leaves
// nothing: G1 and G3 leave from VNP, and D4 has class D.
it.each<[[number, string][], string]>([
  [[], 'G1 K2 G3 D4'],
  [[[0, '1']], 'G1'],
  [[[0, '2']], 'G1 K2'],
  [
    [
      [1, 'GD'],
      [1, 'K'],
    ],
    'G1 K2 G3',
  ],
  [[[2, 'hardSleeper']], 'K2'],
  [
    [
      [1, 'GD'],
      [3, 'BJP'],
    ],
    '',
  ],
])('the filters %j leave %s', (choices, expected) => {
  expect(names(filterTrains(list, choose(...choices)))).toBe(expected);
});

it('only high-speed trains are shown, or all trains if there are none', () => {
  const groups = createFilterSource(list);
  expect(selectHyperTrains(groups)).toBe(true);
  expect(names(filterTrains(list, groups))).toBe('G1 G3 D4');
  // Without a matching class, even "all" is deselected. The group then filters nothing, yet
  // `hasActiveFilter` is true because it looks at "all".
  const slow = createFilterSource([list[1]]);
  expect(selectHyperTrains(slow)).toBe(false);
  expect(names(filterTrains([list[1]], slow))).toBe('K2');
  expect(hasActiveFilter(slow)).toBe(true);
});

it('a train whose class the gateway has left out has no filter for it', () => {
  const unclassed = train('1461', '06:00', { trainClass: undefined, trainClassName: undefined });
  const classes = createFilterSource([completedTrain(unclassed), list[1]])[1].items;
  expect(classes.map(({ keyValue }) => keyValue.value)).toEqual(['不限车型', 'K']);
});
