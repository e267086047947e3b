/** A copy without the fields that hold no value; 0 and false are values. */
export function removeEmptyFields<T extends object>(record: T): Partial<T> {
  const isEmpty = (value: unknown) =>
    value === null || value === undefined || value === '' || (Array.isArray(value) && !value.length);
  return Object.fromEntries(Object.entries(record).filter(([, value]) => !isEmpty(value))) as Partial<T>;
}
