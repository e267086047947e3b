import { maskDocNo } from '../text-masks';

interface Named {
  readonly passengerName: string;
  readonly belongedDeptName?: string | null;
  readonly docNo?: string | null;
}

/**
 * Returns a passenger's name. If others have the same name, adds the department, or the document number if
 * the department isn't unique either.
 */
export function nameAmong(person: Named, people: readonly Named[]): string {
  const { passengerName, belongedDeptName, docNo } = person;
  const namesakes = people.filter(other => other.passengerName === passengerName);
  if (namesakes.length < 2) return passengerName;
  const departments = new Set(namesakes.map(other => other.belongedDeptName));
  const note =
    departments.size === namesakes.length && belongedDeptName ? belongedDeptName : maskDocNo(docNo);
  return note ? `${passengerName}（${note}）` : passengerName;
}
