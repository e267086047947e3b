import { maxHotelPrice } from '@app/core/constants';
import { type BMapMap, baiduMap } from '@app/core/device/baidu-map';
import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { CalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { CalendarPickMode } from '@app/shared/format/dates/holiday-calendar';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { MapUtils } from '@app/shared/format/map-utils';
import { HotelLevel, HotelLevelLabels } from '../hotel-constants';
import type {
  Hotel,
  HotelMapInfo,
  HotelPriceCondition,
  HotelRatePlan,
  HotelRoom,
  HotelSearchParams,
  HotelUserLocation,
} from '../records';
import { firstNight } from './search-params';

export interface HotelScoreInfo {
  scoreDesc: string;
  extDesc: string;
}

function priceText([range]: readonly HotelPriceCondition[]): string {
  if (!range) return '';
  const from = Number(range.priceFrom);
  if (from >= maxHotelPrice) return `${maxHotelPrice}以上`;
  return Number(range.priceTo) > maxHotelPrice ? `￥${from}以上` : `￥${from}-${range.priceTo} `;
}

/** Texts and values for the display of hotels, their prices and their search. */
export const HotelDisplayHelper = {
  /**
   * Returns true for each coloured star. Hotels without a level have one. Hotels of an unknown level have
   * five grey stars, returned as false.
   */
  getHotelStars(hotel: Hotel | null | undefined): boolean[] {
    if (!hotel) return [];
    const count = Object.values(HotelLevel).indexOf(hotel.hotelLevel ?? 'None') + 1;
    return Array.from({ length: count || 5 }, () => count > 0);
  },

  getHotelScoreInfo(hotel: Hotel | null | undefined): HotelScoreInfo {
    const point = Number(hotel?.comments?.point ?? 0);
    if (!point) return { scoreDesc: '', extDesc: '' };
    return { scoreDesc: String(point), extDesc: point > 4.5 ? ' 棒极了' : point > 4 ? ' 非常棒' : '' };
  },

  /** The hotel's address with the district in front, unless the address already starts with it. */
  getHotelAddress({ address, district }: Pick<Hotel, 'address' | 'district'>): string {
    if (!address || !district || address.startsWith(`${district} `)) return address ?? '';
    return `${district} ${address}`;
  },

  /** The data for the map page of a hotel; undefined if its position is unknown. */
  getMapInfo(hotel: Hotel): HotelMapInfo | undefined {
    if (!hotel.coordinates) return undefined;
    return {
      hotelName: hotel.hotelName,
      hotelAddress: HotelDisplayHelper.getHotelAddress(hotel),
      longitude: String(hotel.coordinates.lon),
      latitude: String(hotel.coordinates.lat),
    };
  },

  sortHotelRoomType(room: HotelRoom): HotelRoom {
    const ratePlans = (room.ratePlans ?? [])
      .map(plan => ({ ...plan, avgPrice: HotelDisplayHelper.getRoomAvgPrice(plan) }))
      .sort((a, b) => a.avgPrice - b.avgPrice);
    return { ...room, ratePlans, minRatePlan: ratePlans[0], minPrice: ratePlans[0]?.avgPrice ?? Infinity };
  },

  sortHotelRoomList: (rooms: HotelRoom[]): HotelRoom[] =>
    rooms.sort((a, b) => (a.minPrice ?? Infinity) - (b.minPrice ?? Infinity) || 0),

  getRoomAvgPrice({ dayPrices }: Pick<HotelRatePlan, 'dayPrices'>): number {
    return Math.ceil(dayPrices.reduce((sum, day) => sum + Number(day.salesAmount), 0) / dayPrices.length);
  },

  getRoomInfo: (room: HotelRoom | undefined, placeholder?: string) => ({
    minRatePlan: room?.minRatePlan,
    pictureUrl: room ? HotelDisplayHelper.getRoomPictureUrl(room, placeholder) : '',
  }),

  getRoomPictureUrl: (room: HotelRoom, placeholder = ''): string => room.pictures?.[0]?.url ?? placeholder,

  /**
   * How far the hotel is from the centre of the search: the user, a point of interest, or else the city
   * centre.
   */
  getDistanceDesc(
    hotel: Hotel,
    map: BMapMap,
    currentLocation: HotelUserLocation | undefined,
    params: HotelSearchParams | undefined,
  ): string | undefined {
    const { position, tipWordType, coordinates } = params?.condition ?? {};
    const isFromPoint = !currentLocation?.isManual && !!position && tipWordType === 'Poi';
    const longitude = Number((isFromPoint ? coordinates?.lon : currentLocation?.longitude) ?? 0);
    const latitude = Number((isFromPoint ? coordinates?.lat : currentLocation?.latitude) ?? 0);
    const api = baiduMap();
    if (!longitude || !latitude || !hotel.coordinates || !api) return '';
    const place = new api.Point(hotel.coordinates.lon, hotel.coordinates.lat);
    const distance = MapUtils.formatDistance(
      MapUtils.getDistance(map, place, new api.Point(longitude, latitude)),
    );
    if (!distance) return undefined;
    if (isFromPoint) return `距${position}${distance}`;
    return (currentLocation?.isManual ? '距您直线距离' : '距市中心') + distance;
  },

  getConditionDesc(params: HotelSearchParams | null | undefined): string {
    const { brands, position } = params?.condition ?? {};
    return [params?.keyWord, brands?.join(), position].filter(Boolean).join();
  },

  getPriceRangeDesc(
    priceRanges: readonly HotelPriceCondition[] = [],
    hotelLevels: readonly HotelLevel[] = [],
  ): string {
    const levels = hotelLevels.map(level => HotelLevelLabels[level]?.value).filter(Boolean);
    return [levels.join(), priceText(priceRanges)].filter(Boolean).join();
  },

  /**
   * The note for guests who arrive after midnight: their night began the day before. Undefined if that night can no
   * longer be booked.
   */
  getNightNote: (firstNight: string, today: string): string | undefined =>
    firstNight < today ? `凌晨到店，请选${dayjs(firstNight).format('M月D日')}入住` : undefined,

  /** The calendar offers only nights that can still be booked, up to `days` ahead. */
  createCalendarOptions(selectedDays: readonly string[] = [], days = 30): CalendarOptions {
    const [today, from] = [chineseToday(), firstNight()];
    const range = { from, to: dayjs(today).add(days, 'day') };
    return {
      ...CalendarOptionsUtils.prepareOptions(CalendarPickMode.range, selectedDays, range),
      canPickSameDay: false,
      startTime: from,
      note: HotelDisplayHelper.getNightNote(from, today),
    };
  },
};
