import type { BizType } from '@app/core/constants/api-enums';
import type { ProductType, TravelType } from '@app/core/constants/kinds';
import type { CityItem } from '@app/shared/resources/records';
import type { FlightSearchType } from './flight-codes';
import type { FlightOperationParams } from './order-records';

/** Domestic flights as the search returns them; fields that are not listed here are passed on unchanged. */

interface FlightEnd {
  /** "YYYY-MM-DD HH:mm" in the local time of the airport. */
  dateTime: string;
  cityCode?: string;
  cityName?: string;
  airportCode: string;
  airportName: string;
  terminal?: string;
}

/** Taxes on top of the fare, for each passenger in yuan. */
export interface FlightTax {
  airportFee: number;
  oilFee: number;
}

/** The fare of one passenger type, in yuan. */
export interface BunkPrice extends Partial<FlightTax> {
  /** The printed price. */
  bunkPrice?: number;
  /** The price that the passenger pays. */
  factBunkPrice: number;
  /** The difference between the printed and the paid price; set by the lists. */
  salePrice?: number;
  points?: number;
  /** In tenths of the full price (8.5 is 85%), or a text that is shown unchanged. */
  discount?: number | string;
  freeBaggageDesc?: string;
  /** The code of the airline agreement, if the fare belongs to one. */
  protocolCode?: string;
  /** Sent back to the gateway with requests about the fare. */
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
  /** "None" means no tag. */
  bunkMinorTag?: string;
  /** Sold by another agency, so there is no itinerary receipt. */
  purchaseFromExternal?: boolean;
  purchasingFee?: number;
  /** Seats left; missing if there are none. */
  remainNum?: number;
  /** Set by the lists. */
  isGpPrice?: boolean;
  /** Only on flights that are offered to replace one whose fare is no longer available. */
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
  /** Code-share flights are never listed. */
  codeShare?: boolean;
  opFlightNo?: string;
  approachingDepartureTime?: boolean;
  /** A missing value means that the flight can be booked online; `false` and `null` mean that it can't. */
  canBookingOnLine?: boolean | null;
  departure: FlightEnd;
  arrival: FlightEnd;
  adultTax?: FlightTax;
  childTax?: FlightTax;
  infantTax?: FlightTax;
  bunks?: BunkInfo[];
  /** The cabin that the row shows; set by the lists. */
  minPriceBunk?: BunkInfo;
  /** The cabin page of the flight doesn't offer `minPriceBunk`. */
  isMinPriceLeftOut?: boolean;
  /** Leaves before the outbound flight has landed; set by the lists. */
  isTooEarly?: boolean;
}

/** One trip that the user has chosen. */
export interface FlightRouteInfo {
  flightInfo: FlightInfo;
  /** The id of the search response with this flight; each trip has its own. */
  flightsId: string;
  /** As the price check has returned it; in a change, as the user has chosen it. */
  bunk: BunkInfo;
}

/** One trip of a search; also the body of the search request. */
export interface FlightSearchParams {
  departureCode: string;
  departureCodeIsCity: boolean;
  arrivalCode: string;
  arrivalCodeIsCity: boolean;
  /** "YYYY-MM-DD" */
  flightDate: string;
  searchType?: FlightSearchType;
  /** Only in the requests of government users, not in the page data. */
  useGpPrice?: boolean;
}

export interface FlightSearchAnswer {
  /** Sent as `flightsId` with every request about a cabin. */
  id: string;
  flights?: FlightInfo[];
}

/** Identifies one cabin of a search response. */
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

/** The data that the flight list, the cabin list, the booking form and the change page pass to each other. */
export interface FlightListPageData {
  /** The trip that the page shows: 0 outbound, 1 return. */
  tripIndex: number;
  /**
   * When the search form started this search. It stays the same when a list searches another date or travel
   * type.
   */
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
  /** The id of the latest search response. */
  flightsId?: string;
  /** The flight that was tapped. */
  currentFlight?: FlightInfo;
}

/** The search of the corporate search form, for domestic and international lists. */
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
