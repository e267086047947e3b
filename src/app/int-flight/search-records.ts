import type { FlightSearchContext } from '@app/flight/shared/flight-records';
import type { PenaltyRoute } from '@app/flight/shared/penalty-detail/penalties';
import type { FlightPlace } from '@app/flight/shared/places';

/**
 * A route in a search for international flights. `departure` and `arrival` are codes of cities or airports.
 */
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
  /** Codes of the cabin classes that the user searches for. */
  bunkTypes: string[];
  /** The outbound route, then the return if the user searches for one. */
  routes: IntFlightSearchRoute[];
}

/** Ids by which the gateway finds the flight that the user has chosen. */
export interface IntFlightRouteRef {
  /** Id of the whole list of flights in which the user found this one (`IntFlightSearchResult.id`). */
  flightsId: string;
  flightId: string;
  routeId: string;
}
export interface IntFlightChoice {
  route: IntFlightRouteRef;
}

/** Departure or arrival of a flight. Date and time are local to the airport. */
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
  /** Flight time in minutes. */
  duration: number;
  /** Stopovers of the flight. `stayTime` is in minutes. */
  stops: { stayTime: number; cityName?: string }[];
  remainSeats: number;
  /** Cabin class: "Y", "W", "C" or "F". */
  bunkType: string;
  bunkName?: string;
  marketingAirlineCode: string;
  marketingAirlineName: string;
  flightNo: string;
  codeShare: boolean;
  /** Code of the airline whose plane flies. Missing if this airline also sells the ticket. */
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
  /** The flights of the route, in order; at least one. */
  segments: IntFlightSegment[];
}

/** Price for one adult, in yuan. */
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
  /** Id of this search result. Later requests contain it as `flightsId`. */
  id: string;
  flights?: IntFlightOffer[] | null;
}

export interface IntFlightPricingRequest extends IntFlightPassengerCounts {
  /** The chosen flight offers: the outbound route first, then the return. */
  routes: IntFlightRouteRef[];
}

export interface IntFlightPricingResult {
  /** Price for one adult, for the outbound route and the return together. */
  adultPrice: IntFlightPrice;
}

/**
 * The data that the pages of a search pass to each other: the values of the search form and the flights
 * chosen so far.
 */
export interface IntFlightSearchContext extends FlightSearchContext {
  params: FlightSearchContext['params'] & { departure: FlightPlace; arrival: FlightPlace };
  /**
   * True if the user has switched the flight list to prices with tax. The page of the chosen flight offer
   * then shows its price with tax, too.
   */
  hasTax?: boolean;
  /** Ids of the flight offers chosen so far: the outbound route first, then the return. */
  queryInfo?: IntFlightChoice[];
  selectedFlights?: IntFlightOffer[];
  /** Seats left on the chosen flights: the lowest number of all. */
  remainSeats?: number;
}
