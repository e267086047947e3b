/*
 * Checks the search, the letter headings and the selection history of the country list. The sample
 * countries are deliberately out of order, so the expected results also prove the sorting by code.
 */
import { findCountries, headerOf, remember } from './countries';

const country = (code: string, nameCn: string) => ({ code, nameCn });
const [jp, cn, ca, hk] = [
  country('JP', '日本'),
  country('CN', '中国'),
  country('CA', '加拿大'),
  country('HK', '中国香港'),
];

it.each([
  ['', 'CA CN HK JP'],
  ['中国', 'CN HK'],
  ['CN', 'CN'],
  ['cn', ''],
])('the search for "%s" finds: %s', (keyword, codes) => {
  const found = findCountries([jp, cn, ca, hk], keyword);
  expect(found.map(({ code }) => code).join(' ')).toBe(codes);
});

// Sorted by code, the rows are 1X, CA, CN, JP. 1X has no letter, and CN follows another C.
it('shows each initial letter once, above its first country', () => {
  const rows = findCountries([jp, cn, ca, country('1X', '其他')], '');
  expect(rows.map((_, index) => headerOf(rows, index))).toEqual(['', 'C', '', 'J']);
});

it('the history puts a new country first and leaves a known one in its place', () => {
  expect(remember([jp, cn], hk)).toEqual([hk, jp, cn]);
  expect(remember([jp, cn], cn)).toEqual([jp, cn]);
});
