import type { PersonName } from '../records';

/**
 * Splits a Chinese name after its first character. An unchanged name keeps its stored parts, since some
 * surnames have two characters.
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
