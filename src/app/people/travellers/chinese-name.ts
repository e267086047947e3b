import type { PersonName } from '../records';

/**
 * Splits a Chinese name into surname and given name. The surname is the first character, unless the name is
 * unchanged: then the stored parts are kept, since some surnames have two characters.
 */
export function chinesePartsOf(name: string, stored?: PersonName) {
  const isStored = name === chineseNameOf(stored);
  return {
    surnameCn: isStored ? stored?.surnameCn : name.slice(0, 1),
    givenNameCn: isStored ? stored?.givenNameCn : name.slice(1),
  };
}

export const chineseNameOf = (person?: PersonName): string =>
  (person?.surnameCn ?? '') + (person?.givenNameCn ?? '');
