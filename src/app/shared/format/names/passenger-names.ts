import type { PersonName } from '@app/people/records';
import { withoutDots } from './printed-text';

export interface PassengerNameResult {
  passengerName: string;
  /** Why the name can't be used; empty if it can. */
  inValidDocMsg: string;
}

/** The Chinese or the English name; empty unless both its parts are there. */
export function nameOf(person: PersonName | null | undefined, chinese: boolean): string {
  if (chinese) return person?.surnameCn && person.givenNameCn ? person.surnameCn + person.givenNameCn : '';
  return person?.surnameEn && person.givenNameEn ? `${person.surnameEn}/${person.givenNameEn}` : '';
}

/** The name as a flight ticket has it: without dots. */
export const ticketNameOf = (person: PersonName | null | undefined, chinese: boolean): string =>
  withoutDots(nameOf(person, chinese));
