import type { TrainStationRecord } from '@app/shared/resources/records';
import { sortedBy } from '@app/shared/resources/text-order';
import type { TrainStationChoice } from '../../search-records';

/** "北京市" and "北京站" mean 北京, but in 沙市 the 市 is part of the name. */
export const prepareSearchTerm = (text: string): string =>
  (text.length > 2 && /[市站]$/.test(text) ? text.slice(0, -1) : text).toLowerCase();

export const createSearchResultByStation = ({ code, name, id }: TrainStationRecord): TrainStationChoice => ({
  code,
  name,
  wasCity: false,
  id: String(id ?? ''),
  stationCode: code,
});

/** Stations whose name, pinyin or initials begin or end with the text. */
export function searchStations(stations: readonly TrainStationRecord[], text: string): TrainStationChoice[] {
  const term = prepareSearchTerm(text);
  const found = stations.filter(({ name, namePinYin, namePinYinShort }) =>
    [name, namePinYin, namePinYinShort].some(field => field?.startsWith(term) || field?.endsWith(term)),
  );
  return sortedBy(found.map(createSearchResultByStation), station => station.name);
}

const historyLimit = 15;

/** The latest place comes first, each place once. */
export const withRecentStation = (
  history: readonly TrainStationChoice[],
  choice: TrainStationChoice,
): TrainStationChoice[] =>
  [choice, ...history.filter(({ code }) => code !== choice.code)].slice(0, historyLimit);
