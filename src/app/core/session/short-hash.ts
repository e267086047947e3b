/** Tells texts apart, such as tokens, without keeping a second copy of one. */
export function shortHash(token = ''): string {
  let hash = 0;
  for (const char of token) hash = (Math.imul(hash, 31) + char.charCodeAt(0)) | 0;
  return `${token.length}-${hash}`;
}
