import type { PersonName } from '@app/people/records';
import { withoutDots } from './printed-text';

export interface PassengerNameResult {
  passengerName: string;
  /** The error message that explains why the name can't be used. Empty if it can. */
  inValidDocMsg: string;
}

/** Returns the Chinese or the English name. Empty if the surname or the given name is missing. */
export function nameOf(person: PersonName | null | undefined, chinese: boolean): string {
  if (chinese) return person?.surnameCn && person.givenNameCn ? person.surnameCn + person.givenNameCn : '';
  return person?.surnameEn && person.givenNameEn ? `${person.surnameEn}/${person.givenNameEn}` : '';
}

/** Returns the name as written on flight tickets, without the dots of names such as "古丽·阿卜杜". */
export const ticketNameOf = (person: PersonName | null | undefined, chinese: boolean): string =>
  withoutDots(nameOf(person, chinese));
