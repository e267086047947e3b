import type { TrainCityRecord, TrainStationRecord } from './records';

/** The station that bears the name of the city, else its first one; never one of another city, such as 北京朝阳. */
export function getStationsByCityName(
  { code, name }: TrainCityRecord,
  stations: readonly TrainStationRecord[],
): TrainStationRecord | undefined {
  const own = stations.filter(({ cityCode }) => cityCode === code);
  return own.find(station => station.name.includes(name)) ?? own[0];
}
