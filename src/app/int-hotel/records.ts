/** International hotels as the gateway sends them. It writes some amounts as text: `Number()` them before adding. */
export type Amount = number | string;

/** Handed to the map of international hotels. */
export interface IntHotelMapInfo {
  hotelId: string;
  hotelNameCn: string;
  /** Not in Chinese. */
  hotelName: string;
  longitude: number | string;
  latitude: number | string;
  address?: string;
  pictureUrl?: string;
  starRating?: number | string;
  minPrice?: number | string;
}

/** One hotel of the list. */
export type IntHotelBrief = IntHotelMapInfo;

export interface IntHotelSearchResult {
  hotels?: IntHotelBrief[];
  /** Over all pages. */
  pagination?: { totalCount: number };
}

export interface IntHotelPriceRange {
  from: number;
  /** 1000 stands for no upper bound. */
  to: number;
}

/** A level to choose; "不限" has an empty value. */
export interface DiamondOption {
  title: string;
  selected: boolean;
  value: string;
}

/** What the filter of price and diamonds reads and gives. */
export interface PriceRangeCondition {
  priceFrom?: number;
  priceTo?: number;
  desc?: string;
  /** The chosen levels, in the order of the list. */
  diamonds?: DiamondOption[];
  /** On the way in: `diamonds` count as well. */
  isIntHotel?: boolean;
}

export interface IntHotelSearchFilter {
  priceRange?: IntHotelPriceRange;
  /** From "2" to "5". */
  starRatings?: string[];
  /** Adults and children of a room; 0 when nobody has chosen them. */
  personCount?: number;
  hotelKeyWord?: string;
  priceCondition?: PriceRangeCondition;
  bedTypeId?: string;
  breakfastTypeId?: string;
}

/** Dates are days at the hotel, such as "2027-01-04". */
export interface IntHotelSearchRequest {
  /** Empty when an old order is booked again. */
  cityCode: string;
  checkInDate: string;
  checkOutDate: string;
  /** Of the guests; "CN" unless chosen. */
  nationality: string;
  isOnBusiness?: boolean;
  pageNum?: number;
  countPerPage?: number;
  orderByField?: string;
  orderByDirection?: string;
  filter?: IntHotelSearchFilter;
}

/** Adults and children are those of each room. */
export interface IntHotelRoomData {
  roomCount: number;
  adultCount: number;
  childCount: number;
  /** One for each child, from 0 to 17. */
  childAges: number[];
}

/** The most nights of a stay. */
export const IntHotelMaxNights = 28;

export interface IntHotelCity {
  cityCode: string;
  cityNameCn?: string;
  /** In Latin letters. */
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

/** From `fromDate` on, a moment in Beijing, `amount` is kept back. */
export interface IntHotelCancellationPolicy {
  fromDate: string;
  amount: Amount;
}

/** How a stay can be given back; offers and orders tell it alike. */
export interface IntHotelCancellationTerms {
  canReturn?: boolean;
  freeReturnInLimit?: boolean;
  /** A moment in Beijing. */
  freeReturnTimeLimit?: string;
  cancellationPolicies?: IntHotelCancellationPolicy[];
}

/** What the `meal` pipe reads. */
export interface IntHotelMeal {
  mealType?: string;
  mealAmountKnown?: boolean;
  mealAmount?: number;
}

/** One offer for a room type. */
export interface IntHotelRatePlan extends IntHotelCancellationTerms, IntHotelMeal {
  ratePlanId: string;
  ratePlanName?: string;
  bedType?: string;
  /** Of one night. */
  averagePrice?: Amount;
  /** One entry a night, for one room. */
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

/** Texts of a hotel hold markup. */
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

/** What the hotel hands to the fill order through the device's store: all of one answered query. */
export interface IntHotelPlaceOrderData {
  detail: IntHotelDetail;
  ratePlan: IntHotelRatePlan;
  context: IntHotelSearchRequest;
  roomData: IntHotelRoomData;
  /** Names the room type; may be empty. */
  roomId: string;
}
