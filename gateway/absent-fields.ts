/** Fields whose null tells something else. */
const tellingNulls = ['canBookingOnLine', 'nationality'];

/** Flags whose absence tells something else than `false`, with the record they are in where its other users differ. */
const tellingFlags = [...tellingNulls, 'inApprovalWhiteList', 'employeeBookingConfig.creditEnabled'];

/** The fields that the records below a name have had so far. */
const namesBelow = new Map<string, Set<string>>();

/**
 * The answer as a gateway of another make writes it: fields that a record could have, but hasn't, come as null. Another
 * make leaves out the flags that aren't set, too.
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
