import { isRecord } from './envelope';

/** Here null says something else than an absent field. */
const tellingNulls = ['canBookingOnLine', 'nationality'];

/** A gateway may send absent fields as null, which defaults such as `= []` don't cover: takes them out of its records. */
export function withoutNulls<T>(answer: T): T {
  if (Array.isArray(answer)) answer.forEach(withoutNulls);
  else if (isRecord(answer)) {
    for (const name of Object.keys(answer)) {
      if (answer[name] !== null) withoutNulls(answer[name]);
      else if (!tellingNulls.includes(name)) delete answer[name];
    }
  }
  return answer;
}
