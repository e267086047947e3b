import type { BaiduPosition } from '@app/core/device/baidu-location';
import type { TravelType } from '@app/core/constants/kinds';
import type { HotelCityRecord } from '@app/shared/resources/records';
import type { HotelLevel, HotelSearchProtocolType, HotelSortType, HotelTipWordType } from './hotel-constants';

/** Records of domestic hotels. The gateway may send more fields than those listed here. */

export interface HotelPoint {
  lon: number;
  lat: number;
}

export interface HotelDayPrice {
  /** The date of the night, such as "2027-01-04". */
  date: string;
  salesAmount: number;
}

/** An offer for a room type: a supplier's price, bed, breakfast and cancellation terms for the whole stay. */
export interface HotelRatePlan {
  ratePlanCode: string;
  ratePlanName: string;
  supplier: string;
  /** Set if the hotel has agreed this price with the organisation, else empty. */
  protocolCode?: string | null;
  /** The price of one room for the whole stay, in yuan. */
  salesAmount: number;
  /** The price of each night. */
  dayPrices: HotelDayPrice[];
  bedType?: string;
  breakfast?: string;
  hasBreakfast?: boolean;
  windowType?: string;
  returnRule?: string;
  wasImmediateConfirm?: boolean;
  /** "MtPlatformMember" marks a price for members of the supplier's own platform, shown as "会员价". */
  promotionType?: string;
  /** How many rooms are left. 0 or absent if the offer is sold out. */
  roomCount?: number | null;
  roomCountMin?: number;
  roomCountMax?: number;
}

export interface HotelRoom {
  roomCode: string;
  roomName: string;
  supplier: string;
  area?: number | string;
  floor?: string;
  pictures?: { url: string }[];
  /** True if the hotel itself sells the room, without a supplier. */
  directConnect?: boolean;
  ratePlans?: HotelRatePlan[];
  /**
   * The part of the room list in which the room is shown, such as "Recommend" or "Protocol". Set by
   * `groupRatePlansBySupplier`.
   */
  type?: string;
  minRatePlan?: HotelRatePlan;
  minPrice?: number;
}

export interface HotelPicture {
  url: string;
  pictureType?: string;
}

export interface HotelFacilities {
  parking?: string;
  wifi?: string;
  diningRoom?: string;
  boardRoom?: string;
  swimmingPool?: string;
  gymnasium?: string;
}

export interface Hotel {
  hotelName: string;
  address?: string;
  coordinates?: HotelPoint;
  hotelLevel?: HotelLevel;
  comments?: { point?: number };
  mainPictureUrl?: string;

  // The following fields are only in hotel lists.
  hotelId?: string;
  district?: string;
  distance?: string;
  minPrice?: number;
  protocolCode?: string | null;
  /**
   * The hotel's position in the sorted search result. To load the next page of the list, the app sends back
   * the value of the last hotel.
   */
  sortValues?: unknown;

  // The following fields are only in the detail response of a hotel.
  hotelDetailId?: string;
  cityCode?: string;
  pictures?: HotelPicture[];
  rooms?: HotelRoom[];
  /** True if the hotel can be booked 90 days ahead instead of 30. */
  hasNinetyDaysPrice?: boolean;
  /** The hotel's phone numbers, separated by "/". */
  phoneNum?: string;
  shortDesc?: string;
  facilities?: HotelFacilities;
}

export interface HotelPriceCondition {
  priceFrom: number;
  priceTo: number;
}

export interface HotelSearchCondition {
  brands?: string[];
  /** The name of the place that the user has chosen in the city, such as a district or a metro station. */
  position?: string;
  code?: string;
  tipWordType?: HotelTipWordType;
  /** The position of a point of interest, or of the user. */
  coordinates?: HotelPoint;
  /** The search radius around `coordinates`, in km. Set for each request, never stored. */
  radius?: number;
  priceRanges?: HotelPriceCondition[];
  hotelLevels?: HotelLevel[];
}

export interface HotelSearchParams {
  checkInDate?: string;
  checkOutDate?: string;
  travelType?: TravelType;
  cityCode?: string;
  /** True if the search conditions come from the travel approval of a link login. */
  useExternalParams?: boolean;
  keyWord?: string;
  orderBy?: HotelSortType;
  searchProtocolType?: HotelSearchProtocolType;
  condition?: HotelSearchCondition;
  searchAfter?: unknown;
}

export interface HotelSearchResult {
  /** Absent if no hotel was found. */
  hotels?: Hotel[];
  hasNext: boolean;
}

/** The user's device and position. Some room prices depend on them. */
export interface HotelMemberQueryParams {
  coordinate: Partial<HotelPoint>;
  deviceUniqueId: string;
}

export interface HotelDetailQuery extends HotelMemberQueryParams {
  checkInDate?: string;
  checkOutDate?: string;
  hotelId: string;
  cityCode: string;
}

export interface HotelPricingRequest extends HotelMemberQueryParams {
  roomsCount: number;
  checkInDate?: string;
  checkOutDate?: string;
  hotelDetailId?: string;
  roomCode: string;
  roomSupplier: string;
  ratePlanCode: string;
  ratePlanSupplier: string;
}

export type HotelPricingResultType = 'PriceChanged' | 'PriceExpired' | 'PriceMatched';

export interface HotelPricingResult {
  resultType: HotelPricingResultType;
  msg?: string;
  /** Identifies the confirmed price in the order request. */
  pricingResultId?: string;
}

export interface HotelBrand {
  name: string;
}

/** A suggestion for a keyword, or an entry of the search history. */
export interface HotelTipWord {
  /** The displayed text. An entry of the search history can name several brands, separated by ",". */
  name?: string;
  /**
   * The category of `name`, such as brand or metro station. Absent for a keyword that the user has typed.
   */
  tipWordType?: HotelTipWordType;
  code?: string;
  address?: string;
  tipTag?: string;
  hotelId?: string;
  longitude?: number;
  latitude?: number;
}

export interface HotelTipWordQuery {
  cityCode: string;
  keyword: string;
}

/** The position of the user, as reported by the device. */
export interface HotelUserLocation extends BaiduPosition {
  locationDescribe?: string;
  /** True if the user has tapped the location button to search for hotels around this position. */
  isManual?: boolean;
}

/** The data shared by all pages of one search and its booking. */
export interface HotelSearchContext {
  searchParams?: HotelSearchParams;
  city?: HotelCityRecord;
  locationType?: HotelTipWordType;
  currentLocation?: HotelUserLocation;
  hotelId?: string;
  hotel?: Hotel;
  /**
   * The device and position that the request for the hotel's rooms contained. The price check sends them
   * again, because some room prices depend on them.
   */
  member?: HotelMemberQueryParams;
  room?: HotelRoom;
  ratePlan?: HotelRatePlan;
  isOnBusiness?: boolean;
  /** The hotels to show on the map, at most ten. */
  hotelList?: Hotel[];
}

/**
 * The hotel that the map page shows. The page that opens the map writes this record to the device storage.
 */
export interface HotelMapInfo {
  hotelName: string;
  hotelAddress?: string;
  longitude: string | number;
  latitude: string | number;
}
