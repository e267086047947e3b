import type { PersonName } from '@app/people/records';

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
