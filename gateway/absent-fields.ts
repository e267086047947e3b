/** Fields whose null tells something else. */
const kept = ['canBookingOnLine', 'nationality'];

/** The fields that the records below a name have had so far. */
const namesBelow = new Map<string, Set<string>>();

/** The answer as a gateway of another make writes it: fields that a record could have, but hasn't, come as null. */
export function absentAsNull(answer: unknown, below = ''): unknown {
  if (Array.isArray(answer)) return answer.map(item => absentAsNull(item, below));
  if (typeof answer !== 'object' || !answer) return answer ?? null;
  const names = namesBelow.get(below) ?? new Set();
  namesBelow.set(below, names);
  const fields = Object.entries(answer).filter(
    ([name, value]) => value !== undefined || !kept.includes(name),
  );
  for (const [name] of fields) names.add(name);
  const record = Object.fromEntries(fields.map(([name, value]) => [name, absentAsNull(value, name)]));
  for (const name of names) if (!(name in record) && !kept.includes(name)) record[name] = null;
  return record;
}
