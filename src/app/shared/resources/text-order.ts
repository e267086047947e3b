/**
 * Compares texts in Chinese order. It is reused, because `localeCompare` would create a new collator for each
 * comparison, which is slow.
 */
const collator = new Intl.Collator('zh-CN');

export function sortedBy<T>(list: readonly T[], text: (item: T) => string | undefined): T[] {
  return [...list].sort((a, b) => collator.compare(text(a) ?? '', text(b) ?? ''));
}

/** Returns the index of the first item for each first letter. Letters are in upper case. */
export function firstPositions<T>(
  list: readonly T[],
  text: (item: T) => string | undefined,
): Map<string, number> {
  const positions = new Map<string, number>();
  list.forEach((item, index) => {
    const letter = (text(item) ?? '').charAt(0).toUpperCase();
    if (!positions.has(letter)) positions.set(letter, index);
  });
  return positions;
}
