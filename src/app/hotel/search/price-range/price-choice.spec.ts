import type { HotelPriceCondition } from '../../records';
import { HotelPriceChoice } from './price-choice';

const range = (priceFrom: number, priceTo: number): HotelPriceCondition[] => [{ priceFrom, priceTo }];

it.each<[string, HotelPriceCondition[] | undefined, (price: HotelPriceChoice) => void, unknown[]]>([
  ['no limit at first', undefined, () => undefined, [-1, '不限', undefined]],
  [
    'a stored range that equals a shortcut selects the shortcut',
    range(150, 300),
    () => undefined,
    [1, '￥150-300', range(150, 300)],
  ],
  [
    'any other stored range selects no shortcut',
    range(200, 700),
    () => undefined,
    [-1, '￥200-700', range(200, 700)],
  ],
  [
    'the shortcut ￥600-1000 has an upper limit',
    undefined,
    price => price.setPriceRangeIndex(4),
    [4, '￥600-1000', range(600, 1000)],
  ],
  [
    'a second tap on a shortcut removes the limit',
    range(150, 300),
    price => price.setPriceRangeIndex(1),
    [-1, '不限', undefined],
  ],
  [
    'the right knob at its end means no upper limit',
    undefined,
    price => price.onPriceValueChange({ lower: 300, upper: 1000 }),
    [-1, '￥300以上', range(300, 100_000)],
  ],
  [
    'both knobs at their ends mean no limit',
    range(150, 300),
    price => price.onPriceValueChange({ lower: 0, upper: 1000 }),
    [-1, '不限', undefined],
  ],
  [
    'both knobs at one price give a range of 50',
    undefined,
    price => price.onPriceValueChange({ lower: 300, upper: 300 }),
    [-1, '￥300-350', range(300, 350)],
  ],
  ['a reset removes the limit', range(1000, 100_000), price => price.reset(), [-1, '不限', undefined]],
])('the price filter of the hotel search: %s', (_case, stored, change, expected) => {
  const price = new HotelPriceChoice(stored);
  change(price);
  expect([price.shortcutIndex(), price.priceDesc(), price.ranges()]).toEqual(expected);
});
