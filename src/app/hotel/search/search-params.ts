import { TravelType } from '@app/core/constants';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { chineseTimeOf } from '@app/shared/format/dates/timestamp-of';
import { removeEmptyFields } from '@app/shared/format/empty-fields';
import type { HotelTipWordType } from '../hotel-constants';
import type {
  HotelPriceCondition,
  HotelSearchCondition,
  HotelSearchParams,
  HotelUserLocation,
} from '../records';

// Functions that change search conditions. Each returns new parameters and leaves the given ones unchanged.

type Params = HotelSearchParams | undefined;
type Stay = readonly string[];

export interface HotelPlace {
  name?: string;
  code?: string;
}

export interface HotelPlacePoint {
  longitude?: number | string;
  latitude?: number | string;
}

const withCondition = (params: Params, condition: HotelSearchCondition | undefined): HotelSearchParams => ({
  ...params,
  condition,
});

function without<T extends object>(record: T | undefined, ...keys: (keyof T)[]): Partial<T> {
  const copy: Partial<T> = { ...record };
  keys.forEach(key => delete copy[key]);
  return copy;
}

/** Removes empty fields, and the radius of a search around a point: each request sets its own. */
export function cleaned(params: Params): Params {
  if (!params?.condition) return params;
  const condition = { ...params.condition };
  if (condition.coordinates) delete condition.radius;
  return withCondition(params, removeEmptyFields(condition));
}

/**
 * Returns the date of the first night that can be booked, by default in Beijing time. Until six in the
 * morning this is yesterday's date, for guests who arrive at night and need a bed right away.
 */
export const firstNight = (timeOf = chineseTimeOf): string => timeOf(Date.now() - 6 * 3_600_000).slice(0, 10);

/**
 * Replaces dates that can no longer be booked: a past check-in becomes today. A check-out that is not after
 * the check-in becomes the next day, so a travel approval for a single day gets one night.
 */
export function currentStay([checkIn, checkOut]: Stay, timeOf = chineseTimeOf): [string, string] {
  const first = checkIn && checkIn >= firstNight(timeOf) ? checkIn : timeOf(Date.now()).slice(0, 10);
  return [first, checkOut > first ? checkOut : dayjs(first).add(1, 'day').format('YYYY-MM-DD')];
}

/** Updates the dates of a search that was left open overnight. */
export function withCurrentDates(params: Params): Params {
  const { checkInDate, checkOutDate } = params ?? {};
  return checkInDate && checkOutDate
    ? withDates(params, ...currentStay([checkInDate, checkOutDate]))
    : params;
}

export const withDates = (params: Params, checkInDate: string, checkOutDate: string): HotelSearchParams => ({
  ...params,
  checkInDate,
  checkOutDate,
});

export const withTravelType = (params: Params, isOnBusiness: boolean): HotelSearchParams => ({
  ...params,
  travelType: isOnBusiness ? TravelType.OnBusiness : TravelType.OnPrivate,
});

export const withPriceRanges = (params: Params, priceRanges?: HotelPriceCondition[]): HotelSearchParams =>
  withCondition(params, { ...params?.condition, priceRanges });

export function withoutPrice(params: Params): HotelSearchParams {
  return withCondition(params, without(params?.condition, 'priceRanges', 'hotelLevels'));
}

/** Sets the brands of the search. A search by brands without a place has the type "Brand". */
export function withBrands(
  params: Params,
  brands: string[] | undefined,
  locationType: HotelTipWordType | undefined,
): HotelSearchParams {
  const condition = { ...params?.condition, brands };
  if (!condition.position) condition.tipWordType = brands?.length ? 'Brand' : locationType;
  return withCondition(params, condition);
}

/**
 * Returns the parameters with this keyword. It replaces a point of interest, because the search form shows
 * both in the same field. The price, stars and brands are then removed, too.
 */
export function withKeyWord(params: Params, keyWord?: string): HotelSearchParams {
  const isPoint = params?.condition?.tipWordType === 'Poi';
  return { ...params, keyWord, condition: isPoint ? undefined : params?.condition };
}

/** Removes the content of the keyword field: a keyword or a point of interest. */
export function withoutKeyWord(params: Params): HotelSearchParams {
  const rest = without(params, 'keyWord');
  return params?.condition?.tipWordType === 'Poi' ? withPlace(rest, undefined) : rest;
}

export function withPlace(
  params: Params,
  place: HotelPlace | undefined,
  tipWordType?: HotelTipWordType,
  point?: HotelPlacePoint,
): HotelSearchParams {
  const condition: HotelSearchCondition = {
    ...without(params?.condition, 'coordinates', 'radius'),
    position: place?.name,
    code: place?.code,
    tipWordType: tipWordType ?? (params?.condition?.brands?.length ? 'Brand' : undefined),
  };
  if (tipWordType !== 'Poi') return withCondition(params, condition);
  condition.coordinates = { lon: Number(point?.longitude), lat: Number(point?.latitude) };
  return { ...params, keyWord: undefined, condition };
}

/** Searches around the user instead of the place that was chosen before. */
export const withUserPosition = (params: Params, location: HotelUserLocation): HotelSearchParams =>
  withCondition(params, {
    ...without(params?.condition, 'position', 'code'),
    coordinates: { lon: Number(location.longitude), lat: Number(location.latitude) },
    tipWordType: 'CurrentLocation',
  });

export function withoutUserPosition(params: Params): HotelSearchParams {
  const { tipWordType, coordinates } = params?.condition ?? {};
  if (tipWordType === 'CurrentLocation') {
    return withCondition(params, without(params?.condition, 'tipWordType', 'coordinates'));
  }
  // If the user searches around their position and then chooses brands, the type changes from
  // "CurrentLocation" to "Brand", but the coordinates are still those of the user. So remove them here, too.
  // Only the coordinates of a point of interest ("Poi") stay.
  if (coordinates && tipWordType !== 'Poi') {
    return withCondition(params, without(params?.condition, 'coordinates'));
  }
  return { ...params };
}

/** Removes the keyword, place, brands and star levels. Keeps the city, dates and price range. */
export function withoutWords(params: HotelSearchParams): HotelSearchParams {
  const priceRanges = params.condition?.priceRanges;
  return withCondition(without(params, 'keyWord'), priceRanges && { priceRanges });
}
