/** One collator for all lists: far quicker than `localeCompare`, which makes its own each time. */
const collator = new Intl.Collator('zh-CN');

export function sortedBy<T>(list: readonly T[], text: (item: T) => string | undefined): T[] {
  return [...list].sort((a, b) => collator.compare(text(a) ?? '', text(b) ?? ''));
}

/** Upper-case first letter to the position of its first item. */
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
