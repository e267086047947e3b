/**
 * Fields that are left out if they have no value, never sent as null: null means something else to the app.
 */
const meaningfulNulls = ['canBookingOnLine', 'nationality'];

/**
 * Flags that are sent even when `false`, because the app reads a missing flag differently. `creditEnabled` is
 * such a flag only inside `employeeBookingConfig`.
 */
const meaningfulFlags = [...meaningfulNulls, 'inApprovalWhiteList', 'employeeBookingConfig.creditEnabled'];

/** For each field that contains records, such as "passengers": all field names of these records so far. */
const namesBelow = new Map<string, Set<string>>();

/**
 * Sends null for the missing fields of a record, if other records of its kind have them: the real gateway may
 * do the same. With `leavesOutFalse`, flags that are `false` become null, too.
 */
export function absentAsNull(answer: unknown, leavesOutFalse = false, below = ''): unknown {
  if (Array.isArray(answer)) return answer.map(item => absentAsNull(item, leavesOutFalse, below));
  if (typeof answer !== 'object' || !answer) return answer ?? null;
  const names = namesBelow.get(below) ?? new Set();
  namesBelow.set(below, names);
  const isLeftOut = (name: string, value: unknown) =>
    leavesOutFalse &&
    value === false &&
    ![name, `${below}.${name}`].some(one => meaningfulFlags.includes(one));
  const fields = Object.entries(answer)
    .map(([name, value]) => [name, isLeftOut(name, value) ? undefined : value] as const)
    .filter(([name, value]) => value !== undefined || !meaningfulNulls.includes(name));
  for (const [name] of fields) names.add(name);
  const record = Object.fromEntries(
    fields.map(([name, value]) => [name, absentAsNull(value, leavesOutFalse, name)]),
  );
  for (const name of names) if (!(name in record) && !meaningfulNulls.includes(name)) record[name] = null;
  return record;
}
