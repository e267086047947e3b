/**
 * What signs somebody in would stay in the browser's history, and go out with a shared address. It may stand before
 * the hash or behind it.
 */
export function takeOutOfAddress(name: 'token' | 'code' | 'state'): void {
  const own = new RegExp(`([?&])${name}=[^&#]*&?`, 'g');
  const address = location.href.replace(own, '$1').replace(/[?&](?=#|$)/g, '');
  if (address !== location.href) history.replaceState(history.state, '', address);
}

/** The parameters between the first "?" of an address and what ends them: another "?" or the hash. */
export function addressQuery(url: string): URLSearchParams {
  const start = url.indexOf('?');
  return new URLSearchParams(start < 0 ? '' : url.slice(start + 1).split(/[?#]/)[0]);
}
