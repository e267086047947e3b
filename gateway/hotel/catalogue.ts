/*
 * Makes up the hotels of each city from the city code and a hotel number, so the same hotel comes
 * out the same each time. build chooses place, brand, level, name and price, and gives the first
 * 20 hotels of a busy city one trait each. hotelsOf builds a city at its first use and keeps the
 * list for the life of the process. hotelOf and hotelNamed search that list, so they return the
 * same objects.
 */
import type { HotelFacilities } from '../../src/app/hotel/records.ts';
import type { HotelLevel } from '../../src/app/hotel/hotel-constants.ts';
import { pseudoRandom, pick } from '../pseudo-random.ts';
import type { City } from '../resources/cities.ts';
import { around, cityOfCode, distance, isBusy, placesOf } from './places.ts';
import type { Place, Point } from './places.ts';

export const brands = `
澜庭 云栖 锦墨 壹方 望舒 归野 青禾 拾光 木棉里 松涧 知屿 栖迟 沐岚 和悦里 朗舍 简宿 梧桐里 云锦里 安途 听松
观棠 半亩 清屿 南书房 隐溪 晴川里 半夏 素舍 远山 松语`
  .trim()
  .split(/\s+/);

/**
 * An unusual trait of a hotel, such as a very long name. In each city of `busyTable` (places.ts), hotel
 * number 1 has the first of these traits, number 2 the second, and so on. So developers and tests find all 20
 * traits in one city.
 */
export type HotelTrait =
  | 'manySuppliers'
  | 'longName'
  | 'ampersand'
  | 'noPoint'
  | 'noAddress'
  | 'noPictures'
  | 'noScore'
  | 'score4'
  | 'score4.5'
  | 'score4.6'
  | 'oneSupplier'
  | 'oneSupplierAgreed'
  | 'manyRooms'
  | 'manyPlans'
  | 'soldOut'
  | 'cheapestSoldOut'
  | 'fewRooms'
  | 'twoPhones'
  | 'ninetyDays'
  | 'failsAtPriceCheck';

/**
 * The position decides the hotel number, so a new trait in the middle moves all later ones to
 * other hotels, and tests that use ids such as 5101-17 would open the wrong one. build also relies
 * on the length: named hotels start at number 21 in a busy city.
 */
const traits: readonly HotelTrait[] = [
  'manySuppliers',
  'longName',
  'ampersand',
  'noPoint',
  'noAddress',
  'noPictures',
  'noScore',
  'score4',
  'score4.5',
  'score4.6',
  'oneSupplier',
  'oneSupplierAgreed',
  'manyRooms',
  'manyPlans',
  'soldOut',
  'cheapestSoldOut',
  'fewRooms',
  'twoPhones',
  'ninetyDays',
  'failsAtPriceCheck',
];

/** Names of hotels that the demo orders need, by city. */
const named: Record<string, readonly string[]> = {
  北京: ['望京云栖商务酒店'],
  成都: ['成都高新区天府软件园国际会议中心澜庭智选酒店（环球中心地铁站店）', '成都天府国际会议中心澜庭酒店'],
  深圳: ['南山科技园壹方酒店'],
  西安: ['西安钟楼锦墨酒店'],
  广州: ['广州琶洲会展酒店'],
  南京: ['南京钟山迎宾馆'],
  黄山: ['黄山北海宾馆'],
};

export interface CityHotel {
  /**
   * City code and number joined by a hyphen, such as 5101-17. hotelOf splits it again to find the
   * city.
   */
  id: string;
  city: City;
  number: number;
  name: string;
  brand: string;
  level: HotelLevel;
  point: Point;
  district: string;
  address: string;
  score?: number;
  /** Price of one room for a night on a weekday. */
  basePrice: number;
  /**
   * Not set for hotels after number 20, or in cities that are not busy.
   */
  trait?: HotelTrait;
  phone: string;
  facilities?: HotelFacilities;
}

/**
 * Used in turn by hotel number: number 4 is Five, number 7 starts again with Three. Three and Four
 * appear twice, so they are more frequent.
 */
const levels: readonly HotelLevel[] = ['Three', 'Four', 'TwoOrBelow', 'Four', 'Five', 'Three', 'None'];
const prices: Record<HotelLevel, number> = { None: 148, TwoOrBelow: 189, Three: 288, Four: 448, Five: 888 };
const streets = ['人民路', '建设路', '解放路', '科技路', '滨河路', '文化路', '中山路', '迎宾大道'];

/**
 * Fixed scores; other traits get a derived one. build looks up 'soldOut' for a hotel without a
 * trait, so an entry for soldOut here would also set the score of all those hotels.
 */
