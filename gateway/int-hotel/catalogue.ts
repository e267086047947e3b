/*
 * Makes up the hotels of a city from its code and a running number, so no hotel data has to be
 * stored. `intHotelsOf` builds a city's list at the first request and keeps it in a map for the
 * life of the process. `intHotelOf` goes the other way: it reads the city from the start of a
 * hotel id and searches that same list. Names, position and price each use their own key word for
 * the pseudo-random number, so they vary independently.
 */
import { pseudoRandom, pick } from '../pseudo-random.ts';
import { intCities } from './cities.ts';
import type { IntCity } from './cities.ts';

/**
 * Special cases of hotels, for developers and tests. Each of the first hotels in 新加坡 and 东京 is one of them.
 */
type Trait =
  'seeded' | 'longName' | 'noPicture' | 'noAddress' | 'noRating' | 'manyRooms' | 'noRooms' | 'failsAtBooking';
/**
 * The order matters: hotel 1 gets the first trait and hotel 8 the last. Inserting one in the
 * middle moves the later traits to other hotel ids.
 */
const traits: readonly Trait[] = [
  'seeded',
  'longName',
  'noPicture',
  'noAddress',
  'noRating',
  'manyRooms',
  'noRooms',
  'failsAtBooking',
];

export interface IntHotel {
  /**
   * City code and number, such as `SIN-1`. `intHotelOf` relies on this form.
   */
  id: string;
  city: IntCity;
  nameCn: string;
  name: string;
  /** 0 if the hotel isn't rated. */
  stars: number;
  address: string;
  longitude: number;
  latitude: number;
  telephone: string;
  /** Price of the simplest room for a night. */
  basePrice: number;
  trait?: Trait;
}

/**
 * Chinese and English names alternate, so a new brand needs both words. "_" keeps an English name
 * of two words together when the text is split.
 */
const brands = `
晨曦 Morninglight 棕榈湾 Palmcove 云杉 Sprucewood 港湾之星 Harbour_Star 青石 Bluestone 半岛花园 Peninsula_Garden
银帆 Silversail 林荫 Arbourway 月桂 Laurelhurst 海风 Seabreeze 旧城 Oldtown 灯塔 Beaconlight`
  .trim()
  .split(/\s+/);
const areas = [
  ['市中心', 'City Centre'],
  ['滨水', 'Waterfront'],
  ['中央车站', 'Central Station'],
  ['会展中心', 'Convention Centre'],
  ['老城', 'Old Quarter'],
  ['机场', 'Airport'],
];
const streets = [
  'Harbour Street',
  'King Road',
  'Garden Avenue',
  'Station Road',
  'Market Lane',
  'Hill Street',
];
/**
 * Indexed by stars, with unrated hotels at 0; no hotel gets 1 star. `build` multiplies the price
 * by 0.85 to 1.34, so 4 stars cost from 755 to 1190.
 */
const prices = [388, 0, 326, 528, 888, 1688];

/**
 * `number` starts at 1.
 */
function build(city: IntCity, number: number): IntHotel {
  const { cityCode, cityNameCn, cityName } = city;
  const isBusy = ['SIN', 'TYO'].includes(cityCode);
  const trait = isBusy ? traits[number - 1] : undefined;
  const brand = pseudoRandom(cityCode, number, 'brand') % (brands.length / 2);
  const [area, areaName] = pick(areas, cityCode, number, 'area');
  // Hotel 1 has 3 stars, hotel 2 has 5, and hotel 5 would have 4 but is unrated where traits
  // apply.
  const stars = trait === 'noRating' ? 0 : [4, 3, 5, 4, 2][number % 5];
  // Moves the hotel by at most 0.03 degrees from the city's position in each direction.
  const shift = (word: string) => ((pseudoRandom(cityCode, number, word) % 600) - 300) / 10_000;
  const own = {
    nameCn: `${cityNameCn}${area}${brands[brand * 2]}酒店`,
    name: `${brands[brand * 2 + 1].replace('_', ' ')} Hotel ${cityName} ${areaName}`,
  };
  if (trait === 'seeded' && cityCode === 'SIN') {
    Object.assign(own, { nameCn: '滨海湾晨曦酒店', name: 'Morninglight Hotel Marina Bay' });
  }
  if (trait === 'longName') {
    own.nameCn = `${cityNameCn}国际会议展览中心${brands[brand * 2]}行政公寓及服务式酒店（中央车站东出口步行街店）`;
    own.name = `${own.name} International Convention & Exhibition Executive Serviced Residences`;
  }
  return {
    id: `${cityCode}-${number}`,
    city,
    ...own,
    stars,
    address:
      trait === 'noAddress'
        ? ''
        : `${(pseudoRandom(cityCode, number, 'house') % 280) + 1} ${pick(streets, cityCode, number)}, ${cityName}`,
    longitude: Number((city.longitude + shift('lon')).toFixed(5)),
    latitude: Number((city.latitude + shift('lat')).toFixed(5)),
    telephone: `+${(pseudoRandom(cityCode) % 80) + 10} ${6_000_0000 + (pseudoRandom(cityCode, number, 'phone') % 9_999_999)}`,
    basePrice: Math.round(prices[stars] * (0.85 + (pseudoRandom(cityCode, number, 'price') % 50) / 100)),
    trait,
  };
}

/**
 * Callers share these lists and the hotel objects in them, so they must not change them.
 */
const known = new Map<string, IntHotel[]>();

/** The hotels of a city. Each call returns the same ones. */
export function intHotelsOf(city: IntCity): IntHotel[] {
  let found = known.get(city.cityCode);
  if (!found) {
    const count = ['SIN', 'TYO'].includes(city.cityCode) ? 45 : 8;
    known.set(city.cityCode, (found = Array.from({ length: count }, (_, index) => build(city, index + 1))));
  }
  return found;
}

/**
 * Returns undefined for an unknown city or number, such as `SIN-46`, as that list ends at 45.
 */
export function intHotelOf(id: string): IntHotel | undefined {
  const city = intCities.find(({ cityCode }) => id.startsWith(`${cityCode}-`));
  return city && intHotelsOf(city).find(hotel => hotel.id === id);
}
