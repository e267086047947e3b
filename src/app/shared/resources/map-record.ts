/** Maps are kept on the device as plain records. */
export const mapToRecord = (map: ReadonlyMap<string, number>): Record<string, number> =>
  Object.fromEntries(map);

export const recordToMap = (record: Readonly<Record<string, number>>): Map<string, number> =>
  new Map(Object.entries(record));
