import type { PersonName } from '../records';

/** What was typed as one name. Whose name stays as it is keeps its parts: a surname may have two characters. */
export function chinesePartsOf(name: string, stored?: PersonName) {
  const isStored = name === chineseNameOf(stored);
  return {
    surnameCn: isStored ? stored?.surnameCn : name.slice(0, 1),
    givenNameCn: isStored ? stored?.givenNameCn : name.slice(1),
  };
}

export const chineseNameOf = (person?: PersonName): string =>
  (person?.surnameCn ?? '') + (person?.givenNameCn ?? '');
