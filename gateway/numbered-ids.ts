const isIdName = (name: string) => /^id$|Ids?$/.test(name);

function withIds(value: unknown, change: (id: unknown) => unknown, name = ''): unknown {
  if (Array.isArray(value)) return value.map(one => withIds(one, change, name));
  if (typeof value !== 'object' || !value) return isIdName(name) ? change(value) : value;
  return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, withIds(one, change, key)]));
}

/** Turns the ids of a response into numbers, as the real gateway may send them. */
export const withNumbers = (answer: unknown): unknown =>
  withIds(answer, id => (typeof id === 'string' && /^[1-9]\d{0,14}$/.test(id) ? Number(id) : id));

/**
 * Turns the ids of a request into text, because the gateway stores all ids as text. The app sends numbers if
 * `withNumbers` has changed the ids of earlier responses.
 */
export const withTexts = (body: unknown): unknown =>
  withIds(body, id => (typeof id === 'number' ? String(id) : id));
