import type { TrainCityRecord, TrainStationRecord } from './records';

/**
 * The station of a city that has the city's name, else the city's first one. Never a station of another city:
 * "北京朝阳" is not in the city 朝阳.
 */
export function getStationsByCityName(
  { code, name }: TrainCityRecord,
  stations: readonly TrainStationRecord[],
): TrainStationRecord | undefined {
  const own = stations.filter(({ cityCode }) => cityCode === code);
  return own.find(station => station.name.includes(name)) ?? own[0];
}
