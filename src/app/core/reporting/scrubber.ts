/** Removes sign-in tokens, codes and mobile numbers from all URLs in a text or record. */
export function scrub<T>(value: T): T {
  return scrubValue(value, 0) as T;
}

function scrubValue(value: unknown, depth: number): unknown {
  if (typeof value === 'string')
    return value.replace(/((?:[?&#]|%3F|%26)(?:\w*token|\w*mobile|code)(?:=|%3D))[^&#%\s"']*/gi, '$1***');
  if (typeof value !== 'object' || value === null) return value;
  if (depth > 6) return '...';
  if (Array.isArray(value)) return value.map(item => scrubValue(item, depth + 1));
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, scrubValue(item, depth + 1)]));
}
