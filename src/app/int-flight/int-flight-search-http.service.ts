import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/** One trip of an international search; a place is a city or an airport, known by its code. */
export interface IntFlightSearchRoute {
  /** "YYYY-MM-DD" */
  departureDate: string;
  departure: string;
  departureType: 'City' | 'Airport';
  arrival: string;
  arrivalType: 'City' | 'Airport';
}

export interface IntFlightSearchParams {
  adults: number;
  children: number;
  infants: number;
  /** Cabin codes. */
  bunkTypes: string[];
  /** One for each trip. */
  routes: IntFlightSearchRoute[];
}

/** The flight that was chosen for the trip before. */
export interface IntNextRouteParams {
  route: { flightsId: string; flightId: string; routeId: string };
}

export interface IntFlightSegment {
  bunkType: string;
  marketingAirlineCode: string;
  marketingAirlineName: string;
}

export interface IntFlightSearchAnswer {
  /** Comes back as `flightsId`. */
  id: string;
  flights?: {
    id: string;
    price: number;
    route: {
      id: string;
      segments: IntFlightSegment[];
      ticketingAirlineCode: string;
      ticketingAirlineName: string;
    };
  }[];
}

const base = '/front/v1/intFlight/search/';

/** International flights are searched trip by trip: the next one depends on what was chosen before. */
@Injectable({ providedIn: 'root' })
export class IntFlightSearchHttpService {
  readonly searchFlights = endpoint<IntFlightSearchAnswer, IntFlightSearchParams>(base + 'searchFlights');
  readonly searchFlightsForNextRoute = endpoint<IntFlightSearchAnswer, IntNextRouteParams>(
    base + 'searchFlightsForNextRoute',
  );
  readonly getChosenFlight = endpoint(base + 'getChosenFlight');
  readonly searchFlightsForAllRoutes = endpoint(base + 'searchFlightsForAllRoutes');
}
