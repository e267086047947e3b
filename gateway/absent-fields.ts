/**
 * Names of fields in which null means something else to the app than a missing field. `absentAsNull` doesn't
 * add them to records that lack them.
 */
const meaningfulNulls = ['canBookingOnLine', 'nationality'];

/**
 * Names of flags that a response contains even when they are `false`, because the app reads a missing flag
 * differently. The flag `creditEnabled` is meant only inside `employeeBookingConfig`.
 */
const meaningfulFlags = [...meaningfulNulls, 'inApprovalWhiteList', 'employeeBookingConfig.creditEnabled'];

/**
 * The field names of all records sent so far, by the field that contains the records: the entry "passengers"
 * has the names of all fields that any passenger had.
 */
const namesBelow = new Map<string, Set<string>>();

/**
 * Returns a copy of a response in which missing fields are null, as the real gateway may send them. For
 * example, a passenger gets each field that any passenger in an earlier response had. With `leavesOutFalse`,
 * flags that are `false` become null, too.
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
