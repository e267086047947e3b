/*
 * Checks the texts of `ratioText`, including the rounding to two decimals and the cases that give
 * an empty text.
 */
import { ratioText } from './point-rules.page';

it.each([
  ['Amount', 0.01, '每100元积1分'],
  ['Amount', 0.5, '每2元积1分'],
  ['Amount', 0.03, '每33.33元积1分'],
  ['Amount', 0, ''],
  ['Amount', undefined, ''],
  ['Person', 2, '每单每乘机人积2分'],
  ['None', 2, ''],
] as const)('the method %s with the ratio %s reads "%s"', (method, ratio, text) => {
  expect(ratioText({ bizType: 'Flight', method, ratio })).toBe(text);
});
