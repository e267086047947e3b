/*
 * Runs the station search, the term trimming, the pick of a station for a city and the recent
 * choices on small hand-made lists.
 */
import { getStationsByCityName } from '@app/shared/resources/station-of-city';
import { prepareSearchTerm, searchStations, withRecentStation } from './station-search';

/**
 * The name doubles as the code. Initials are not set, so matches here come from name or pinyin.
 */
const station = (name: string, namePinYin = '', cityCode = '') => ({
  code: name,
  name,
  namePinYin,
  cityCode,
});
const stations = [
  station('北京', 'beijing'),
  station('北京南', 'beijingnan'),
  station('北京西', 'beijingxi'),
  station('南京南', 'nanjingnan'),
  station('测试(东)'),
];

// 京 finds 北京 only, because in 北京南 it stands in the middle. A lone ( must match as plain text, not
// break a pattern.
it.each([
  ['北京市', '北京 北京南 北京西'],
  ['北京站', '北京 北京南 北京西'],
  ['京', '北京'],
  ['南', '北京南 南京南'],
  ['BEIJINGN', '北京南'],
  ['(', ''],
  ['.', ''],
])('searching for %s finds %s', (text, names) => {
  expect(
    searchStations(stations, text)
      .map(({ name }) => name)
      .join(' '),
  ).toBe(names);
});

it('a short name that ends with 市 is not cut off', () => {
  expect(prepareSearchTerm('沙市')).toBe('沙市');
});

it.each([
  [['上海虹桥', '上海', '上海南'], '上海虹桥'],
  [['松江南', '上海'], '上海'],
  [['松江南'], '松江南'],
  [[], undefined],
])('of the stations %j, the search uses %s for the city', (names, expected) => {
  // 昆山 has city code 32, so it must not be chosen, even when city 31 has no station.
  const city = { code: '31', name: '上海' };
  const found = getStationsByCityName(city, [
    station('昆山', '', '32'),
    ...names.map(name => station(name, '', '31')),
  ]);
  expect(found?.name).toBe(expected);
});

it('the history keeps the last 15 places, each once', () => {
  const place = (index: number) => ({ code: `${index}`, name: `${index}` });
  const full = Array.from({ length: 15 }, (_, index) => place(index));
  const codes = (choice: number) => withRecentStation(full, place(choice)).map(({ code }) => code);
  expect(codes(9)).toHaveLength(15);
  expect([codes(9)[0], codes(9).at(-1)]).toEqual(['9', '14']);
  // Place 20 is new: it makes 16 entries, so the last one, 14, drops out.
  expect([codes(20)[0], codes(20).at(-1)]).toEqual(['20', '13']);
});
