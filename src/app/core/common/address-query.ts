/** The parameters between the first "?" of an address and what ends them: another "?" or the hash. */
export function addressQuery(url: string): URLSearchParams {
  const start = url.indexOf('?');
  return new URLSearchParams(start < 0 ? '' : url.slice(start + 1).split(/[?#]/)[0]);
}
