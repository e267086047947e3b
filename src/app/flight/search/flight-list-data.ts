import { CabinFilterOptions } from '@app/core/constants';
import type { CityItem } from '@app/shared/resources/records';
import type { FlightListPageData, FlightSearchContext, FlightSearchParams } from '../shared/flight-records';

/**
 * The search conditions that the flight list reads from the page data when it opens. The corporate search
 * form stores them as a `FlightSearchContext`, all other pages as `FlightListPageData`.
 */
export type FlightListRecord = FlightSearchContext | FlightListPageData;
const isContext = (record: FlightListRecord): record is FlightSearchContext => 'params' in record;

export const allCabins = CabinFilterOptions[0].key;

const codeOf = (place: CityItem): string => (place.isCity ? place.cityCode : place.code) ?? '';

export const getParams = (from: CityItem, to: CityItem, flightDate: string): FlightSearchParams => ({
  departureCode: codeOf(from),
  departureCodeIsCity: !!from.isCity,
  arrivalCode: codeOf(to),
  arrivalCodeIsCity: !!to.isCity,
  flightDate,
});

/** Returns the search conditions for the outbound flight and, on a round trip, for the return flight. */
export function getSearchParams(
  isRoundTrip: boolean,
  [outbound, inbound]: readonly string[],
  departure: CityItem,
  arrival: CityItem,
): FlightSearchParams[] {
  const there = getParams(departure, arrival, outbound);
  return isRoundTrip ? [there, getParams(arrival, departure, inbound)] : [there];
}

export function toPageData(record: FlightListRecord): FlightListPageData {
  if (!isContext(record)) return record;
  const { departure, arrival, departureDates } = record.params;
  const [start, end] = [departure.cityName, arrival.cityName];
  const there = { startLocationName: start, arrivalLocationName: end };
  const back = { startLocationName: end, arrivalLocationName: start };
  return {
    tripIndex: record.tripIndex,
    startedAt: record.startedAt,
    isRoundTrip: record.isRoundTrip,
    isOnBusiness: record.travelType === 'OnBusiness',
    bunkType: record.bunkTypes.join(','),
    bizType: record.bizType,
    flightRoutesInfo: [],
    flightSearchParams: getSearchParams(record.isRoundTrip, departureDates, departure, arrival),
    tripLocationNames: record.isRoundTrip ? [there, back] : [there],
  };
}

/** Returns a copy of the page data, with changed search conditions for the trip at `tripIndex`. */
export function withTrip(
  data: FlightListPageData,
  tripIndex: number,
  changes: Partial<FlightSearchParams>,
): FlightListPageData {
  const flightSearchParams = data.flightSearchParams.map((trip, index) =>
    index === tripIndex ? { ...trip, ...changes } : trip,
  );
  return { ...data, flightSearchParams };
}

/** Returns a copy of the stored search, with another date for the trip at `tripIndex`. */
export function withFlightDate(record: FlightListRecord, tripIndex: number, day: string): FlightListRecord {
  if (!isContext(record)) return withTrip(record, tripIndex, { flightDate: day });
  const departureDates = record.params.departureDates.map((old, index) => (index === tripIndex ? day : old));
  return { ...record, params: { ...record.params, departureDates } };
}

/** Returns the first day that the user can choose in the flight list. */
export function firstDayOf({ tripIndex, flightSearchParams }: FlightListPageData, today: string): string {
  const outbound = flightSearchParams[0]?.flightDate ?? '';
  return tripIndex === 0 || outbound < today ? today : outbound;
}
