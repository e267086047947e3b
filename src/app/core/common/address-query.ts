/** Removes a parameter before or after the hash. */
export const withoutParameter = (address: string, name: string): string =>
  address.replace(new RegExp(`([?&])${name}=[^&#]*&?`, 'g'), '$1').replace(/[?&](?=#|$)/g, '');

/**
 * Removes a sign-in parameter from the address, before or after the hash. Otherwise it stays in the browser's
 * history, and in the link when the user shares the page.
 */
export function takeOutOfAddress(name: 'token' | 'code' | 'state'): void {
  const address = withoutParameter(location.href, name);
  if (address !== location.href) history.replaceState(history.state, '', address);
}

/** The parameters from the first "?" up to another "?" or the hash. */
export function addressQuery(url: string): URLSearchParams {
  const start = url.indexOf('?');
  return new URLSearchParams(start < 0 ? '' : url.slice(start + 1).split(/[?#]/)[0]);
}
