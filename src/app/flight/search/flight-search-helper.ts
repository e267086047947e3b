import type { TravelType } from '@app/core/constants';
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

/** An international route as the search answers it, as far as its summary needs it. */
export interface IntRouteSource {
  ticketingAirlineCode: string;
  ticketingAirlineName: string;
  segments: readonly {
    marketingAirlineCode: string;
    flightNo: string;
    codeShare?: boolean;
    aircraftType?: { aircraftTypeCode: string; aircraftTypeName: string };
  }[];
}

/** One line about a route of several segments. */
export interface RouteDisplayInfo {
  airlineName: string;
  airlineCode: string;
  flightNo?: string;
  planeType?: string;
}

export const FlightSearchHelper = {
  getCityName,
  getErrorMessage,
  isCityDuplicate,
  isSameCityOrAirport,

  getSearchParams<Extra extends object>(
    departureDates: string[],
    departure: FlightPlace,
    arrival: FlightPlace,
    extra: Extra,
  ): Extra & SearchParams {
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

  checkRouteInfo(route: IntRouteSource): RouteDisplayInfo {
    const { ticketingAirlineCode: airlineCode, ticketingAirlineName: airlineName, segments } = route;
    const [first] = segments;
    if (segments.some(({ marketingAirlineCode: code }) => code !== first.marketingAirlineCode)) {
      return { airlineCode, airlineName: `${airlineName}等航司` };
    }
    const planeCode = first.aircraftType?.aircraftTypeCode;
    return {
      airlineCode,
      airlineName: first.codeShare ? `${airlineName}(共享)` : airlineName,
      ...(segments.every(({ flightNo }) => flightNo === first.flightNo) && { flightNo: first.flightNo }),
      ...(segments.every(({ aircraftType }) => aircraftType?.aircraftTypeCode === planeCode) && {
        planeType: first.aircraftType?.aircraftTypeName,
      }),
    };
  },
};
