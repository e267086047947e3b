/*
 * Checks `cityOptions` with six airports: PEK and PKX share the city code BJS and give one entry,
 * while the city without pinyin sorts as 'a', before 'anqing'.
 */
import { cityOptions } from './airport-options';

it('lists each city once, in the order of the whole pinyin', () => {
  const airports = [
    ['BFJ', 'BFJ', '毕节', 'bijie'],
    ['PEK', 'BJS', '北京', 'beijing'],
    ['PKX', 'BJS', '北京', 'beijing'],
    ['BAV', 'BAV', '包头', 'baotou'],
    ['AQG', 'AQG', '安庆', 'anqing'],
    ['AXF', 'AXF', '阿拉善左旗'],
  ].map(([code, innerCityCode, cityName, cityPinYin]) => ({ code, innerCityCode, cityName, cityPinYin }));
  expect(cityOptions(airports).map(({ value }) => value)).toEqual([
    '阿拉善左旗',
    '安庆',
    '包头',
    '北京',
    '毕节',
  ]);
});
