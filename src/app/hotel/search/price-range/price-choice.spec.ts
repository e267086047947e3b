import type { HotelPriceCondition } from '../../records';
import { HotelPriceChoice } from './price-choice';

const range = (priceFrom: number, priceTo: number): HotelPriceCondition[] => [{ priceFrom, priceTo }];

it.each<[string, HotelPriceCondition[] | undefined, (price: HotelPriceChoice) => void, unknown[]]>([
  ['any price', undefined, () => undefined, [-1, '不限', undefined]],
  ['a stored shortcut', range(150, 300), () => undefined, [1, '￥150-300', range(150, 300)]],
  ['a stored range beside them', range(200, 700), () => undefined, [-1, '￥200-700', range(200, 700)]],
  [
    'the shortcut up to 1000',
    undefined,
    price => price.setPriceRangeIndex(4),
    [4, '￥600以上', range(600, 1000)],
  ],
  ['the same shortcut twice', range(150, 300), price => price.setPriceRangeIndex(1), [-1, '不限', undefined]],
  [
    'a drag to the right end',
    undefined,
    price => price.onPriceValueChange({ lower: 300, upper: 1000 }),
    [-1, '￥300以上', range(300, 100_000)],
  ],
  [
    'both knobs at their ends',
    range(150, 300),
    price => price.onPriceValueChange({ lower: 0, upper: 1000 }),
    [-1, '不限', undefined],
  ],
  [
    'both knobs at one price',
    undefined,
    price => price.onPriceValueChange({ lower: 300, upper: 300 }),
    [-1, '￥300-350', range(300, 350)],
  ],
  ['cleared', range(1000, 100_000), price => price.reset(), [-1, '不限', undefined]],
])('price choice: %s', (_case, stored, change, expected) => {
  const price = new HotelPriceChoice(stored);
  change(price);
  expect([price.shortcutIndex(), price.priceDesc(), price.ranges()]).toEqual(expected);
});
