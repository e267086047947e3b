/*
 * Answers searches for hotels abroad and opens a hotel's page with prices that can be booked. Both
 * requests turn the stay into a checked list of nights and ask for the rooms of those nights. The
 * search reduces the rooms to the lowest price of a hotel and stores nothing as an offer, while
 * the detail request keeps its rate plans as offers in the server state. The id that the app
 * receives with a plan is the key of its offer, so a booking has to follow a detail request and
 * arrive before the offer expires.
 */
import type {
  IntHotelDetail,
  IntHotelDetailRequest,
  IntHotelRatePlan,
  IntHotelRoom,
  IntHotelSearchRequest,
  IntHotelSearchResult,
} from '../../src/app/int-hotel/records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { day } from '../clock.ts';
import { pictureUrl } from '../hotel/pictures.ts';
import { nightsOfStay } from '../hotel/rooms.ts';
import type { Stay } from '../hotel/rooms.ts';
import { versions } from '../resources.ts';
import { newId, part } from '../server-state.ts';
import { intHotelOf, intHotelsOf } from './catalogue.ts';
import type { IntHotel } from './catalogue.ts';
import { intCityOf, searchCities, usualCities } from './cities.ts';
import { intRoomsOf } from './rooms.ts';

const offerTime = 15 * 60_000;

/**
 * Checks the stay for both requests; the first rule that fails decides the refusal code. The dates
 * are compared as strings, which relies on a format that sorts in date order.
 */
function nightsOf({ checkInDate, checkOutDate, nationality }: Stay & { nationality: string }): string[] {
  // Guests who arrive after midnight may still book the previous night.
  if (checkInDate < day(-1)) throw new Refusal(1401, '入住日期已过，请重新选择');
  // Equal dates are refused too, so `nightsOfStay` gets a stay of at least one night.
  if (checkOutDate <= checkInDate) throw new Refusal(1402, '离店日期须晚于入住日期');
  if (!nationality) throw new Refusal(1403, '请选择入住人国籍');
  const nights = nightsOfStay({ checkInDate, checkOutDate });
  // A stay of 28 nights passes and one of 29 is refused.
  if (nights.length > 28) throw new Refusal(1404, '最多可预订28晚');
  return nights;
}

/**
 * Keyed by the filter's `bedTypeId`. An id without an entry here matches no plan, because the
 * optional call in `plansFor` then yields undefined.
 */
const hasBedOf: Record<string, (bed: string) => boolean> = {
  1: bed => bed === 'Single',
  2: bed => ['King', 'Queen', 'Double'].includes(bed),
  3: bed => bed === 'Twin',
};

/** The rate plans that match the filter; its empty fields are ignored. */
function plansFor(
  rooms: readonly IntHotelRoom[],
  filter: IntHotelSearchRequest['filter'],
): IntHotelRatePlan[] {
  const { bedTypeId, breakfastTypeId } = filter ?? {};
  // Breakfast id '1' asks for plans without a meal, and another non-empty id asks for plans with
  // one: a plan with `mealType` 'None' passes for '1' and is dropped for '2'.
  return rooms
    .flatMap(room => room.ratePlans ?? [])
    .filter(plan => !bedTypeId || hasBedOf[bedTypeId]?.(plan.bedType!))
    .filter(plan => !breakfastTypeId || (plan.mealType === 'None') === (breakfastTypeId === '1'));
}

/**
 * The fields that a search result and the detail page share, so both show the same data for a
 * hotel.
 */
const rowOf = (hotel: IntHotel, origin: string) => ({
  hotelId: hotel.id,
  hotelNameCn: hotel.nameCn,
  hotelName: hotel.name,
  starRating: hotel.stars,
  address: hotel.address,
  longitude: hotel.longitude,
  latitude: hotel.latitude,
  pictureUrl: hotel.trait === 'noPicture' ? '' : pictureUrl(origin, 'Appearance', hotel.id),
});

