import { getParams } from '@app/flight/search/flight-list-data';
import type { FlightSearchParams } from '@app/flight/shared/flight-records';
import type { FlightPlace } from '@app/flight/shared/places';
import type {
  IntFlightOffer,
  IntFlightSearchContext,
  IntFlightSearchRequest,
  IntFlightSearchResult,
} from '../../search-records';

/**
 * Where the current route starts. The return (`tripIndex` 1) starts at the destination of the search form.
 */
export const getTripDeparture = ({ tripIndex, params }: IntFlightSearchContext): FlightPlace =>
  tripIndex ? params.arrival : params.departure;
export const getTripArrival = ({ tripIndex, params }: IntFlightSearchContext): FlightPlace =>
  tripIndex ? params.departure : params.arrival;

export function buildIntFlightSearchRequest(context: IntFlightSearchContext): IntFlightSearchRequest {
  const { departure, arrival, departureDates, adults = 1, children = 0, infants = 0 } = context.params;
  const [there, back] = [getParams(departure, arrival, ''), getParams(arrival, departure, '')];
  return {
    adults,
    children,
    infants,
    bunkTypes: context.bunkTypes,
    routes: (context.isRoundTrip ? [there, back] : [there]).map((trip, index) => ({
      departureDate: departureDates[index],
      departure: trip.departureCode,
      departureType: trip.departureCodeIsCity ? 'City' : 'Airport',
      arrival: trip.arrivalCode,
      arrivalType: trip.arrivalCodeIsCity ? 'City' : 'Airport',
    })),
  };
}

/**
 * Query parameters for the travel notices of the current route (outbound or return). Travel notices are news
 * such as entry rules or long queues at an airport.
 */
export const buildTripAttentionParams = (context: IntFlightSearchContext): FlightSearchParams[] => [
  getParams(
    getTripDeparture(context),
    getTripArrival(context),
    context.params.departureDates[context.tripIndex],
  ),
];

/**
 * Returns the search data with the flight offer that the user has chosen for the current route. A new
 * outbound flight also removes the return flight that was chosen before.
 */
export function withChosenOffer(
  context: IntFlightSearchContext,
  { id: flightsId }: Pick<IntFlightSearchResult, 'id'>,
  offer: IntFlightOffer,
  hasTax: boolean,
): IntFlightSearchContext {
  const { tripIndex, queryInfo = [], selectedFlights = [] } = context;
  const route = { flightsId, flightId: offer.id, routeId: offer.route.id };
  return {
    ...structuredClone(context),
    hasTax,
    queryInfo: [...queryInfo.slice(0, tripIndex), { route }],
    selectedFlights: [...selectedFlights.slice(0, tripIndex), offer],
  };
}
