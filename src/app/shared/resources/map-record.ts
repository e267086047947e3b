/**
 * Converts maps to plain records and back, so that JSON can hold them.
 */
export const mapToRecord = <Value>(map: ReadonlyMap<string, Value>): Record<string, Value> =>
  Object.fromEntries(map);

export const recordToMap = <Value>(record: Readonly<Record<string, Value>>): Map<string, Value> =>
  new Map(Object.entries(record));
