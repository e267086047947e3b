import { type Observable, map } from 'rxjs';
import { withoutBlanks } from '@app/shared/format/forms/blanks';
import { cleanPhone } from '@app/shared/format/forms/phone-text';
import { closedName, printedName, printedNumber } from '@app/shared/format/names/printed-text';

const closed = (text: string): string => closedName(text).trim();
const printed = (text: string): string => printedName(text).trim();

const cleaners: Partial<Record<string, (text: string) => string>> = {
  surnameCn: closed,
  givenNameCn: closed,
  nameCn: closed,
  surnameEn: printed,
  givenNameEn: printed,
  mobile: cleanPhone,
  email: withoutBlanks,
  docNo: printedNumber,
};

/**
 * Cleans the names, phone numbers and document numbers of people. Staff lists hold blanks, hyphens and small
 * letters there, and the gateway would refuse a booking for what the user can't see.
 */
export function normalizeRecord<T>(record: T): T {
  if (Array.isArray(record)) return record.map(normalizeRecord) as T;
  if (!record || typeof record !== 'object') return record;
  const fields = Object.entries(record).map(([name, value]) => [
    name,
    typeof value === 'string' ? (cleaners[name]?.(value) ?? value) : normalizeRecord(value),
  ]);
  return Object.fromEntries(fields) as T;
}

/** Cleans the people in the response of a request. */
export const withNormalizedResponse =
  <Call extends unknown[], Answer>(ask: (...call: Call) => Observable<Answer>) =>
  (...call: Call): Observable<Answer> =>
    ask(...call).pipe(map(normalizeRecord));
