import { type Observable, map } from 'rxjs';
import { isBlank, withoutBlanks } from '@app/shared/format/forms/blanks';
import { cleanPhone } from '@app/shared/format/forms/phone-text';
import { printedName, printedNumber } from '@app/shared/format/names/printed-text';

const chinese = (text: string): string => printedName(text).trim();
function english(text: string): string {
  const name = printedName(text);
  return isBlank(name) ? '' : name;
}

const cleaners: Partial<Record<string, (text: string) => string>> = {
  surnameCn: chinese,
  givenNameCn: chinese,
  nameCn: chinese,
  surnameEn: english,
  givenNameEn: english,
  mobile: cleanPhone,
  email: withoutBlanks,
  docNo: printedNumber,
};

/**
 * Cleans Chinese names, phone numbers and document numbers in a response, at any depth. Employee data often
 * contains blanks, hyphens or small letters that the gateway would refuse in a booking. English names keep their
 * letters and blanks. Only unusual blanks become ordinary ones, since the forms accept no others, and a name of
 * blanks counts as missing.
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

/**
 * Wraps a request so that the people in its response are normalised with `normalizeRecord`. `complete` then
 * fills in fields that the gateway has left out.
 */
export const withNormalizedResponse =
  <Call extends unknown[], Answer>(
    request: (...call: Call) => Observable<Answer>,
    complete = (answer: Answer): Answer => answer,
  ) =>
  (...call: Call): Observable<Answer> =>
    request(...call).pipe(map(answer => complete(normalizeRecord(answer))));
