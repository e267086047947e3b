import {
  type FlightPlace,
  getCityName,
  getErrorMessage,
  isCityDuplicate,
  isSameCityOrAirport,
} from '@app/flight/shared/places';
import type { FlightListPageData, FlightSearchParams } from '@app/flight/shared/flight-records';

const getParams = (from: FlightPlace, to: FlightPlace, flightDate: string): FlightSearchParams => ({
  departureCode: (from.isCity ? from.cityCode : from.code) ?? '',
  departureCodeIsCity: !!from.isCity,
  arrivalCode: (to.isCity ? to.cityCode : to.code) ?? '',
  arrivalCodeIsCity: !!to.isCity,
  flightDate,
});

export const GpSkFlightSearchHelper = {
  getLocationName: (place: FlightPlace): string => getCityName(place) ?? '',
  getCityName,
  getErrorMessage,
  isSameCityOrAirport,
  /** True refuses the choice. */
  isSelectAirportValid: isCityDuplicate,
  getParams,

  getTripLocationNames(isRoundTrip: boolean, departure?: FlightPlace, arrival?: FlightPlace) {
    if (!departure || !arrival) return [];
    const [start, end] = [this.getLocationName(departure), this.getLocationName(arrival)];
    const outbound = { startLocationName: start, arrivalLocationName: end };
    return isRoundTrip ? [outbound, { startLocationName: end, arrivalLocationName: start }] : [outbound];
  },

  getSearchParams(
    isRoundTrip: boolean,
    [outbound, inbound]: readonly string[],
    departure: FlightPlace,
    arrival: FlightPlace,
  ): FlightSearchParams[] {
    const there = getParams(departure, arrival, outbound);
    return isRoundTrip ? [there, getParams(arrival, departure, inbound)] : [there];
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
      flightSearchParams: this.getSearchParams(isRoundTrip, pickedDays, departure, arrival),
      tripIndex: 0,
      tripLocationNames: this.getTripLocationNames(isRoundTrip, departure, arrival),
    };
  },
};
