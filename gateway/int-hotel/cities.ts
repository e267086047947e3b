/*
 * Holds the cities with international hotels and answers the city list and the city search. The
 * text table is parsed once when the module loads, and lookups, the full list and the search all
 * read the resulting array. Records pass through `recordOf` before they leave, which drops the
 * coordinates. The order of the rows is also the order of the cities in the responses.
 */
import type {
  IntHotelCity,
  IntHotelCitySearchRequest,
  IntHotelCitySearchResult,
  UsualIntHotelCities,
} from '../../src/app/int-hotel/records.ts';
import { pageOf } from '../area.ts';
import type { Call } from '../area.ts';

/**
 * A city with its position, which the hotel catalogue uses to place hotels around it.
 */
export interface IntCity extends IntHotelCity {
  cityNameCn: string;
  cityName: string;
  longitude: number;
  latitude: number;
}

/**
 * Columns: code, name, English name ("_" is a space), country and its English name,
 * position; "*" marks popular cities.
 */
const table = `
SIN 新加坡 Singapore 新加坡 Singapore 103.851 1.290 *
TYO 东京 Tokyo 日本 Japan 139.767 35.681 *
HKG 香港 Hong_Kong 中国 China 114.158 22.284 *
MFM 澳门 Macau 中国 China 113.543 22.190 *
TPE 台北 Taipei 中国 China 121.517 25.048 *
BKK 曼谷 Bangkok 泰国 Thailand 100.523 13.736 *
SEL 首尔 Seoul 韩国 South_Korea 126.978 37.566 *
OSA 大阪 Osaka 日本 Japan 135.502 34.693 *
KUL 吉隆坡 Kuala_Lumpur 马来西亚 Malaysia 101.687 3.139 *
DXB 迪拜 Dubai 阿联酋 United_Arab_Emirates 55.270 25.205 *
LON 伦敦 London 英国 United_Kingdom -0.128 51.507 *
PAR 巴黎 Paris 法国 France 2.352 48.857 *
FRA 法兰克福 Frankfurt 德国 Germany 8.682 50.111 *
NYC 纽约 New_York 美国 United_States -74.006 40.713 *
SFO 旧金山 San_Francisco 美国 United_States -122.419 37.775 *
SYD 悉尼 Sydney 澳大利亚 Australia 151.209 -33.869 *
HKT 普吉 Phuket 泰国 Thailand 98.338 7.880 *
DPS 巴厘岛 Bali 印度尼西亚 Indonesia 115.189 -8.409 *
AMS 阿姆斯特丹 Amsterdam 荷兰 Netherlands 4.904 52.368
ATH 雅典 Athens 希腊 Greece 23.728 37.984
BCN 巴塞罗那 Barcelona 西班牙 Spain 2.173 41.385
BER 柏林 Berlin 德国 Germany 13.405 52.520
BOS 波士顿 Boston 美国 United_States -71.059 42.360
CHI 芝加哥 Chicago 美国 United_States -87.630 41.878
CNX 清迈 Chiang_Mai 泰国 Thailand 98.985 18.788
CPH 哥本哈根 Copenhagen 丹麦 Denmark 12.568 55.676
FUK 福冈 Fukuoka 日本 Japan 130.402 33.590
GVA 日内瓦 Geneva 瑞士 Switzerland 6.143 46.204
HAN 河内 Hanoi 越南 Vietnam 105.834 21.028
SGN 胡志明市 Ho_Chi_Minh_City 越南 Vietnam 106.660 10.762
IST 伊斯坦布尔 Istanbul 土耳其 Turkey 28.978 41.008
JKT 雅加达 Jakarta 印度尼西亚 Indonesia 106.845 -6.208
LAX 洛杉矶 Los_Angeles 美国 United_States -118.244 34.052
MEL 墨尔本 Melbourne 澳大利亚 Australia 144.963 -37.814
MIL 米兰 Milan 意大利 Italy 9.190 45.464
MNL 马尼拉 Manila 菲律宾 Philippines 120.984 14.600
MUC 慕尼黑 Munich 德国 Germany 11.582 48.135
PNH 金边 Phnom_Penh 柬埔寨 Cambodia 104.892 11.556
CTS 札幌 Sapporo 日本 Japan 141.354 43.062
VIE 维也纳 Vienna 奥地利 Austria 16.374 48.208
YVR 温哥华 Vancouver 加拿大 Canada -123.121 49.283
ZRH 苏黎世 Zurich 瑞士 Switzerland 8.541 47.377`;

/**
 * Columns are separated by exactly one space. A second space would add an empty column and shift
 * the ones after it.
 */
export const intCities: readonly IntCity[] = table
  .trim()
  .split('\n')
  .map(line => {
    // The line is split before "_" becomes a space, so `Hong_Kong` stays one column and ends up as
    // "Hong Kong", with the long name "Hong Kong, China". Rows without "*" have no eighth column,
    // so `hot` is undefined and `wasHot` becomes false.
    const [cityCode, cityNameCn, name, country, countryName, longitude, latitude, hot] = line
      .split(' ')
      .map(word => word.replaceAll('_', ' '));
    return {
      cityCode,
      cityNameCn,
      cityName: name,
      cityLongNameCn: `${cityNameCn}，${country}`,
      cityLongName: `${name}, ${countryName}`,
      longitude: Number(longitude),
      latitude: Number(latitude),
      wasHot: !!hot,
    };
  });

/**
 * The code must match exactly, including upper case. Unknown codes give undefined, which callers
 * have to handle.
 */
export const intCityOf = (code: string): IntCity | undefined =>
  intCities.find(({ cityCode }) => cityCode === code);

/**
 * Names each field to send, so a field added to `IntCity` stays internal until it is listed here
 * too.
 */
const recordOf = ({ cityCode, cityNameCn, cityName, cityLongNameCn, cityLongName, wasHot }: IntCity) => ({
  ...{ cityCode, cityNameCn, cityName, cityLongNameCn, cityLongName, wasHot },
});

/**
 * Returns the full list whatever `version` is, and hands the caller's version back unchanged.
 */
export const usualCities = (version?: number): UsualIntHotelCities => ({
  cities: intCities.map(recordOf),
  version,
});

export function searchCities({ body }: Call<IntHotelCitySearchRequest>): IntHotelCitySearchResult {
  // Missing or blank input becomes an empty word, which matches every city.
  const word = (body.cityNameLike ?? '').trim().toLowerCase();
  // The long names include the country, so "japan" finds Tokyo, Osaka, Fukuoka and Sapporo. City
  // codes aren't searched: "TYO" finds nothing.
  const found = intCities.filter(city =>
    `${city.cityLongNameCn} ${city.cityLongName}`.toLowerCase().includes(word),
  );
  // `pageSize` comes after the spread, so 30 replaces any size in the request. An empty search
  // finds 42 cities, more than one page holds.
  const { content, page, totalPage } = pageOf(found.map(recordOf), { ...body, pageSize: 30 });
  return { content, page, totalPage };
}
