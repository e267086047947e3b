/** Fields that are left out when empty: the app reads their null differently from a missing field. */
const tellingNulls = ['canBookingOnLine', 'nationality'];

/**
 * Flags that are sent even when `false`: the app reads a missing one differently.
 * The last one is a flag of one record only.
 */
const tellingFlags = [...tellingNulls, 'inApprovalWhiteList', 'employeeBookingConfig.creditEnabled'];

/** By the name of the parent field: all field names that its records have had so far. */
const namesBelow = new Map<string, Set<string>>();

/**
 * Writes fields that a record could have, but hasn't, as null, as the real gateway may do. With
 * `leavesOutFalse` flags that are `false` become null, too.
 */
export function absentAsNull(answer: unknown, leavesOutFalse = false, below = ''): unknown {
  if (Array.isArray(answer)) return answer.map(item => absentAsNull(item, leavesOutFalse, below));
  if (typeof answer !== 'object' || !answer) return answer ?? null;
  const names = namesBelow.get(below) ?? new Set();
  namesBelow.set(below, names);
  const isLeftOut = (name: string, value: unknown) =>
    leavesOutFalse && value === false && ![name, `${below}.${name}`].some(one => tellingFlags.includes(one));
  const fields = Object.entries(answer)
    .map(([name, value]) => [name, isLeftOut(name, value) ? undefined : value] as const)
    .filter(([name, value]) => value !== undefined || !tellingNulls.includes(name));
  for (const [name] of fields) names.add(name);
  const record = Object.fromEntries(
    fields.map(([name, value]) => [name, absentAsNull(value, leavesOutFalse, name)]),
  );
  for (const name of names) if (!(name in record) && !tellingNulls.includes(name)) record[name] = null;
  return record;
}
