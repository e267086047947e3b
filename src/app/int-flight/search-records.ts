import type { FlightSearchContext } from '@app/flight/shared/flight-records';
import type { PenaltyRoute } from '@app/flight/shared/penalty-detail/penalties';
import type { FlightPlace } from '@app/flight/shared/places';

/** One trip of an international search. `departure` and `arrival` are codes of cities or airports. */
export interface IntFlightSearchRoute {
  /** "YYYY-MM-DD" */
  departureDate: string;
  departure: string;
  departureType: 'City' | 'Airport';
  arrival: string;
  arrivalType: 'City' | 'Airport';
}

export interface IntFlightPassengerCounts {
  adults: number;
  children: number;
  infants: number;
}

export interface IntFlightSearchRequest extends IntFlightPassengerCounts {
  /** Cabin codes. */
  bunkTypes: string[];
  /** One for each trip. */
  routes: IntFlightSearchRoute[];
}

/** Identifies a chosen offer for the gateway. */
export interface IntFlightRouteRef {
  /** `id` of the search response that contained the offer. */
  flightsId: string;
  flightId: string;
  routeId: string;
}
export interface IntFlightChoice {
  route: IntFlightRouteRef;
}

/** Departure or arrival of a flight, in the local time of the airport. */
export interface IntFlightEnd {
  airportCode: string;
  airportName: string;
  cityName: string;
  terminal?: string;
  /** "YYYY-MM-DD" */
  date: string;
  /** "HH:mm" */
  time: string;
}

export interface AirlineAlliance {
  code: string;
  name: string;
}

type RuledSegment = NonNullable<PenaltyRoute['segments']>[number];

export interface IntFlightSegment extends Pick<RuledSegment, 'baggage'> {
  departure: IntFlightEnd;
  arrival: IntFlightEnd;
  /** Minutes in the air. */
  duration: number;
  /** `stayTime` is in minutes. */
  stops: { stayTime: number; cityName?: string }[];
  remainSeats: number;
  /** Cabin class: "Y", "W", "C" or "F". */
  bunkType: string;
  bunkName?: string;
  marketingAirlineCode: string;
  marketingAirlineName: string;
  flightNo: string;
  codeShare: boolean;
  /** The airline that operates the flight, if it is another one. */
  operatingAirlineCode?: string;
  operatingAirlineName?: string;
  operatingFlightNo?: string;
  aircraftType?: { aircraftTypeCode: string; aircraftTypeName: string; planeType?: string };
  markingAirlineAlliances: AirlineAlliance[];
  operatingAirlineAlliances: AirlineAlliance[];
}

export interface IntFlightRoute extends Pick<PenaltyRoute, 'penalty'> {
  id: string;
  ticketingAirlineCode: string;
  ticketingAirlineName: string;
  /** In the order of the flights; at least one. */
  segments: IntFlightSegment[];
}

/** In yuan, for one adult. */
export interface IntFlightPrice {
  ticketFee: number;
  taxFee: number;
}

export interface IntFlightOffer {
  id: string;
  route: IntFlightRoute;
  price: { adultPrice: IntFlightPrice };
}

export interface IntFlightSearchResult {
  /** Later requests contain it as `flightsId`. */
  id: string;
  flights?: IntFlightOffer[] | null;
}

export interface IntFlightPricingRequest extends IntFlightPassengerCounts {
  /** One for each trip, the outbound first. */
  routes: IntFlightRouteRef[];
}

export interface IntFlightPricingResult {
  /** Price of all trips together. */
  adultPrice: IntFlightPrice;
}

/** What the pages of a search pass on: the values of the search form, and the offers chosen since. */
export interface IntFlightSearchContext extends FlightSearchContext {
  params: FlightSearchContext['params'] & { departure: FlightPlace; arrival: FlightPlace };
  /** True if the list showed prices with tax. */
  hasTax?: boolean;
  /** One for each trip chosen so far. */
  queryInfo?: IntFlightChoice[];
  selectedFlights?: IntFlightOffer[];
  /** The lowest number of seats left on the chosen trips. */
  remainSeats?: number;
}
