/*
 * Serves hotel search, hotel detail and price check. searchHotels filters and sorts the hotels of
 * a city, and searchHotelDetail stores what it returns as an offer. hotelPricing compares that
 * offer with the current rooms and, if they agree, stores a confirmed price, which booking.ts
 * reads with pricedStayOf and deletes with spendPricedStay. Offers and confirmed prices are kept
 * in the server state under new ids and expire after the same time, each counted from its own
 * creation. The calls must therefore come in this order, with the same dates for detail and price
 * check.
 */
import type {
  Hotel,
  HotelDetailQuery,
  HotelPicture,
  HotelPricingRequest,
  HotelPricingResult,
  HotelRatePlan,
  HotelRoom,
  HotelSearchParams,
  HotelSearchResult,
} from '../../src/app/hotel/records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { day } from '../clock.ts';
import { employeeOf } from '../session.ts';
import { newId, part } from '../server-state.ts';
import { brands, hotelOf, hotelsOf } from './catalogue.ts';
import type { CityHotel } from './catalogue.ts';
import { pictureCalls, pictureUrl } from './pictures.ts';
import { cityOfCode, distance, placesOf } from './places.ts';
import type { Point } from './places.ts';
import { cheapestNight, nightsOfStay, raisedPlans, roomsOf } from './rooms.ts';
import type { Stay } from './rooms.ts';
import { enterHistory } from './words.ts';

const pageSize = 20;
/**
 * Applies first to the detail and then again to the confirmed price, so a guest who confirms late
 * still gets the full time to order.
 */
const offerMinutes = 15;

function stayOf({ checkInDate = '', checkOutDate = '' }: Partial<Stay>): Stay {
  // Guests who arrive before 06:00 may still book the previous night.
  if (checkInDate < day(-0.25)) throw new Refusal(1301, '入住日期已过，请重新选择');
  // The dates are compared as text, so they must be written with year, month and day in this order
  // and with fixed lengths. Equal dates are refused too, because a stay has at least one night.
  if (checkOutDate <= checkInDate) throw new Refusal(1302, '离店日期须晚于入住日期');
  return { checkInDate, checkOutDate };
}

/**
 * Search, detail, price check and order must all use this for the same employee. Otherwise a plan
 * that one step shows could be missing in the next.
 */
export const seesAgreed = (call: Call<object>): boolean => !!employeeOf(call).corpConfig.hasContractHotel;

/**
 * Shows 0.35 kilometres as 350 metres and 2.34 as 2.3 kilometres.
 */
const distanceText = (from: string, value: number): string =>
  `距${from}${value < 1 ? `${Math.round(value * 1000)}米` : `${value.toFixed(1)}公里`}`;

/**
 * The hotels within `limit` kilometres of a place. If they are fewer than `least`, the next ones are added.
 */
function near<T extends { hotel: CityHotel }>(
  all: readonly T[],
  point: Point,
  limit: number,
  least = 0,
): T[] {
  // The nearest hotels come first, so `index < least` keeps exactly those. With `least` 3 and one
  // hotel inside the limit, the next two are added.
  const sorted = all.toSorted((a, b) => distance(a.hotel.point, point) - distance(b.hotel.point, point));
  return sorted.filter(({ hotel }, index) => index < least || distance(hotel.point, point) <= limit);
}

/**
 * Kilometres. Other types of place get 5, and a district has no radius, because its hotels are
 * found by name.
 */
const placeRadius: Record<string, number> = { MetroStation: 2, BusinessZone: 2.5 };

