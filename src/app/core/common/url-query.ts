/** Removes a query parameter from a URL, whether it stands before or after the hash. */
export const withoutParameter = (address: string, name: string): string =>
  address.replace(new RegExp(`([?&])${name}=[^&#]*&?`, 'g'), '$1').replace(/[?&](?=#|$)/g, '');

/**
 * Removes a sign-in parameter from the browser's address. Otherwise it stays in the history, and in the link
 * when the user shares the page.
 */
export function takeOutOfUrl(name: 'token' | 'code' | 'state'): void {
  const address = withoutParameter(location.href, name);
  if (address !== location.href) history.replaceState(history.state, '', address);
}

/** The query parameters of a URL: from the first "?" up to another "?" or the hash. */
export function addressQuery(url: string): URLSearchParams {
  const start = url.indexOf('?');
  return new URLSearchParams(start < 0 ? '' : url.slice(start + 1).split(/[?#]/)[0]);
}
