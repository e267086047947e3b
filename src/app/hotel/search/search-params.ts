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

// Every change of a search: each function answers new params and leaves the given ones alone.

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

/** The radius belongs to a single request, and a field without a value is no condition. */
export function cleaned(params: Params): Params {
  if (!params?.condition) return params;
  const condition = { ...params.condition };
  if (condition.coordinates) delete condition.radius;
  return withCondition(params, removeEmptyFields(condition));
}

/**
 * The first night that can still be had: until six in the morning it is the one before, in which whoever looks for a
 * bed then wants to sleep. Abroad the phone's clock counts.
 */
export const firstNight = (timeOf = chineseTimeOf): string => timeOf(Date.now() - 6 * 3_600_000).slice(0, 10);

/**
 * The chosen days as far as they can still be had, from today on when the first has passed. Today and tomorrow when
 * nothing is left; a trip of one day takes a night, too.
 */
export function currentStay([checkIn, checkOut]: Stay, timeOf = chineseTimeOf): [string, string] {
  const first = checkIn && checkIn >= firstNight(timeOf) ? checkIn : timeOf(Date.now()).slice(0, 10);
  return [first, checkOut > first ? checkOut : dayjs(first).add(1, 'day').format('YYYY-MM-DD')];
}

/** A search that was left open over night goes on with days that can still be had. */
export function upToDate(params: Params): Params {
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

/** Brands alone make the condition one of brands; beside a place they leave its kind alone. */
export function withBrands(
  params: Params,
  brands: string[] | undefined,
  locationType: HotelTipWordType | undefined,
): HotelSearchParams {
  const condition = { ...params?.condition, brands };
  if (!condition.position) condition.tipWordType = brands?.length ? 'Brand' : locationType;
  return withCondition(params, condition);
}

/** A point of interest is a keyword too, so a new one takes the place of its condition. */
export function withKeyWord(params: Params, keyWord?: string): HotelSearchParams {
  const isPoint = params?.condition?.tipWordType === 'Poi';
  return { ...params, keyWord, condition: isPoint ? undefined : params?.condition };
}

/** What stands in the keyword field goes, and nothing else. */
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

/** Hotels around the user, and no longer around the place that was searched for. */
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
  // Brands around the user are a condition of brands, with a point that is the user's all the same.
  if (coordinates && tipWordType !== 'Poi') {
    return withCondition(params, without(params?.condition, 'coordinates'));
  }
  return { ...params };
}

/** Of all that narrows the search only the price stays. */
export function withoutWords(params: HotelSearchParams): HotelSearchParams {
  const priceRanges = params.condition?.priceRanges;
  return withCondition(without(params, 'keyWord'), priceRanges && { priceRanges });
}