function searchHotels(call: Call<HotelSearchParams>): HotelSearchResult {
  const { body, serverState, origin } = call;
  requireFields(body, 'cityCode', 'checkInDate', 'checkOutDate');
  const nights = nightsOfStay(stayOf(body));
  const city = cityOfCode(body.cityCode!);
  if (!city) throw new Refusal(1303, '暂不支持该城市');
  const { condition = {}, keyWord = '', searchProtocolType, orderBy } = body;
  const { middle, places } = placesOf(city);
  const agreed = seesAgreed(call);

  // Prices and agreed plans are worked out for each hotel before any filter, because the price
  // ranges, the protocol filter and the sorting need them.
  let found = hotelsOf(city).map(hotel => {
    const rooms = roomsOf(serverState, hotel, nights, origin, agreed);
    const protocolCode = rooms
      .flatMap(room => room.ratePlans ?? [])
      .find(plan => plan.protocolCode)?.protocolCode;
    return { hotel, minPrice: cheapestNight(rooms), protocolCode };
  });

  // The word is looked for in name, district and address, without regard to upper and lower case.
  const word = keyWord.trim().toLowerCase();
  if (word) {
    found = found.filter(({ hotel }) =>
      `${hotel.name} ${hotel.district}${hotel.address}`.toLowerCase().includes(word),
    );
  }
  if (condition.brands?.length) found = found.filter(({ hotel }) => condition.brands!.includes(hotel.brand));
  if (condition.hotelLevels?.length) {
    found = found.filter(({ hotel }) => condition.hotelLevels!.includes(hotel.level));
  }
  // One matching range is enough, and both its ends belong to it.
  if (condition.priceRanges?.length) {
    found = found.filter(({ minPrice }) =>
      condition.priceRanges!.some(({ priceFrom, priceTo }) => minPrice >= priceFrom && minPrice <= priceTo),
    );
  }
  if (searchProtocolType === 'ProtocolPriceOnly') found = found.filter(({ protocolCode }) => protocolCode);
  if (searchProtocolType === 'NonProtocolPriceOnly')
    found = found.filter(({ protocolCode }) => !protocolCode);

  const { position, coordinates, tipWordType } = condition;
  // Coordinates win over a named place. `tipWordType` tells apart places with the same name, such
  // as a station and a business zone.
  const place = coordinates
    ? undefined
    : places.find(({ name, type }) => name === position && (!tipWordType || type === tipWordType));
  // Where distances are measured from. It stays undefined for a district, and the city centre is
  // used instead.
  const start = coordinates ?? (place?.type === 'District' ? undefined : place?.point);
  // Coordinates use the requested radius or 10 kilometres, and may find nothing. A station or zone
  // has at least 3 hotels if the other filters leave that many. A position that the city does not
  // know finds none.
  if (coordinates) found = near(found, coordinates, condition.radius ?? 10);
  else if (place?.type === 'District') found = found.filter(({ hotel }) => hotel.district === place.name);
  else if (place) found = near(found, place.point, placeRadius[place.type] ?? 5, 3);
  else if (position) found = [];

  // Sorting keeps the earlier order of equal prices, so after a search around a place the nearer
  // hotel comes first. Without `orderBy`, the order by distance or by hotel number stays.
  if (orderBy === 'PriceAsc') found = found.toSorted((a, b) => a.minPrice - b.minPrice);
  if (orderBy === 'PriceDesc') found = found.toSorted((a, b) => b.minPrice - a.minPrice);
  if (orderBy === 'HotelLevel') {
    // From lowest to highest. The comparison is reversed, so Five comes first.
    const levels = ['None', 'TwoOrBelow', 'Three', 'Four', 'Five'];
    found = found.toSorted((a, b) => levels.indexOf(b.hotel.level) - levels.indexOf(a.hotel.level));
  }

  // The sort value of a hotel is its position in the whole result, counted from 1. The last hotel
  // of the first page has 20, so the next page starts at index 20. This works while filters and
  // order stay the same.
  const first = Number((body.searchAfter as [number] | undefined)?.[0] ?? 0);
  // Only the first page enters the history, so that scrolling on does not count as a new search.
  if (!first) enterHistory(call, city.code, body);
  // The name in the distance text: 'you' for bare coordinates, the place name if there is a start
  // point, otherwise the city centre.
  const from = coordinates && !position ? '您' : start ? (position ?? '') : '市中心';
  return {
    hotels: found.slice(first, first + pageSize).map(({ hotel, minPrice, protocolCode }, index): Hotel => ({
      ...commonFields(hotel, origin),
      hotelId: hotel.id,
      district: hotel.district,
      distance: hotel.trait === 'noPoint' ? '' : distanceText(from, distance(hotel.point, start ?? middle)),
      minPrice,
      protocolCode,
      sortValues: [first + index + 1],
    })),
    hasNext: found.length > first + pageSize,
  };
}

