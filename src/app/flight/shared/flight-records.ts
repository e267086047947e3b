import type { BizType } from '@app/core/constants/api-enums';
import type { ProductType, TravelType } from '@app/core/constants/kinds';
import type { CityItem } from '@app/shared/resources/records';
import type { FlightSearchType } from './flight-codes';
import type { FlightOperationParams } from './order-records';

/** Domestic flights as the search answers them; fields that are not listed pass through untouched. */

interface FlightEnd {
  /** "YYYY-MM-DD HH:mm", at the place itself */
  dateTime: string;
  cityCode?: string;
  cityName?: string;
  airportCode: string;
  airportName: string;
  terminal?: string;
}

/** What is added to the fare for each passenger, in yuan. */
export interface FlightTax {
  airportFee: number;
  oilFee: number;
}

/** The fare of one kind of passenger, in yuan. */
export interface BunkPrice extends Partial<FlightTax> {
  /** The price that is printed. */
  bunkPrice?: number;
  /** The price that is paid. */
  factBunkPrice: number;
  /** What the paid price lies below the printed one; set by the lists. */
  salePrice?: number;
  points?: number;
  /** A number of tenths, or a text of its own. */
  discount?: number | string;
  freeBaggageDesc?: string;
  /** Set when the fare belongs to an agreement with an airline. */
  protocolCode?: string;
  /** Goes back to the gateway with questions about the fare. */
  extraInfo?: unknown;
}

export interface BunkPolicy {
  returnPolicy?: string;
  changePolicy?: string;
  changeAllowed?: string;
  freeBaggageDesc?: string;
  freeHandBaggageDesc?: string;
  attentions?: string;
  memo?: string;
}

/** One fare of a flight. */
export interface BunkInfo {
  id: string;
  bunkCode: string;
  /** A key of `BunkNames`. */
  bunkType: string;
  bunkName?: string;
  /** "GP", "IBEPLUS", "QUNAR" …, in capitals or not. */
  priceSource?: string;
  /** A `FlightBunkTag`. */
  bunkTag?: string;
  /** "None" stands for no tag. */
  bunkMinorTag?: string;
  /** Sold by another agency: there is no itinerary receipt. */
  purchaseFromExternal?: boolean;
  purchasingFee?: number;
  /** Seats left; absent when none is. */
  remainNum?: number;
  /** Set by the lists. */
  isGpPrice?: boolean;
  /** Only among the flights that are offered instead of a lost fare. */
  wasTodayLowestPrice?: boolean;
  adultPrice?: BunkPrice;
  bunkPolicy?: BunkPolicy;
}

export interface FlightInfo {
  id: string;
  flightNo: string;
  airline: string;
  airlineName: string;
  planeType?: string;
  meal?: string;
  /** 0 for a direct flight. */
  stops?: number;
  /** Code shares are never listed. */
  codeShare?: boolean;
  opFlightNo?: string;
  approachingDepartureTime?: boolean;
  /** Absent means bookable; false and null do not. */
  canBookingOnLine?: boolean | null;
  departure: FlightEnd;
  arrival: FlightEnd;
  adultTax?: FlightTax;
  childTax?: FlightTax;
  infantTax?: FlightTax;
  bunks?: BunkInfo[];
  /** The cabin that the row shows; set by the lists. */
  minPriceBunk?: BunkInfo;
  /** The page of the flight does not offer that cabin. */
  isMinPriceLeftOut?: boolean;
  /** The outbound flight hasn't landed by then; set by the lists. */
  isTooEarly?: boolean;
}

/** One trip that the user has chosen. */
export interface FlightRouteInfo {
  flightInfo: FlightInfo;
  /** The search answer that holds the flight: each trip keeps its own. */
  flightsId: string;
  /** As the price check answered it; in a change, as it was tapped. */
  bunk: BunkInfo;
}

/** One trip of a search, and the request for it. */
export interface FlightSearchParams {
  departureCode: string;
  departureCodeIsCity: boolean;
  arrivalCode: string;
  arrivalCodeIsCity: boolean;
  /** "YYYY-MM-DD" */
  flightDate: string;
  searchType?: FlightSearchType;
  /** Only on the copy that the government line sends. */
  useGpPrice?: boolean;
}

export interface FlightSearchAnswer {
  /** Comes back as `flightsId` with every question about a cabin. */
  id: string;
  flights?: FlightInfo[];
}

/** Names one cabin of a search answer. */
export interface FlightBunkKey {
  flightsId: string;
  flightId: string;
  bunkId: string;
}

export interface FlightBunkRequest extends FlightBunkKey {
  ignoreOverrunCheckForRecommendPrice?: boolean;
}

export interface FlightBunkDetail {
  bunkInfo: BunkInfo;
  flightInfo: FlightInfo;
}

export interface FlightStop {
  readonly airportCode?: string;
  readonly arrivalDateTime?: string;
  readonly departureDateTime?: string;
  /** Minutes on the ground. */
  readonly stayTime?: number;
}

export interface FlightStopQuery {
  departure: string;
  arrival: string;
  departureDate: string;
  flightNo: string;
}

export interface TripLocationNames {
  startLocationName?: string;
  arrivalLocationName?: string;
}

/** What the flight list, the cabin list, the fill order and the change order hand to each other. */
export interface FlightListPageData {
  /** The trip that the page shows: 0 outbound, 1 return. */
  tripIndex: number;
  /** When the form began this search: other days and kinds of trip that its lists choose belong to it. */
  startedAt?: number;
  isRoundTrip: boolean;
  isOnBusiness?: boolean;
  /** Cabin codes separated by commas; absent means all. */
  bunkType?: string;
  bizType?: BizType;
  /** The trips chosen so far. */
  flightRoutesInfo: FlightRouteInfo[];
  /** One for each trip. The lists write the searched day into the element itself, so later pages know it. */
  flightSearchParams: FlightSearchParams[];
  tripLocationNames: TripLocationNames[];
  /** Present only while a ticket is being changed. */
  changeOrderParams?: FlightOperationParams;
  /** The latest search answer. */
  flightsId?: string;
  /** The flight that was tapped. */
  currentFlight?: FlightInfo;
}

/** The search of the corporate home, for domestic and international lists. */
export interface FlightSearchContext {
  travelType: TravelType;
  useGpPrice: boolean;
  bizType: ProductType;
  bunkTypes: string[];
  isRoundTrip: boolean;
  params: {
    departure: CityItem;
    arrival: CityItem;
    /** "YYYY-MM-DD"; the second counts only for a round trip. */
    departureDates: string[];
    adults?: number;
    children?: number;
    infants?: number;
  };
  tripIndex: number;
  startedAt?: number;
  wasDomestic?: boolean;
}
