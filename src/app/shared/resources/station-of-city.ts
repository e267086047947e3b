import type { TrainCityRecord, TrainStationRecord } from './records';

/**
 * Selects a station for the city. Only stations with the same city code are in the city. The name can
 * mislead: the station "北京朝阳" is not in the city 朝阳. Among the city's stations, one whose name contains
 * the city's name is preferred.
 */
export function getStationsByCityName(
  { code, name }: TrainCityRecord,
  stations: readonly TrainStationRecord[],
): TrainStationRecord | undefined {
  const own = stations.filter(({ cityCode }) => cityCode === code);
  return own.find(station => station.name.includes(name)) ?? own[0];
}
