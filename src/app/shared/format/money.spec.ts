import { yuanText } from './money';

it.each([
  [1360, '￥1360'],
  ['74.5', '￥74.50'],
  [0.1 + 0.2, '￥0.30'],
  [-20, '-￥20'],
  [0, '￥0'],
  [null, ''],
  ['面议', '￥面议'],
])('shows %s as %s', (amount, text) => expect(yuanText(amount)).toBe(text));
