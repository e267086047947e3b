import type { TrainSearchContext, TrainSearchRequest, TrainStationChoice } from '../search-records';

const codeOf = ({ wasCity, stationCode, code }: TrainStationChoice): string =>
  (wasCity ? stationCode : undefined) ?? code;

export const searchRequestOf = (
  { fromStation, toStation }: TrainSearchContext,
  trainDate: string,
): TrainSearchRequest => ({ trainDate, fromStation: codeOf(fromStation), toStation: codeOf(toStation) });
