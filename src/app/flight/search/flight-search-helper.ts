/*
 * Builds the context of a flight search from the places, dates and cabins of a form, and offers
 * the helpers for places and routes under the same object. `prepareSearchContext` calls
 * `getSearchParams` through `this`, so it has to be called on the object and not as a detached
 * function.
 */
import type { TravelType } from '@app/core/constants';
import { checkRouteInfo } from '../shared/int-route-info';
import type { FlightSearchContext } from '../shared/flight-records';
import {
  type FlightPlace,
  getCityName,
  getErrorMessage,
  isCityDuplicate,
  isSameCityOrAirport,
} from '@app/flight/shared/places';

type SearchParams = FlightSearchContext['params'];

export interface PassengerCounts {
  adults: number;
  children: number;
  infants: number;
}

export const FlightSearchHelper = {
  getCityName,
  getErrorMessage,
  isCityDuplicate,
  isSameCityOrAirport,
  checkRouteInfo,

  getSearchParams<Extra extends object>(
    departureDates: string[],
    departure: FlightPlace,
    arrival: FlightPlace,
    extra: Extra,
  ): Extra & SearchParams {
    // The named fields come last, so they win over fields of the same name in `extra`.
    return { ...extra, departure, departureDates, arrival };
  },

  prepareSearchContext<Extra extends object>(
    departure: FlightPlace,
    arrival: FlightPlace,
    isRoundTrip: boolean,
    dates: string[],
    cabinKey: string,
    extra: Extra,
    travelType: TravelType = 'OnBusiness',
    bizType: 'Flight' | 'IntFlight' = 'Flight',
    useGpPrice = false,
  ): FlightSearchContext {
    // Splits the cabin key at its commas: 'Y,W' becomes ['Y', 'W']. The trip index starts at 0,
    // the first trip.
    return {
      travelType,
      useGpPrice,
      bizType,
      bunkTypes: cabinKey.split(','),
      isRoundTrip,
      params: this.getSearchParams(dates, departure, arrival, extra),
      tripIndex: 0,
    };
  },
};
