/** An amount of money. The gateway sends some as text: convert them with `Number()` before you add them. */
export type Amount = number | string;

/** The hotel that the map page of international hotels shows. */
export interface IntHotelMapInfo {
  hotelId: string;
  hotelNameCn: string;
  /** The foreign name of the hotel, not in Chinese. */
  hotelName: string;
  longitude: number | string;
  latitude: number | string;
  address?: string;
  pictureUrl?: string;
  starRating?: number | string;
  minPrice?: number | string;
}

/** A hotel that a search has found. The list of hotels and the map show it. */
export type IntHotelBrief = IntHotelMapInfo;

export interface IntHotelSearchResult {
  hotels?: IntHotelBrief[];
  /** The number of hotels on all pages. */
  pagination?: { totalCount: number };
}

export interface IntHotelPriceRange {
  from: number;
  /** The highest price, in yuan. 1000 means that there is no upper limit. */
  to: number;
}

/** An option of the filter for diamonds (钻级), the rating of hotels abroad. "不限" (any) has an empty value. */
export interface DiamondOption {
  title: string;
  selected: boolean;
  value: string;
}

/** The user's choices in the filter for the price and the grade (diamonds) of a hotel. */
export interface PriceRangeCondition {
  priceFrom?: number;
  priceTo?: number;
  desc?: string;
  /** The chosen options, with the fewest diamonds first. */
  diamonds?: DiamondOption[];
  /** Unused here. Code outside this repository may set it. */
  isIntHotel?: boolean;
}

export interface IntHotelSearchFilter {
  priceRange?: IntHotelPriceRange;
  /** The chosen hotel grades: from "2" to "5" diamonds. */
  starRatings?: string[];
  /** Adults and children in a room; 0 if not chosen. */
  personCount?: number;
  hotelKeyWord?: string;
  priceCondition?: PriceRangeCondition;
  bedTypeId?: string;
  breakfastTypeId?: string;
}

/** Dates are local dates of the hotel, such as "2027-01-04". */
export interface IntHotelSearchRequest {
  /** Empty if the user books the hotel of an old order again, because orders contain no city code. */
  cityCode: string;
  checkInDate: string;
  checkOutDate: string;
  /** The nationality of the guests; "CN" by default. */
  nationality: string;
  isOnBusiness?: boolean;
  pageNum?: number;
  countPerPage?: number;
  orderByField?: string;
  orderByDirection?: string;
  filter?: IntHotelSearchFilter;
}

/** How many rooms the user wants, and how many adults and children sleep in each room. */
export interface IntHotelRoomData {
  roomCount: number;
  adultCount: number;
  childCount: number;
  /** The age of each child, from 0 to 17. */
  childAges: number[];
}

/** The maximum number of nights. */
export const IntHotelMaxNights = 28;

export interface IntHotelCity {
  cityCode: string;
  cityNameCn?: string;
  /** The city's name in Latin letters. */
  cityName?: string;
  cityLongNameCn?: string;
  cityLongName?: string;
  wasHot?: boolean;
}

export interface UsualIntHotelCities {
  cities?: IntHotelCity[];
  version?: number;
}

export interface IntHotelCitySearchRequest {
  pageNumber: number;
  pageSize: number;
  cityNameLike: string;
}

export interface IntHotelCitySearchResult {
  content?: IntHotelCity[];
  page: number;
  totalPage: number;
}

export interface IntHotelDetailRequest {
  checkInDate: string;
  checkOutDate: string;
  hotelId: string;
  nationality: string;
  roomCount: number;
  occupancy: { adultCount: number; childCount: number; childAgeDetails: number[] };
}

/** From `fromDate` (Beijing time) on, a cancellation costs `amount`. */
export interface IntHotelCancellationPolicy {
  fromDate: string;
  amount: Amount;
}

/** The cancellation terms of an offer or an order. */
export interface IntHotelCancellationTerms {
  canReturn?: boolean;
  freeReturnInLimit?: boolean;
  /** Until when a cancellation is free, in Beijing time. */
  freeReturnTimeLimit?: string;
  cancellationPolicies?: IntHotelCancellationPolicy[];
}

/** The input of the `meal` pipe. */
export interface IntHotelMeal {
  mealType?: string;
  mealAmountKnown?: boolean;
  mealAmount?: number;
}

/** An offer for a room type. */
export interface IntHotelRatePlan extends IntHotelCancellationTerms, IntHotelMeal {
  ratePlanId: string;
  ratePlanName?: string;
  bedType?: string;
  /** The average price of a night, for one room. */
  averagePrice?: Amount;
  /** The price of each night, for one room. */
  prices?: { stayDate: string; price: Amount }[];
  standardOccupancy?: number;
  maxOccupancy?: number;
}

export interface IntHotelRoom {
  roomId?: string;
  roomNameCn?: string;
  roomName?: string;
  pictureUrl?: string;
  lowestPrice?: Amount;
  ratePlans?: IntHotelRatePlan[];
}

/** A text about the hotel, which contains HTML. */
export interface IntHotelText {
  descriptionCn?: string;
}

export interface IntHotelPolicy extends IntHotelText {
  policyType: string;
}

export interface IntHotelDetail {
  hotelId: string;
  hotelNameCn?: string;
  hotelName?: string;
  starRating?: number | string;
  address?: string;
  longitude?: number | string;
  latitude?: number | string;
  telephone?: string;
  pictureUrls?: string[];
  description?: IntHotelText;
  policies?: IntHotelPolicy[];
  hotelFacilities?: IntHotelText[];
  roomFacilities?: IntHotelText[];
  rooms?: IntHotelRoom[];
}

/**
 * The data that the hotel page passes to the booking form through the device storage. All of it belongs to
 * the same room search.
 */
export interface IntHotelPlaceOrderData {
  detail: IntHotelDetail;
  ratePlan: IntHotelRatePlan;
  context: IntHotelSearchRequest;
  roomData: IntHotelRoomData;
  /** Identifies the room type; may be empty. */
  roomId: string;
}
