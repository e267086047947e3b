import type { PersonName } from '@app/people/records';
import { withoutDots } from './printed-text';

export interface PassengerNameResult {
  passengerName: string;
  /** Why the name cannot be used; the empty text when it can. */
  inValidDocMsg: string;
}

/** The Chinese or the English name; empty unless both its parts are there. */
export function nameOf(person: PersonName | null | undefined, chinese: boolean): string {
  if (chinese) return person?.surnameCn && person.givenNameCn ? person.surnameCn + person.givenNameCn : '';
  return person?.surnameEn && person.givenNameEn ? `${person.surnameEn}/${person.givenNameEn}` : '';
}

/** The same as a flight ticket has it. */
export const ticketNameOf = (person: PersonName | null | undefined, chinese: boolean): string =>
  withoutDots(nameOf(person, chinese));
