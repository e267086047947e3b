import type { Country } from '../nation-select.service';

const byCode = (a: Country, b: Country): number => (a.code < b.code ? -1 : a.code > b.code ? 1 : 0);

export function findCountries(countries: readonly Country[], keyword: string): Country[] {
  return countries
    .filter(({ code, nameCn }) => code.includes(keyword) || nameCn?.includes(keyword))
    .sort(byCode);
}

/**
 * Returns the letter to show as a heading above this country. Only the first country of each letter has one;
 * for the others, the text is empty.
 */
export function headerOf(rows: readonly Country[], index: number): string {
  const letter = rows[index].code.charAt(0);
  return /[A-Z]/.test(letter) && letter !== rows[index - 1]?.code.charAt(0) ? letter : '';
}

/** Adds the selected country at the start of the history, unless the history already contains it. */
export function remember(history: readonly Country[], country: Country): readonly Country[] {
  return history.some(({ code }) => code === country.code) ? history : [country, ...history];
}
