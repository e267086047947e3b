/*
 * Turns the values of the government search form into the data that the flight list starts from.
 * `prepareSearchContext` combines the search parameters with the place names for the list title,
 * and leaves the route list empty.
 */
import {
  type FlightPlace,
  getCityName,
  getErrorMessage,
  isCityDuplicate,
  isSameCityOrAirport,
} from '@app/flight/shared/places';
import type { FlightListPageData } from '@app/flight/shared/flight-records';
import { getParams, getSearchParams } from '../flight-list-data';

export const GpSkFlightSearchHelper = {
  // Falls back to an empty string, so that the names below are always strings.
  getLocationName: (place: FlightPlace): string => getCityName(place) ?? '',
  getCityName,
  getErrorMessage,
  isSameCityOrAirport,
  /** Despite its name, returns true if the chosen place has to be refused. */
  isSelectAirportValid: isCityDuplicate,
  getParams,
  getSearchParams,

  getTripLocationNames(isRoundTrip: boolean, departure?: FlightPlace, arrival?: FlightPlace) {
    // Without both places there are no names, and the list title then finds no entry.
    if (!departure || !arrival) return [];
    const [start, end] = [this.getLocationName(departure), this.getLocationName(arrival)];
    const outbound = { startLocationName: start, arrivalLocationName: end };
    // The list title picks its entry by `tripIndex`. For a round trip from 上海 to 北京, index 0 holds
    // 上海 to 北京 and index 1 the reverse. A one-way trip has only index 0.
    return isRoundTrip ? [outbound, { startLocationName: end, arrivalLocationName: start }] : [outbound];
  },

  prepareSearchContext(
    departure: FlightPlace,
    arrival: FlightPlace,
    isRoundTrip: boolean,
    pickedDays: readonly string[],
    bunkType: string,
    isOnBusiness: boolean,
  ): FlightListPageData {
    return {
      isOnBusiness,
      isRoundTrip,
      bunkType,
      flightRoutesInfo: [],
      flightSearchParams: getSearchParams(isRoundTrip, pickedDays, departure, arrival),
      tripIndex: 0,
      tripLocationNames: this.getTripLocationNames(isRoundTrip, departure, arrival),
    };
  },
};
