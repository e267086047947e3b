/** Returns a number that looks random, but is always the same for the same words. */
export function pseudoRandom(...words: (string | number)[]): number {
  let hash = 2166136261;
  for (const letter of words.join('|')) hash = Math.imul(hash ^ letter.charCodeAt(0), 16777619);
  hash = Math.imul(hash ^ (hash >>> 15), 2246822507);
  return (hash ^ (hash >>> 13)) >>> 0;
}
export const pick = <T>(list: readonly T[], ...words: (string | number)[]): T =>
  list[pseudoRandom(...words) % list.length];
