/*
 * Checks how airports become city lists, how the search history is kept and how aircraft models
 * are labelled. Small factories build records with just the fields that the functions read, so
 * each expected value can be derived from the input.
 */
import { groupDomesticCities, oneAirportPerCity } from './city-group';
import { getHotIntCities, groupIntCitiesByContinent, pushCityHistory } from './int-city-utils';
import { planeTypeLabel } from './plane-type.pipe';
import type { AirportRecord } from './records';

describe('domestic cities', () => {
  const airport = (
    code: string,
    cityCode?: string,
    cityPinYin?: string,
    cityHotIndex = 0,
  ): AirportRecord => ({
    code,
    cityCode,
    cityPinYin,
    cityHotIndex,
  });

  it('take the first airport of each city', () => {
    // PKX has the same city as PEK and comes later, and XXX has no city code, so both are dropped.
    const airports = [airport('PEK', 'BJS'), airport('PKX', 'BJS'), airport('XXX'), airport('CAN', 'CAN')];
    expect(oneAirportPerCity(airports).map(city => city.code)).toEqual(['PEK', 'CAN']);
  });

  it('are sorted and indexed by letter; the 15 most popular are the hot cities', () => {
    // The popularity runs from 0 to 19, so the best 15 are 19 down to 5.
    const many = Array.from({ length: 20 }, (_, index) => airport(`C${index}`, `C${index}`, 'wuhan', index));
    const group = groupDomesticCities([
      airport('SHA', 'SHA', 'shanghai', -1),
      ...many,
      airport('BJS', 'BJS', 'beijing'),
    ]);
    expect(group.hotCities.map(city => city.cityHotIndex)).toEqual([
      19, 18, 17, 16, 15, 14, 13, 12, 11, 10, 9, 8, 7, 6, 5,
    ]);
    // Beijing and Shanghai have one city each, so the 20 cities with W start at index 2.
    expect([...group.keysMap]).toEqual([
      ['B', 0],
      ['S', 1],
      ['W', 2],
    ]);
    expect(group.allCities[0]).toMatchObject({ code: 'BJS', isCity: true });
  });
});

describe('foreign cities', () => {
  const city = (cityCode: string, countryCode: string, continentCode: string, more = {}): AirportRecord => ({
    code: cityCode,
    cityCode,
    cityName: cityCode,
    countryCode,
    continentCode,
    ...more,
  });

  it('add up the popularity of their airports, also if it is a text', () => {
    // London's "3" and 4 must give 7, not the text "34". Only the sum puts London before Paris
    // with 5.
    const hot = getHotIntCities([
      city('LON', 'GB', 'Europe', { cityInternationalHotIndex: '3' }),
      city('PAR', 'FR', 'Europe', { cityInternationalHotIndex: 5 }),
      city('LON', 'GB', 'Europe', { cityInternationalHotIndex: 4 }),
    ]);
    expect(hot.map(item => [item.cityCode, item.cityInternationalHotIndex])).toEqual([
      ['LON', 7],
      ['PAR', 5],
    ]);
  });

  it('are grouped by continent, Asia in four parts', () => {
    // Antarctica has no name and no place in the continent order. It gets the order 0, like the
    // Chinese regions, and follows them because the sort is stable.
    const groups = groupIntCitiesByContinent([
      city('LON', 'GB', 'Europe'),
      city('ICE', 'AQ', 'Antarctica'),
      city('HKG', 'CN', 'Asia'),
      city('MFM', 'CN', 'Asia'),
      city('TYO', 'JP', 'Asia'),
      city('SIN', 'SG', 'Asia'),
      city('DXB', 'AE', 'Asia'),
    ]);
    expect(
      groups.map(group => [group.continentName, group.list.map(country => country.countryCode)]),
    ).toEqual([
      ['中国港澳台', ['HKG', 'MFM']],
      [undefined, ['AQ']],
      ['东南亚', ['SG']],
      ['日韩', ['JP']],
      ['欧洲', ['GB']],
      ['亚洲其他', ['AE']],
    ]);
  });

  it('keep the last 16 choices, the newest first and each once', () => {
    const choice = (code: string) => ({ code, cityCode: code, isCity: true });
    const full = Array.from({ length: 16 }, (_, index) => choice(`C${index}`));
    // The new choice takes the first place, and C15, the oldest, drops out.
    expect(pushCityHistory(choice('NEW'), full).map(item => item.code)).toEqual([
      'NEW',
      ...full.slice(0, 15).map(item => item.code),
    ]);
    // C5 is already in the full list. Its old entry is removed, so the other 15 stay and no code
    // appears twice.
    const again = pushCityHistory(choice('C5'), full);
    expect(again[0].code).toBe('C5');
    expect(new Set(again.map(item => item.code)).size).toBe(16);
  });
});

// The model ends at the first "-" or "/". A type that contains none of the known sizes, such as
// "货机", or a missing type adds no mark.
it.each([
  ['A320-200', '中型机', 'A320(中)'],
  ['E190/195', '支线客机', 'E190(支线)'],
  ['B747-400', '大型机', 'B747(大)'],
  ['B747-400', '货机', 'B747'],
  ['MA60', undefined, 'MA60'],
])('the plane %s (%s) is shown as %s', (name, type, label) => {
  expect(planeTypeLabel({ code: 'X', name, type })).toBe(label);
});
