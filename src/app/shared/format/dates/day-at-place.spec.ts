/*
 * Tests which day it is at a place and whether a time there is past. Most cases fix the clock at
 * 09:00 on the 28th in China, which is 01:00 in Britain and still the 27th throughout the USA.
 */
import { phoneToday } from './timestamp-of';
import { isPastAt, todayAt } from './day-at-place';

afterEach(() => vi.useRealTimers());

it.each([
  [{ countryCode: 'US' }, '2026-12-27'],
  [{ countryCode: 'GB' }, '2026-12-28'],
  [{ countryCode: 'NZ' }, '2026-12-28'],
  [{ countryCode: 'CN', wasDomestic: false }, '2026-12-28'],
  [{ wasDomestic: true }, '2026-12-28'],
  [undefined, '2026-12-28'],
])('on the morning of the 28th in China, the day at %o is %s', (place, day) => {
  vi.useFakeTimers({ now: new Date('2026-12-28T09:00:00+08:00') });
  expect(todayAt(place)).toBe(day);
});

// `{}` has no code, and "XX" has the right form but no time zones. Both differ from a missing
// place, which counts as China.
it('an unknown country has the day of the phone', () => {
  expect([todayAt({}), todayAt({ countryCode: 'XX' })]).toEqual([phoneToday(), phoneToday()]);
});

it.each([
  ['2026-12-28 08:59', {}, false],
  ['2026-12-27 12:59', {}, true],
  ['2026-12-28 09:00', { wasDomestic: true }, true],
  ['2026-12-28 01:00', { countryCode: 'GB' }, true],
  ['2026-12-28 01:01', { countryCode: 'GB' }, false],
  // The USA has several time zones. A time counts as past only when it is past in all of them.
  ['2026-12-27 20:00', { countryCode: 'US' }, false],
  ['2026-12-27 14:00', { countryCode: 'US' }, true],
])('at 09:00 in China, the time %s at %o is past: %s', (time, place, expected) => {
  vi.useFakeTimers({ now: new Date('2026-12-28T09:00:00+08:00') });
  // The current minute already counts as past. Without a country, the limit is 20 hours behind
  // China, here 13:00 on the 27th, so 12:59 is past.
  expect(isPastAt(place, time)).toBe(expected);
});
