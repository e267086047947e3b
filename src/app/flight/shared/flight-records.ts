import type { BizType } from '@app/core/constants/api-enums';
import type { ProductType, TravelType } from '@app/core/constants/kinds';
import type { CityItem } from '@app/shared/resources/records';
import type { FlightSearchType } from './flight-codes';
import type { FlightOperationParams } from './order-records';

/**
 * The records of domestic flights in search responses. The gateway sends more fields than those declared
 * here.
 */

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
  /** The fare that is printed on the ticket. */
  bunkPrice?: number;
  /** The price that the passenger pays. */
  factBunkPrice: number;
  /**
   * How much the passenger saves: `bunkPrice` minus `factBunkPrice`. The gateway doesn't send this field: the
   * app sets it.
   */
  salePrice?: number;
  points?: number;
  /**
   * The price in tenths of the full price: 8.5 means 85%. It may also be a text, which is shown unchanged.
   */
  discount?: number | string;
  freeBaggageDesc?: string;
  /**
   * The code of the agreement between the user's organisation and the airline, if the fare belongs to one.
   */
  protocolCode?: string;
  /** Data that only the gateway uses: requests about this fare send it back. */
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

/** A fare of a flight. */
export interface BunkInfo {
  id: string;
  bunkCode: string;
  /** The cabin class, such as "Y" for economy: a key of `BunkNames`. */
  bunkType: string;
  bunkName?: string;
  /** The system from which the fare comes, such as "GP", "IBEPLUS" or "QUNAR", in upper or lower case. */
  priceSource?: string;
  /**
   * The tag that names the seller, such as an airline or our own platform: a code of the dictionary
   * "FlightBunkTag".
   */
  bunkTag?: string;
  /** Shown after `bunkTag`: a code of the dictionary "FlightBunkMinorTag", or "None" for no tag. */
  bunkMinorTag?: string;
  /**
   * Whether an outside agency sells this fare. The passenger then gets an invoice, but no itinerary receipt
   * (行程单).
   */
  purchaseFromExternal?: boolean;
  purchasingFee?: number;
  /** The number of seats left. Missing if there are none. */
  remainNum?: number;
  /** Whether this is a government fare. The gateway doesn't send this field: the app sets it. */
  isGpPrice?: boolean;
  /**
   * Whether this is the lowest price of the day. The gateway sends it only for replacement flights, which are
   * offered if the fare of an order is no longer available.
   */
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
  /** The number of stops; 0 for a direct flight. */
  stops?: number;
  /**
   * Whether another airline operates this flight. The gateway returns such flights, too, but the app removes
   * them from its flight lists.
   */
  codeShare?: boolean;
  opFlightNo?: string;
  approachingDepartureTime?: boolean;
  /**
   * Whether the flight can be booked online. `null` means that it can't, but a missing value means that it
   * can.
   */
  canBookingOnLine?: boolean | null;
  departure: FlightEnd;
  arrival: FlightEnd;
  adultTax?: FlightTax;
  childTax?: FlightTax;
  infantTax?: FlightTax;
  bunks?: BunkInfo[];
  /** The cabin that the flight's row shows. The gateway doesn't send this field: the app sets it. */
  minPriceBunk?: BunkInfo;
  /**
   * Whether this return flight leaves before the outbound flight has landed. The gateway doesn't send this
   * field: the app sets it.
   */
  isTooEarly?: boolean;
}

/** The flight and the cabin that the user has chosen for one route, outbound or return. */
export interface FlightRouteInfo {
  flightInfo: FlightInfo;
  /** The id of the search response with this flight. Outbound and return flights come from two responses. */
  flightsId: string;
  /**
   * The chosen cabin as the price check has returned it. For a ticket change, it is the record from the cabin
   * list.
   */
  bunk: BunkInfo;
}

/** The search conditions for one route, outbound or return. They are also the body of the search request. */
export interface FlightSearchParams {
  departureCode: string;
  departureCodeIsCity: boolean;
  arrivalCode: string;
  arrivalCodeIsCity: boolean;
  /** "YYYY-MM-DD" */
  flightDate: string;
  searchType?: FlightSearchType;
  /**
   * Whether to search government fares. Sent only in the requests of government users, and not stored in the
   * page data.
   */
  useGpPrice?: boolean;
}

export interface FlightSearchAnswer {
  /** The id of this search response. Every request about one of its cabins sends it as `flightsId`. */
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
  /** How many minutes the plane stays at this stop. */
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
   * When the search form started this search, in milliseconds. It stays the same when a list searches another
   * date or travel type.
   */
  startedAt?: number;
  isRoundTrip: boolean;
  isOnBusiness?: boolean;
  /** Cabin codes separated by commas; absent means all. */
  bunkType?: string;
  bizType?: BizType;
  /** The flights chosen so far. */
  flightRoutesInfo: FlightRouteInfo[];
  /**
   * The search conditions of each route, the outbound one first. If the user picks another day in a flight
   * list, the list changes `flightDate` here, so that later pages know it.
   */
  flightSearchParams: FlightSearchParams[];
  tripLocationNames: TripLocationNames[];
  /** The tickets that are being changed. Undefined for a booking. */
  changeOrderParams?: FlightOperationParams;
  /** The id of the latest search response. */
  flightsId?: string;
  /** The flight that the user has tapped in the list. */
  currentFlight?: FlightInfo;
}

/** The conditions that the corporate search form passes to the domestic and international lists. */
export interface FlightSearchContext {
  travelType: TravelType;
  useGpPrice: boolean;
  bizType: ProductType;
  bunkTypes: string[];
  isRoundTrip: boolean;
  params: {
    departure: CityItem;
    arrival: CityItem;
    /**
     * The dates of the outbound and the return flight, "YYYY-MM-DD". One-way trips ignore the return date.
     */
    departureDates: string[];
    adults?: number;
    children?: number;
    infants?: number;
  };
  tripIndex: number;
  startedAt?: number;
  wasDomestic?: boolean;
}
