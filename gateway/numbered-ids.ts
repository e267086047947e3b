const isIdName = (name: string) => /^id$|Ids?$/.test(name);

function withIds(value: unknown, change: (id: unknown) => unknown, name = ''): unknown {
  if (Array.isArray(value)) return value.map(one => withIds(one, change, name));
  if (typeof value !== 'object' || !value) return isIdName(name) ? change(value) : value;
  return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, withIds(one, change, key)]));
}

/** The answer as a gateway writes it whose records have numbers for ids. */
export const withNumbers = (answer: unknown): unknown =>
  withIds(answer, id => (typeof id === 'string' && /^[1-9]\d{0,14}$/.test(id) ? Number(id) : id));

/** What the app sends back, as the records here have it. */
export const withTexts = (body: unknown): unknown =>
  withIds(body, id => (typeof id === 'number' ? String(id) : id));
