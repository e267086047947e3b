import { isRecord } from './envelope';

/** Fields in which `withoutNulls` keeps null, because it means something else there than a missing field. */
const meaningfulNulls = ['canBookingOnLine', 'nationality'];

/**
 * Field with data about a fare. Bookings send it back to the gateway exactly as it came, so `withoutNulls`
 * skips it.
 */
const fareData = 'extraInfo';

/** The gateway may send 0001-01-01 for a missing date. */
const isNoDate = (value: unknown): boolean => typeof value === 'string' && value.startsWith('0001-01-01');

/**
 * Removes fields that are null or hold the date 0001-01-01. The gateway may send these for missing fields,
 * and defaults such as `= []` don't replace them.
 */
export function withoutNulls<T>(answer: T): T {
  if (Array.isArray(answer)) answer.forEach(withoutNulls);
  else if (isRecord(answer)) {
    for (const name of Object.keys(answer)) {
      if (name === fareData) continue;
      if (isNoDate(answer[name])) delete answer[name];
      else if (answer[name] !== null) withoutNulls(answer[name]);
      else if (!meaningfulNulls.includes(name)) delete answer[name];
    }
  }
  return answer;
}
