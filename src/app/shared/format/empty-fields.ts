/**
 * Returns a copy without empty fields: null, undefined, empty texts and empty lists. 0 and false are kept.
 */
export function removeEmptyFields<T extends object>(record: T): Partial<T> {
  const isEmpty = (value: unknown) =>
    value === null || value === undefined || value === '' || (Array.isArray(value) && !value.length);
  return Object.fromEntries(Object.entries(record).filter(([, value]) => !isEmpty(value))) as Partial<T>;
}
