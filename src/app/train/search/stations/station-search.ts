import type { TrainStationRecord } from '@app/shared/resources/records';
import { sortedBy } from '@app/shared/resources/text-order';
import type { TrainStationChoice } from '../../search-records';

/** Removes 市 or 站 from the end: "北京市" and "北京站" both mean 北京. In two-character names such as 沙市 it stays. */
export const prepareSearchTerm = (text: string): string =>
  (text.length > 2 && /[市站]$/.test(text) ? text.slice(0, -1) : text).toLowerCase();

export const createSearchResultByStation = ({ code, name, id }: TrainStationRecord): TrainStationChoice => ({
  code,
  name,
  wasCity: false,
  id: String(id ?? ''),
  stationCode: code,
});

/** Finds the stations whose name, pinyin or initials begin or end with the text. */
export function searchStations(stations: readonly TrainStationRecord[], text: string): TrainStationChoice[] {
  const term = prepareSearchTerm(text);
  const found = stations.filter(({ name, namePinYin, namePinYinShort }) =>
    [name, namePinYin, namePinYinShort].some(field => field?.startsWith(term) || field?.endsWith(term)),
  );
  return sortedBy(found.map(createSearchResultByStation), station => station.name);
}

const historyLimit = 15;

/** Adds a station or city to the start of the recent choices, and removes its earlier entry. */
export const withRecentStation = (
  history: readonly TrainStationChoice[],
  choice: TrainStationChoice,
): TrainStationChoice[] =>
  [choice, ...history.filter(({ code }) => code !== choice.code)].slice(0, historyLimit);
