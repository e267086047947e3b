import type { FlightListPageData } from '../../shared/flight-records';
import type { FlightOperationParams } from '../../shared/order-records';

/** Returns the search for the new flight of a change: the same route, one way, on the chosen day. */
export function searchForChange(params: FlightOperationParams, flightDate: string): FlightListPageData {
  const flight = params.routes[0].segments[0];
  return {
    isRoundTrip: false,
    flightRoutesInfo: [],
    flightSearchParams: [
      {
        departureCode: flight.departureCityCode ?? '',
        departureCodeIsCity: true,
        arrivalCode: flight.arrivalCityCode ?? '',
        arrivalCodeIsCity: true,
        flightDate,
      },
    ],
    tripLocationNames: [
      { startLocationName: flight.departureCityName, arrivalLocationName: flight.arrivalCityName },
    ],
    tripIndex: 0,
    changeOrderParams: params,
  };
}
