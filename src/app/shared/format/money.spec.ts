/*
 * Checks that cents appear only if needed or requested, and that a missing amount is empty in
 * yuanText but 0 in inYuan.
 */
import { inYuan, yuanText } from './money';

it.each([
  [1360, '￥1360'],
  ['74.5', '￥74.50'],
  [0.1 + 0.2, '￥0.30'],
  [-20, '-￥20'],
  [0, '￥0'],
  [null, ''],
  ['面议', '￥面议'],
  [1360, '￥1360.00', true],
])('shows %s as %s', (amount, text, hasCents?) => expect(yuanText(amount, hasCents)).toBe(text));

it.each([
  [450, '450元'],
  ['74.5', '74.50元'],
  [undefined, '0元'],
])('an amount of %s reads %s', (amount, text) => expect(inYuan(amount)).toBe(text));