function search({ body, serverState, origin }: Call<IntHotelSearchRequest>): IntHotelSearchResult {
  requireFields(body, 'cityCode', 'checkInDate', 'checkOutDate');
  const nights = nightsOf(body);
  const city = intCityOf(body.cityCode);
  if (!city) throw new Refusal(1405, '暂不支持该城市');
  const { filter = {}, pageNum = 1, countPerPage = 20, orderByField, orderByDirection } = body;
  const { priceRange, starRatings = [], personCount = 1, hotelKeyWord = '' } = filter;
  // An empty word is contained in every text, so a search without a keyword keeps all hotels of
  // the city.
  const word = hotelKeyWord.trim().toLowerCase();
  // The default above covers just a missing count; `|| 1` also turns 0 into one person.
  const query = { nights, persons: personCount || 1 };
  // Keyword and stars are checked first, so rooms are worked out just for the hotels that remain.
  // The price filter has to come last because it needs `minPrice`. An upper limit of 1000 or more
  // counts as no limit: with 900 to 1000, a hotel at 1500 stays, but with 900 to 999 it goes.
  const found = intHotelsOf(city)
    .filter(({ nameCn, name, address }) => `${nameCn} ${name} ${address}`.toLowerCase().includes(word))
    .filter(({ stars }) => !starRatings.length || starRatings.includes(String(stars)))
    .flatMap(hotel => {
      const plans = plansFor(intRoomsOf(serverState, hotel, query, origin), filter);
      // Hotels without a matching room are left out. Only the demo hotel that never has rooms stays in the
      // list, with its basic price, so that developers can open its page.
      if (!plans.length && hotel.trait !== 'noRooms') return [];
      // Without plans this is Infinity, which the next line replaces with the base price.
      const lowest = Math.min(...plans.map(({ averagePrice }) => Number(averagePrice)));
      return { ...rowOf(hotel, origin), minPrice: plans.length ? lowest : hotel.basePrice };
    })
    .filter(
      ({ minPrice }) =>
        !priceRange || (minPrice >= priceRange.from && (priceRange.to >= 1000 || minPrice <= priceRange.to)),
    );
  // Sorting needs the numeric prices, so it happens before they become text below, and before
  // paging, so that the order holds across pages.
  if (orderByField === 'price') {
    const sign = orderByDirection === 'desc' ? -1 : 1;
    found.sort((one, next) => sign * (one.minPrice - next.minPrice));
  }
  // `totalCount` counts the hotels before the page is cut out. With 45 hotels and 20 per page,
  // page 3 takes positions 40 to 59 and gets 5 rows. A price of 880 is sent as "880", and 880.5 as
  // "880.50".
  return {
    hotels: found
      .slice((pageNum - 1) * countPerPage, pageNum * countPerPage)
      .map(row => ({ ...row, minPrice: row.minPrice.toFixed(Number.isInteger(row.minPrice) ? 0 : 2) })),
    pagination: { totalCount: found.length },
  };
}

/**
 * A rate plan that the gateway has sent to the app, with the stay for which its prices are valid. When the
 * user books it, the app sends the id of the rate plan, and the gateway charges the prices stored here.
 */
export interface IntOffer extends Stay {
  hotel: IntHotel;
  room: IntHotelRoom;
  plan: IntHotelRatePlan;
  roomCount: number;
  occupancy: IntHotelDetailRequest['occupancy'];
  nationality: string;
  /**
   * In milliseconds, on the same clock as `Date.now()`.
   */
  expiresAt: number;
}
/**
 * Keyed by `ratePlanId` and held per server state, so separate states don't see each other's
 * offers.
 */
const offers = part(() => new Map<string, IntOffer>());

