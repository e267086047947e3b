import { isRecord } from './envelope';

/** Here null says something else than an absent field. */
const tellingNulls = ['canBookingOnLine', 'nationality'];

/** Data of a fare that its rules are asked for with: it goes back unchanged. */
const fareData = 'extraInfo';

/** What some gateways write for a date that isn't known. */
const isNoDate = (value: unknown): boolean => typeof value === 'string' && value.startsWith('0001-01-01');

/**
 * A gateway may send absent fields as null, or as the first day of its calendar, which defaults such as `= []` don't
 * cover: takes them out of its records.
 */
export function withoutNulls<T>(answer: T): T {
  if (Array.isArray(answer)) answer.forEach(withoutNulls);
  else if (isRecord(answer)) {
    for (const name of Object.keys(answer)) {
      if (name === fareData) continue;
      if (isNoDate(answer[name])) delete answer[name];
      else if (answer[name] !== null) withoutNulls(answer[name]);
      else if (!tellingNulls.includes(name)) delete answer[name];
    }
  }
  return answer;
}
