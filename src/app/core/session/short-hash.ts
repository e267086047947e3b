/** Hash to compare texts such as tokens without storing a second copy of them. */
export function shortHash(token = ''): string {
  let hash = 0;
  for (const char of token) hash = (Math.imul(hash, 31) + char.charCodeAt(0)) | 0;
  return `${token.length}-${hash}`;
}
