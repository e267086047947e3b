/*
 * Covers the search for cities, the suggestions and the list of recent cities with plain data. The
 * order of the expected names matters, since results are sorted by pinyin.
 */
import type { HotelCityRecord } from '@app/shared/resources/records';
import { searchCities, similarCities, withRecentCity } from './city-search';

/**
 * 北漂 has no pinyin, so it must be missing from each result, even for 北.
 */
const cities: HotelCityRecord[] = [
  ['1101', '北京', 'beijing', 'bj'],
  ['4401', '广州', 'guangzhou', 'gz'],
  ['4201', '沙市', 'shashi', 'ss'],
  ['4505', '北海', 'beihai', 'bh'],
  ['9999', '北漂', '', ''],
].map(([code, name, pinyinName, pinyinShortName]) => ({ code, name, pinyinName, pinyinShortName }));
const names = (found: HotelCityRecord[]) => found.map(({ name }) => name).join();

it.each([
  ['广州市', '广州'],
  ['沙市', '沙市'],
  ['BJ', '北京'],
  ['bei', '北海,北京'],
  ['京', ''],
])('the search %s finds: %s', (text, expected) => expect(names(searchCities(cities, text))).toBe(expected));

// The prefix 北 gives 北海 and 北京, 北京 gives 北京 again, and 北京x gives nothing.
it('suggests cities that contain the first letters of the text', () => {
  expect(names(similarCities(cities, '北京x'))).toBe('北海,北京,北京');
});

it('keeps 15 recent cities, the latest first', () => {
  const many = Array.from({ length: 15 }, (_, index) => ({ code: `${index}`, name: `${index}` }));
  expect(withRecentCity(many, { code: '2', name: '二' }).map(({ code }) => code)).toEqual([
    '2',
    '0',
    '1',
    ...Array.from({ length: 12 }, (_, index) => `${index + 3}`),
  ]);
  // The new city makes 16 entries, so the last one, 14, is dropped.
  expect(withRecentCity(many, { code: 'new', name: '' }).at(-1)?.code).toBe('13');
});
