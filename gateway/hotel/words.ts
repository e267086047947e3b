/*
 * Serves the hotel search box with city data, suggestions for typed text and an employee's recent
 * searches. Suggestions are put together from brands, places and hotels for each request and are
 * not stored. Recent searches live in one map of the server state, keyed by employee and city.
 * enterHistory fills that map when other code calls it, while the handlers here read it for one
 * city or clear it for the employee.
 */
import type { HotelSearchParams, HotelTipWord, HotelTipWordQuery } from '../../src/app/hotel/records.ts';
import type { HotelTipWordType } from '../../src/app/hotel/hotel-constants.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { employeeOf } from '../session.ts';
import { part } from '../server-state.ts';
import { brands, hotelsOf } from './catalogue.ts';
import { cityOfCode, placesOf } from './places.ts';

const tags: Partial<Record<HotelTipWordType, string>> = {
  Hotel: '酒店',
  Brand: '品牌',
  District: '行政区',
  BusinessZone: '商圈',
  MetroStation: '地铁站',
  RailwayStation: '火车站',
  ExaminationPoint: '汽车站',
  Airport: '机场',
  Poi: '地标',
};
const tipLimit = 20;
const historyLimit = 12;

/** The search history of each employee for each city, the latest entry first. */
const histories = part(() => new Map<string, HotelTipWord[]>());
/**
 * The space ends the employee id, which lets the deletion below match by prefix: "12 " does not
 * match the keys of employee 120.
 */
const historyKey = (call: Call<object>, cityCode: string) => `${employeeOf(call).id} ${cityCode}`;

/** Adds the keyword or place of a search to the employee's search history. */
export function enterHistory(
  call: Call<object>,
  cityCode: string,
  { keyWord, condition = {} }: HotelSearchParams,
): void {
  const { position, brands: chosen, tipWordType, code, coordinates } = condition;
  // The first one present wins: keyword, then place, then brands. Two chosen brands become a
  // single entry with their names joined by a comma. A search with none of the three leaves the
  // history as it is.
  const entry: HotelTipWord | undefined = keyWord
    ? { name: keyWord }
    : position
      ? { name: position, tipWordType, code, longitude: coordinates?.lon, latitude: coordinates?.lat }
      : chosen?.length
        ? { name: chosen.join(), tipWordType: 'Brand' }
        : undefined;
  if (!entry) return;
  const key = historyKey(call, cityCode);
  // Dropping the earlier entry with the same name and type moves a repeated search to the front. A
  // typed keyword has no type, so it does not replace a place of the same name.
  const others = (histories(call.serverState).get(key) ?? []).filter(
    ({ name, tipWordType: kind }) => name !== entry.name || kind !== entry.tipWordType,
  );
  histories(call.serverState).set(key, [entry, ...others].slice(0, historyLimit));
}

function tipsFor({ cityCode, keyword }: HotelTipWordQuery): HotelTipWord[] {
  const city = cityOfCode(cityCode);
  if (!city) throw new Refusal(1303, '暂不支持该城市');
  const word = keyword.trim().toLowerCase();
  // A keyword made up of spaces is empty after trimming and therefore fits every name.
  const fits = (text: string) => text.toLowerCase().includes(word);
  // Coordinates are added for the type Poi alone; other places are identified by code and type.
  const places = placesOf(city)
    .places.filter(({ name }) => fits(name))
    .map(({ name, type, code, point }): HotelTipWord => ({
      name,
      code,
      tipWordType: type,
      address: city.name,
      ...(type === 'Poi' && { longitude: point.lon, latitude: point.lat }),
    }));
  const hotels = hotelsOf(city)
    .filter(({ name }) => fits(name))
    .map(({ name, id, district, address }): HotelTipWord => ({
      name,
      hotelId: id,
      tipWordType: 'Hotel',
      address: `${district}${address}`,
    }));
  const ofBrands = brands
    .filter(fits)
    .map((name): HotelTipWord => ({ name, tipWordType: 'Brand', address: '' }));
  // The limit cuts from the end, so hotels give way first: 2 brands and 15 places leave room for 3
  // hotels.
  return [...ofBrands, ...places, ...hotels]
    .slice(0, tipLimit)
    .map(tip => ({ ...tip, tipTag: tags[tip.tipWordType!] }));
}

const path = '/domestic-hotel-resource/front/v1/';

export const hotelWordsArea: Area = {
  open: {
    [path + 'city/getCityBaseInfo']: ({ query }) => {
      requireFields(query, 'code');
      const city = cityOfCode(query['code']);
      if (!city) throw new Refusal(1303, '暂不支持该城市');
      return placesOf(city).info;
    },
  },
  signedIn: {
    [path + 'tipWord/searchTipWords']: ({ body }: Call<HotelTipWordQuery>) => {
      requireFields(body, 'cityCode', 'keyword');
      return tipsFor(body);
    },
    [path + 'tipWord/searchHistoryTipWords']: call => {
      requireFields(call.query, 'cityCode');
      return histories(call.serverState).get(historyKey(call, call.query['cityCode'])) ?? [];
    },
    [path + 'tipWord/deleteHistoryTipWords']: call => {
      const { id } = employeeOf(call);
      const kept = histories(call.serverState);
      // Clears the employee's history for all cities, not just the one on screen. The keys are
      // copied into an array first, so the map is not changed while it is being iterated.
      [...kept.keys()].filter(key => key.startsWith(`${id} `)).forEach(key => kept.delete(key));
    },
  },
};