/** The offer with this id, or undefined if its price has expired. */
export function intOfferOf(
  { serverState }: Pick<Call, 'serverState'>,
  ratePlanId: string,
): IntOffer | undefined {
  const offer = offers(serverState).get(ratePlanId);
  // An offer is already refused at the exact millisecond of `expiresAt`.
  return offer && offer.expiresAt > Date.now() ? offer : undefined;
}

const html = (...lines: string[]) => lines.map(line => `<p>${line}</p>`).join('');

/**
 * `pictureUrls` holds kinds of pictures here, not addresses; `getHotelDetail` turns them into
 * URLs. The hotel's trait decides which texts and pictures stay empty.
 */
function textsOf({ city, trait, telephone }: IntHotel): Partial<IntHotelDetail> {
  const pictureKinds = ['Appearance', 'Lobby', 'Room', 'DiningRoom', 'Entertainment', 'MeetingRoom', 'Bar'];
  return {
    telephone: trait === 'noAddress' ? '' : telephone,
    description: {
      descriptionCn:
        trait === 'noPicture'
          ? ''
          : html(`酒店位于${city.cityNameCn}，步行可达地铁站。`, '前台24小时提供中英文服务。'),
    },
    policies: [
      { policyType: 'Other', descriptionCn: html('政府征收的城市税须在前台支付。') },
      { policyType: 'CheckInOut', descriptionCn: html('入住时间：15:00以后') },
      { policyType: 'CheckInOut', descriptionCn: html('离店时间：11:00以前') },
      { policyType: 'General', descriptionCn: html('入住时需出示护照，并提供信用卡作为押金担保。') },
      { policyType: 'Child', descriptionCn: html('6岁以下儿童使用现有床铺免费。') },
      { policyType: 'Pet', descriptionCn: html('不可携带宠物。') },
    ],
    hotelFacilities: [{ descriptionCn: html('免费无线网络、健身房、室外泳池、商务中心、行李寄存') }],
    roomFacilities: [{ descriptionCn: html('空调、保险箱、电热水壶、熨烫设备、220V/110V插座') }],
    pictureUrls: trait === 'noPicture' ? [] : pictureKinds,
  };
}

function getHotelDetail({ body, serverState, origin }: Call<IntHotelDetailRequest>): IntHotelDetail {
  requireFields(body, 'hotelId', 'checkInDate', 'checkOutDate', 'roomCount', 'occupancy');
  const nights = nightsOf(body);
  const hotel = intHotelOf(body.hotelId);
  if (!hotel) throw new Refusal(1406, '该酒店已下线，请选择其他酒店');
  const { checkInDate, checkOutDate, roomCount, occupancy, nationality } = body;
  const persons = occupancy.adultCount + occupancy.childCount;
  const rooms = intRoomsOf(serverState, hotel, { nights, persons }, origin);
  // The new id is written into the plan that is also returned in `rooms`, so the app and the
  // stored offer share it. Opening the page again creates further offers with their own expiry.
  for (const room of rooms) {
    for (const plan of room.ratePlans!) {
      plan.ratePlanId = newId();
      offers(serverState).set(plan.ratePlanId, {
        ...{ hotel, room, plan, roomCount, occupancy, nationality, checkInDate, checkOutDate },
        expiresAt: Date.now() + offerTime,
      });
    }
  }
  const texts = textsOf(hotel);
  // `pictureUrls` must come after `...texts`, because it replaces the kinds with URLs.
  return {
    ...rowOf(hotel, origin),
    ...texts,
    pictureUrls: texts.pictureUrls!.map((kind, index) => pictureUrl(origin, kind, `${hotel.id}-${index}`)),
    rooms,
  };
}

export const intHotelsArea: Area = {
  signedIn: {
    '/front/v1/intHotel/search': search,
    '/front/v1/intHotel/getHotelDetail': getHotelDetail,
    '/v1/intHotel/getUsualIntHotelCities': ({ serverState }) =>
      usualCities(versions(serverState).get('intHotelCity')),
    '/v1/intHotel/searchCities': searchCities,
  },
};
