import { isBusinessError } from '@app/core/http/app-error';
import type { TrainSearchContext, TrainSearchRequest, TrainStationChoice } from '../search-records';

const codeOf = ({ wasCity, stationCode, code }: TrainStationChoice): string =>
  (wasCity ? stationCode : undefined) ?? code;

export const searchRequestOf = (
  { fromStation, toStation }: TrainSearchContext,
  trainDate: string,
): TrainSearchRequest => ({ trainDate, fromStation: codeOf(fromStation), toStation: codeOf(toStation) });

/** True if the gateway has searched, but no train runs between these stations on that day. */
export const isNoTrainFound = (error: unknown): boolean => isBusinessError(error) && error.code === 1;
