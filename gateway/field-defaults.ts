import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

type Default = '' | 0 | false | null | readonly [] | '0001-01-01T00:00:00';
type Fields = Record<string, Default>;

/**
 * Names of fields that never get a default value, because the app reads `0`, `""` or `[]` in them differently
 * from a missing field.
 */
const meaningfulDefaults = [
  'bizTypes',
  'canBookingOnLine',
  'creditEnabled',
  'inApprovalWhiteList',
  'nationality',
  'nodes',
];

const file = join(import.meta.dirname, 'field-defaults.json');
/**
 * The content of field-defaults.json: fields that some records of a response lack, with their default values.
 * The key says which records: it is the path of the request, followed by the names of the fields that lead to
 * them, such as "/front/v1/train/search.trainInfoList". The functions below call this key `kind`.
 */
export const optionalFields: Record<string, Fields> = JSON.parse(readFileSync(file, 'utf8'));

const givenFields = (record: object): [string, unknown][] =>
  Object.entries(record).filter(([, value]) => value !== undefined && value !== null);

/**
 * Adds default values for missing fields, like a gateway that sends a value for every field that was never
 * set.
 */
export function withDefaults(answer: unknown, kind: string): unknown {
  if (Array.isArray(answer)) return answer.map(item => withDefaults(item, kind));
  if (typeof answer !== 'object' || !answer) return answer ?? null;
  const given = givenFields(answer).map(([name, value]) => [name, withDefaults(value, `${kind}.${name}`)]);
  return { ...answer, ...optionalFields[kind], ...Object.fromEntries(given) };
}

function defaultOf(value: unknown): Default {
  if (Array.isArray(value)) return [];
  if (typeof value === 'string') return /^\d{4}-\d\d-\d\d/.test(value) ? '0001-01-01T00:00:00' : '';
  if (typeof value === 'number') return 0;
  return typeof value === 'boolean' ? false : null;
}

/**
 * For each kind of record: all fields that such records have had since the gateway started, and the names of
 * the fields that every record had.
 */
const seen = new Map<string, { fields: Fields; always: Set<string> }>();

/**
 * Adds the optional fields of a response to field-defaults.json, so that later runs send them from the start.
 */
export function learnDefaults(answer: unknown, kind: string): void {
  const before = JSON.stringify(optionalFields);
  learn(answer, kind);
  if (JSON.stringify(optionalFields) !== before)
    writeFileSync(file, `${JSON.stringify(sorted(), null, 2)}\n`);
}

function learn(answer: unknown, kind: string): void {
  if (Array.isArray(answer)) return answer.forEach(item => learn(item, kind));
  if (typeof answer !== 'object' || !answer) return;
  const given = new Map(givenFields(answer));
  const { fields, always } = seen.get(kind) ?? { fields: {}, always: new Set(given.keys()) };
  for (const [name, value] of given) {
    // If a date is an empty text in the first record, its default becomes "". A later record with a real date
    // changes that to "0001-01-01T00:00:00", because `||=` replaces an empty text.
    fields[name] ||= defaultOf(value);
    learn(value, `${kind}.${name}`);
  }
  const stillAlways = new Set([...always].filter(name => given.has(name)));
  seen.set(kind, { fields, always: stillAlways });
  for (const name of Object.keys(fields)) {
    if (stillAlways.has(name) || meaningfulDefaults.includes(name)) continue;
    const optional = (optionalFields[kind] ??= {});
    optional[name] ||= fields[name]!;
  }
}

/**
 * The new content of field-defaults.json, sorted by name. An added field then changes only a few lines of the
 * file.
 */
const sorted = (): Record<string, Fields> =>
  Object.fromEntries(
    Object.keys(optionalFields)
      .sort()
      .map(kind => [
        kind,
        Object.fromEntries(Object.entries(optionalFields[kind]!).sort(([a], [b]) => (a < b ? -1 : 1))),
      ]),
  );
