import type { TrainCityRecord, TrainStationRecord } from './records';

/**
 * Returns the city's station that has the city's name, or else its first station. Compares city codes, since
 * a name can mislead: the station "北京朝阳" is not in the city 朝阳.
 */
export function getStationsByCityName(
  { code, name }: TrainCityRecord,
  stations: readonly TrainStationRecord[],
): TrainStationRecord | undefined {
  const own = stations.filter(({ cityCode }) => cityCode === code);
  return own.find(station => station.name.includes(name)) ?? own[0];
}
