/**
 * Names of fields in which null means something else to the app than a missing field. `absentAsNull` doesn't
 * add them to records that lack them.
 */
const meaningfulNulls = ['canBookingOnLine', 'nationality'];

/**
 * Fields that the gateway must always send, also if they are `false` or `[]`: null would mean something else to
 * the app. For example, `bizTypes` has the products that an employee may book, and null means all of them.
 */
const requiredFields = [
  ...meaningfulNulls,
  'bizTypes',
  'employeeBookingConfig.creditEnabled',
  'flightOrderTicketBos.insurance',
  'inApprovalWhiteList',
];

/** `knownFieldNames.get('passengers')` has the names of all fields that any passenger has had so far. */
const knownFieldNames = new Map<string, Set<string>>();

/** True for the values that many servers leave out: `false`, `0`, `""` and `[]`. */
export const isDefault = (value: unknown): boolean =>
  value === false || value === 0 || value === '' || (Array.isArray(value) && !value.length);

/**
 * Returns a copy of a response in which missing fields are null, as the real gateway may send them. For
 * example, a passenger gets each field that any passenger in an earlier response had. Fields that are `false`,
 * `0`, `""` or `[]` become null, too, except `requiredFields`.
 */
export function absentAsNull(answer: unknown, below = ''): unknown {
  if (Array.isArray(answer)) return answer.map(item => absentAsNull(item, below));
  if (typeof answer !== 'object' || !answer) return answer ?? null;
  const names = knownFieldNames.get(below) ?? new Set();
  knownFieldNames.set(below, names);
  const isLeftOut = (name: string, value: unknown) =>
    isDefault(value) && ![name, `${below}.${name}`].some(one => requiredFields.includes(one));
  const fields = Object.entries(answer)
    .map(([name, value]) => [name, isLeftOut(name, value) ? undefined : value] as const)
    .filter(([name, value]) => value !== undefined || !meaningfulNulls.includes(name));
  for (const [name] of fields) names.add(name);
  const record = Object.fromEntries(fields.map(([name, value]) => [name, absentAsNull(value, name)]));
  for (const name of names) if (!(name in record) && !meaningfulNulls.includes(name)) record[name] = null;
  return record;
}
