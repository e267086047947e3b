/** One collator for all lists: `localeCompare` would create one at each call, which is far slower. */
const collator = new Intl.Collator('zh-CN');

export function sortedBy<T>(list: readonly T[], text: (item: T) => string | undefined): T[] {
  return [...list].sort((a, b) => collator.compare(text(a) ?? '', text(b) ?? ''));
}

/** For each first letter, in upper case, the index of its first item. */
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