const scores: Partial<Record<HotelTrait, number | undefined>> = {
  score4: 4,
  'score4.5': 4.5,
  'score4.6': 4.6,
};

function build(city: City, number: number): CityHotel {
  const { middle, places } = placesOf(city);
  const trait = isBusy(city) ? traits[number - 1] : undefined;
  const anchors = places.filter(({ type }) => ['MetroStation', 'BusinessZone'].includes(type));
  // The step of 7 spreads neighbouring numbers over the places: with 10 anchors, hotel 3 gets
  // index 1 and hotel 4 gets index 8. Without anchors, the divisor 1 avoids NaN, the result is
  // undefined, and the hotel lies around the city centre.
  const anchor: Place | undefined = anchors[(number * 7) % (anchors.length || 1)];
  const point = around(anchor?.point ?? middle, 1.2, city.code, number);
  const districts = places.filter(({ type }) => type === 'District');
  // The district follows from the final point, so it can differ from that of the anchor.
  const nearest = districts.toSorted((a, b) => distance(a.point, point) - distance(b.point, point))[0];
  // Used for generated names. The record below prefers a brand that occurs in the name, because a
  // fixed name can contain another one, and the brand filter should agree with what the guest
  // reads.
  const brand = pick(brands, city.code, number, 'brand');
  const level = levels[number % levels.length];
  const spot = anchor?.name ?? '市中心';
  const ordinary = `${city.name}${spot}${brand}${pick(['酒店', '精选酒店', '商务酒店', '公寓酒店'], city.code, number)}`;
  // A trait that changes the name comes first, then a fixed name, then the generated one. Fixed
  // names start at number 21 in a busy city and at 1 elsewhere. For lower numbers the index is
  // negative and finds nothing.
  const name =
    trait === 'longName'
      ? `${city.name}${spot}国际会议中心${brand}行政公寓精选酒店（${spot}地铁站A口步行街旗舰店）`
      : trait === 'ampersand'
        ? `${brand}茶&舍酒店（${city.name}${spot}店）`
        : (named[city.name]?.[number - (isBusy(city) ? 21 : 1)] ?? ordinary);
  // Varies the price within a level. A remainder of 20 gives 1.05, so a hotel of level Three costs
  // 302 instead of 288.
  const spread = 0.85 + (pseudoRandom(city.code, number, 'price') % 50) / 100;
  return {
    id: `${city.code}-${number}`,
    city,
    number,
    name,
    brand: brands.find(one => name.includes(one)) ?? brand,
    level,
    point,
    district: nearest?.name ?? '',
    address: `${pick(streets, city.code, number)}${(pseudoRandom(city.code, number, 'house') % 380) + 1}号`,
    score:
      trait === 'noScore'
        ? undefined
        : (scores[trait ?? 'soldOut'] ?? 4 + (pseudoRandom(city.code, number, 'score') % 10) / 10),
    basePrice: Math.round(prices[level] * spread),
    trait,
    phone: `0${(pseudoRandom(city.code) % 800) + 100}-8${String(pseudoRandom(city.code, number, 'phone') % 10_000_000).padStart(7, '0')}`,
    facilities:
      trait === 'twoPhones'
        ? undefined
        : {
            parking: '免费停车场，距地铁站步行约10分钟',
            wifi: '全馆免费无线网络',
            diningRoom: number % 3 ? '中餐厅、咖啡厅' : '',
            boardRoom: number % 4 ? '会议室、打印服务' : '',
            swimmingPool: level === 'Five' ? '室内泳池' : '',
            gymnasium: number % 2 ? '健身房' : '',
          },
  };
}

/**
 * Shared by all server states in the process, so callers must not change the hotels in it.
 * Bookings belong in the server state.
 */
const known = new Map<string, CityHotel[]>();

/** The hotels of a city. Each call returns the same ones. */
export function hotelsOf(city: City): CityHotel[] {
  let found = known.get(city.code);
  if (!found) {
    // Busy cities need more than 20 hotels to have room for the traits and the fixed names, and to
    // fill several pages of a search.
    const count = isBusy(city) ? 45 : 6;
    known.set(city.code, (found = Array.from({ length: count }, (_, index) => build(city, index + 1))));
  }
  return found;
}

/**
 * Returns undefined for an unknown city or number.
 */
export function hotelOf(id: string): CityHotel | undefined {
  const city = cityOfCode(id.split('-')[0]);
  return city && hotelsOf(city).find(hotel => hotel.id === id);
}

export const hotelNamed = (city: City, name: string): CityHotel | undefined =>
  hotelsOf(city).find(hotel => hotel.name === name);