/**
 * The fields that list and detail share. A trait such as noPoint hides a value from the client
 * only; the search still uses the real point for radius and distance.
 */
const commonFields = (hotel: CityHotel, origin: string): Hotel => ({
  hotelName: hotel.name,
  address: hotel.trait === 'noAddress' ? '' : hotel.address,
  coordinates: hotel.trait === 'noPoint' ? undefined : hotel.point,
  hotelLevel: hotel.level,
  comments: hotel.score ? { point: hotel.score } : undefined,
  mainPictureUrl: hotel.trait === 'noPictures' ? '' : pictureUrl(origin, 'Appearance', hotel.id),
});

/**
 * Room occurs three times to give several room pictures. The index in the picture's key below
 * keeps their addresses different.
 */
const pictureKinds = [
  'Appearance',
  'Lobby',
  'Room',
  'Room',
  'DiningRoom',
  'Room',
  'Entertainment',
  'MeetingRoom',
];

interface Offer {
  hotel: CityHotel;
  stay: Stay;
  /**
   * The rooms and prices as the guest saw them. hotelPricing compares the current ones with these.
   */
  detail: Hotel;
  expiresAt: number;
}
/**
 * By `hotelDetailId`. Opening the same hotel again makes a new offer and leaves the old one in
 * place.
 */
const offers = part(() => new Map<string, Offer>());

function searchHotelDetail(call: Call<HotelDetailQuery>): Hotel {
  const { body, serverState, origin } = call;
  requireFields(body, 'hotelId', 'checkInDate', 'checkOutDate');
  const stay = stayOf(body);
  const hotel = hotelOf(body.hotelId);
  if (!hotel) throw new Refusal(1304, '该酒店已下线，请选择其他酒店');
  // The trait leaves pictures out, adds a second phone number or marks a price for ninety days.
  // Hotels with odd numbers get two more pictures.
  const { trait, id, city, number } = hotel;
  const pictures = [...pictureKinds, ...(number % 2 ? ['Bar', 'Unsorted'] : [])].map(
    (pictureType, index): HotelPicture => ({
      pictureType,
      url: pictureUrl(origin, pictureType, `${id}-${index}`),
    }),
  );
  const detail: Hotel = {
    ...commonFields(hotel, origin),
    hotelDetailId: newId(),
    cityCode: city.code,
    pictures: trait === 'noPictures' ? [] : pictures,
    rooms: roomsOf(serverState, hotel, nightsOfStay(stay), origin, seesAgreed(call)),
    hasNinetyDaysPrice: trait === 'ninetyDays',
    phoneNum: trait === 'twoPhones' ? `${hotel.phone}/${hotel.phone.slice(0, -1)}9` : hotel.phone,
    shortDesc: `酒店位于${city.name}${hotel.district}，出行便利。<br>客房均配备独立空调与高速网络。</br>入住时间：14:00以后，离店时间：12:00以前。`,
    facilities: hotel.facilities,
  };
  // Stored before the answer is returned, because the client sends this id back to check a price.
  offers(serverState).set(detail.hotelDetailId!, {
    hotel,
    stay,
    detail,
    expiresAt: Date.now() + offerMinutes * 60_000,
  });
  return detail;
}

/** A price that the gateway has confirmed for a stay. An order refers to it by id and costs this amount. */
export interface PricedStay extends Stay {
  hotel: CityHotel;
  room: HotelRoom;
  plan: HotelRatePlan;
  roomsCount: number;
  /** Price of all rooms and nights, in yuan. */
  amount: number;
  expiresAt: number;
}
const pricedStays = part(() => new Map<string, PricedStay>());

/**
 * Treats an expired price like an unknown one, so callers need a single check for undefined.
 */
export function pricedStayOf(
  { serverState }: Pick<Call, 'serverState'>,
  pricingResultId: string,
): PricedStay | undefined {
  const priced = pricedStays(serverState).get(pricingResultId);
  return priced && priced.expiresAt > Date.now() ? priced : undefined;
}

