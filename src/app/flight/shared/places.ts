import type { CityItem } from '@app/shared/resources/records';

/** The departure or arrival of a trip: a city with all of its airports, or a single airport. */
export type FlightPlace = CityItem;
type Place = Pick<FlightPlace, 'isCity' | 'cityName' | 'name' | 'code'>;

export function getCityName(place: Place | null | undefined): string | undefined {
  return place?.isCity ? place.cityName : place?.name;
}

export function isSameCityOrAirport(one: Place, other: Place): boolean {
  const name = getCityName(one);
  return (!!name && name === getCityName(other)) || (!!one.code && one.code === other.code);
}

/** Whether a new departure is the same place as the arrival, or a new arrival the same as the departure. */
export function isCityDuplicate(
  place: Place,
  departure: Place | undefined,
  arrival: Place | undefined,
  isDeparture: boolean,
): boolean {
  const otherEnd = isDeparture ? arrival : departure;
  return !!otherEnd && isSameCityOrAirport(place, otherEnd);
}

/** Returns the message about missing fields of a search form, or an empty text if none is missing. */
export function getErrorMessage(
  departure: Place | undefined,
  arrival: Place | undefined,
  isRoundTrip: boolean,
  [outbound, inbound]: readonly string[],
): string {
  return [
    !departure && '请选择出发城市',
    !arrival && '请选择到达城市',
    !outbound && '请选择出发日期',
    isRoundTrip && !inbound && '请选择到达日期',
  ]
    .filter(Boolean)
    .join(',');
}

/**
 * Fills in the places that are missing in `chosen`. The departure becomes the city of the device or a default
 * place, the arrival a default place. Both are never the same.
 */
export function fillPlaces<P extends Place>(
  chosen: { departure?: P; arrival?: P },
  located: P | undefined,
  defaults: readonly P[],
): { departure?: P; arrival?: P } {
  const free = (candidates: readonly (P | undefined)[], otherEnd?: P) =>
    candidates.find(place => place && !(otherEnd && isSameCityOrAirport(place, otherEnd)));
  const departure = chosen.departure ?? free([located, ...defaults], chosen.arrival);
  return { departure, arrival: chosen.arrival ?? free(defaults, departure) };
}
