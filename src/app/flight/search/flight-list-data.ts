import { CabinFilterOptions } from '@app/core/constants';
import type { CityItem } from '@app/shared/resources/records';
import type { FlightListPageData, FlightSearchContext, FlightSearchParams } from '../shared/flight-records';

/** What a list starts from: the search of the corporate form, or page data. */
export type FlightListRecord = FlightSearchContext | FlightListPageData;
const isContext = (record: FlightListRecord): record is FlightSearchContext => 'params' in record;

export const allCabins = CabinFilterOptions[0].key;

const codeOf = (place: CityItem): string => (place.isCity ? place.cityCode : place.code) ?? '';

function tripOf(departure: CityItem, arrival: CityItem, flightDate: string): FlightSearchParams {
  return {
    departureCode: codeOf(departure),
    departureCodeIsCity: !!departure.isCity,
    arrivalCode: codeOf(arrival),
    arrivalCodeIsCity: !!arrival.isCity,
    flightDate,
  };
}

export function toPageData(record: FlightListRecord): FlightListPageData {
  if (!isContext(record)) return record;
  const { departure, arrival, departureDates } = record.params;
  const trips: [CityItem, CityItem][] = [[departure, arrival]];
  if (record.isRoundTrip) trips.push([arrival, departure]);
  return {
    tripIndex: record.tripIndex,
    isRoundTrip: record.isRoundTrip,
    isOnBusiness: record.travelType === 'OnBusiness',
    bunkType: record.bunkTypes.join(','),
    bizType: record.bizType,
    useExternalParams: record.useExternalParams,
    flightRoutesInfo: [],
    flightSearchParams: trips.map(([from, to], index) => tripOf(from, to, departureDates[index])),
    tripLocationNames: trips.map(([from, to]) => ({
      startLocationName: from.cityName,
      arrivalLocationName: to.cityName,
    })),
  };
}

/** The record with another day for one trip, so that a list which starts from it again searches that day. */
export function withFlightDate(record: FlightListRecord, tripIndex: number, day: string): FlightListRecord {
  const replace = <T>(list: readonly T[], change: (old: T) => T): T[] =>
    list.map((old, index) => (index === tripIndex ? change(old) : old));
  if (isContext(record)) {
    const departureDates = replace(record.params.departureDates, () => day);
    return { ...record, params: { ...record.params, departureDates } };
  }
  const flightSearchParams = replace(record.flightSearchParams, trip => ({ ...trip, flightDate: day }));
  return { ...record, flightSearchParams };
}

/** The earliest day that a list offers: today, and for the return the day of the outbound flight. */
export function firstDayOf({ tripIndex, flightSearchParams }: FlightListPageData, today: string): string {
  return tripIndex === 0 ? today : flightSearchParams[0].flightDate;
}