/** Deletes a confirmed price, because it is valid for one order only. */
export function spendPricedStay({ serverState }: Pick<Call, 'serverState'>, pricingResultId: string): void {
  pricedStays(serverState).delete(pricingResultId);
}

/**
 * Results that the guest can solve by a new search are returned as a result type. Too many rooms
 * is thrown as a refusal instead.
 */
function hotelPricing(call: Call<HotelPricingRequest>): HotelPricingResult {
  const { body, serverState, origin } = call;
  requireFields(body, 'hotelDetailId', 'roomCode', 'ratePlanCode', 'roomsCount');
  const offer = offers(serverState).get(body.hotelDetailId!);
  // The dates must be those of the opened detail, since its prices are valid for these nights
  // only.
  const isCurrent =
    offer &&
    offer.expiresAt > Date.now() &&
    offer.stay.checkInDate === body.checkInDate &&
    offer.stay.checkOutDate === body.checkOutDate;
  if (!isCurrent) return { resultType: 'PriceExpired', msg: '报价已过期，请重新查询' };

  const { hotel, stay } = offer;
  // Finds the requested room and plan in the stored offer and in the current rooms, so that both
  // are compared by the same codes.
  const find = (rooms: readonly HotelRoom[] | undefined) => {
    const room = rooms?.find(({ roomCode }) => roomCode === body.roomCode);
    return { room, plan: room?.ratePlans?.find(({ ratePlanCode }) => ratePlanCode === body.ratePlanCode) };
  };
  const shown = find(offer.detail.rooms);
  // Must come before the current rooms are read below. A plan with this word in its name then
  // differs from the offer at the first check, and matches once the detail is opened again. Adding
  // it twice changes nothing.
  if (shown.plan?.ratePlanName.includes('特惠'))
    raisedPlans(serverState).add(`${hotel.id} ${body.ratePlanCode}`);
  const { room, plan } = find(roomsOf(serverState, hotel, nightsOfStay(stay), origin, seesAgreed(call)));
  // Covers a plan that is gone or sold out. A plan with this word in its name ends here even if
  // rooms are free.
  if (!room || !plan?.roomCount || plan.ratePlanName.includes('尾房')) {
    return { resultType: 'PriceExpired', msg: '该价格已售完，请选择其他房型' };
  }
  // The new price is only reported. The guest must open the hotel again, because this offer keeps
  // the old price.
  if (plan.salesAmount !== shown.plan?.salesAmount) {
    return { resultType: 'PriceChanged', msg: `房价已变为每间￥${plan.salesAmount}，请重新选择` };
  }
  const { roomsCount } = body;
  // Checked after the price, so the guest learns about a changed price first.
  if (roomsCount > plan.roomCount) throw new Refusal(4, `该房型仅剩${plan.roomCount}间，请减少房间数`);

  const pricingResultId = newId();
  // Stores the current room and plan, not those of the offer. `salesAmount` covers one room for
  // all nights, so 2 rooms at 600 make an amount of 1200.
  pricedStays(serverState).set(pricingResultId, {
    ...stay,
    hotel,
    room,
    plan,
    roomsCount,
    amount: plan.salesAmount * roomsCount,
    expiresAt: Date.now() + offerMinutes * 60_000,
  });
  return { resultType: 'PriceMatched', pricingResultId };
}

const path = '/domestic-hotel-resource/front/v1/';

export const hotelsArea: Area = {
  open: pictureCalls,
  signedIn: {
    [path + 'hotelSearch/searchHotels']: searchHotels,
    [path + 'hotelSearch/searchHotelDetail']: searchHotelDetail,
    [path + 'hotelSearch/hotelPricing']: hotelPricing,
    // Returns the stored detail without new prices, also after the offer has expired, and null for
    // an unknown id.
    [path + 'hotelSearch/getHotelDetailById']: ({ serverState, query }) => {
      requireFields(query, 'hotelDetailId');
      return offers(serverState).get(query['hotelDetailId'])?.detail ?? null;
    },
    [path + 'hotelSearch/existsMovariHotelId']: ({ query }) => {
      requireFields(query, 'movariHotelId');
      return !!hotelOf(query['movariHotelId']);
    },
    [path + 'hotelBrand/getAllBrand']: () => brands.map(name => ({ name })),
  },
};
