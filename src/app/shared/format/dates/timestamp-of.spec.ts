/*
 * Checks that times without a zone are read as Chinese time, eight hours ahead of UTC, and that an
 * explicit zone wins.
 */
import { chineseToday, timestampOf } from './timestamp-of';

it.each([
  ['2026-12-26 07:05:10', '2026-12-25T23:05:10Z'],
  ['2026-12-26 07:05', '2026-12-25T23:05:00Z'],
  ['2026-12-26T07:05:10.000', '2026-12-25T23:05:10Z'],
  ['2026/12/26 7:05', '2026-12-25T23:05:00Z'],
  ['2026-12-26', '2026-12-25T16:00:00Z'],
  ['2026-12-26T07:05:10Z', '2026-12-26T07:05:10Z'],
  ['2026-12-26T07:05:10+09:00', '2026-12-25T22:05:10Z'],
])('reads %s as %s', (text, instant) => expect(timestampOf(text)).toBe(Date.parse(instant)));

it.each(['', undefined, '待定', '2026'])('returns NaN for "%s"', text => expect(timestampOf(text)).toBeNaN());

it('returns the new day of China while the phone still has the old one', () => {
  // 16:00 UTC is exactly midnight in China, so this is the first instant of 2026-12-26 there.
  vi.useFakeTimers({ now: new Date('2026-12-25T16:00:00Z') });
  expect(chineseToday()).toBe('2026-12-26');
  vi.useRealTimers();
});
