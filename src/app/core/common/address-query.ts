/** The address without a parameter, wherever it stands. */
export const withoutParameter = (address: string, name: string): string =>
  address.replace(new RegExp(`([?&])${name}=[^&#]*&?`, 'g'), '$1').replace(/[?&](?=#|$)/g, '');

/**
 * What signs somebody in would stay in the browser's history, and go out with a shared address. It may stand before
 * the hash or behind it.
 */
export function takeOutOfAddress(name: 'token' | 'code' | 'state'): void {
  const address = withoutParameter(location.href, name);
  if (address !== location.href) history.replaceState(history.state, '', address);
}

/** The parameters between the first "?" of an address and what ends them: another "?" or the hash. */
export function addressQuery(url: string): URLSearchParams {
  const start = url.indexOf('?');
  return new URLSearchParams(start < 0 ? '' : url.slice(start + 1).split(/[?#]/)[0]);
}
