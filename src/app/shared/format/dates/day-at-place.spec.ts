import { phoneToday } from './moment-of';
import { todayAt } from './day-at-place';

afterEach(() => vi.useRealTimers());

it.each([
  [{ countryCode: 'US' }, '2026-12-27'],
  [{ countryCode: 'GB' }, '2026-12-28'],
  [{ countryCode: 'NZ' }, '2026-12-28'],
  [{ countryCode: 'CN', wasDomestic: false }, '2026-12-28'],
  [{ wasDomestic: true }, '2026-12-28'],
  [undefined, '2026-12-28'],
])('on the morning of the 28th in China it is at %o the %s', (place, day) => {
  vi.useFakeTimers({ now: new Date('2026-12-28T09:00:00+08:00') });
  expect(todayAt(place)).toBe(day);
});

it('a country that nobody can look up has the day of the phone', () => {
  expect([todayAt({}), todayAt({ countryCode: 'XX' })]).toEqual([phoneToday(), phoneToday()]);
});
