/*
 * Formats a name for display, in Chinese if it is complete, otherwise in English. With
 * `preferEnglish`, a missing English name doesn't fall back to Chinese.
 */
import type { PersonName } from '@app/people/records';

export const NameUtils = {
  getName(person: PersonName | null | undefined, preferEnglish = false, upperCase = false): string {
    if (person?.surnameCn && person.givenNameCn && !preferEnglish) {
      return person.surnameCn + person.givenNameCn;
    }
    if (person?.surnameEn && person.givenNameEn) {
      const name = `${person.surnameEn}/${person.givenNameEn}`;
      return upperCase ? name.toUpperCase() : name;
    }
    return '';
  },
};
