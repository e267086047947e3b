import type { FlightSearchContext } from '@app/flight/shared/flight-records';
import type { PenaltyRoute } from '@app/flight/shared/penalty-detail/penalties';
import type { FlightPlace } from '@app/flight/shared/places';

/** One trip of an international search; a place is a city or an airport, known by its code. */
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

/** A chosen offer, named as the gateway knows it. */
export interface IntFlightRouteRef {
  /** `id` of the answer that listed the offer. */
  flightsId: string;
  flightId: string;
  routeId: string;
}
export interface IntFlightChoice {
  route: IntFlightRouteRef;
}

/** Where and when a flight starts or lands, by the clocks of that airport. */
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
  /** Stays in minutes. */
  stops: { stayTime: number; cityName?: string }[];
  remainSeats: number;
  /** Cabin class: "Y", "W", "C" or "F". */
  bunkType: string;
  bunkName?: string;
  marketingAirlineCode: string;
  marketingAirlineName: string;
  flightNo: string;
  codeShare: boolean;
  /** Who flies, when that is another airline. */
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
  /** In flying order, at least one. */
  segments: IntFlightSegment[];
}

/** Yuan for one adult. */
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
  /** Comes back as `flightsId`. */
  id: string;
  flights?: IntFlightOffer[] | null;
}

export interface IntFlightPricingRequest extends IntFlightPassengerCounts {
  /** One for each trip, the outbound first. */
  routes: IntFlightRouteRef[];
}

export interface IntFlightPricingResult {
  /** For all trips together. */
  adultPrice: IntFlightPrice;
}

/** What the pages of one search hand on: the search of the home, and what has been chosen since. */
export interface IntFlightSearchContext extends FlightSearchContext {
  params: FlightSearchContext['params'] & { departure: FlightPlace; arrival: FlightPlace };
  /** Whether the list showed prices with tax. */
  hasTax?: boolean;
  /** One for each trip chosen so far. */
  queryInfo?: IntFlightChoice[];
  selectedFlights?: IntFlightOffer[];
  /** The fewest seats left over the chosen trips. */
  remainSeats?: number;
}
