/** Removes a query parameter from a URL, whether it stands before or after the hash. */
export const withoutParameter = (url: string, name: string): string =>
  url.replace(new RegExp(`([?&])${name}=[^&#]*&?`, 'g'), '$1').replace(/[?&](?=#|$)/g, '');

/**
 * Removes a sign-in parameter from the browser's address. Otherwise it stays in the history, and in the link
 * when the user shares the page.
 */
export function takeOutOfUrl(name: 'token' | 'code' | 'state'): void {
  const url = withoutParameter(location.href, name);
  if (url !== location.href) history.replaceState(history.state, '', url);
}

/** The query parameters of a URL: from the first "?" up to another "?" or the hash. */
export function urlQuery(url: string): URLSearchParams {
  const start = url.indexOf('?');
  return new URLSearchParams(start < 0 ? '' : url.slice(start + 1).split(/[?#]/)[0]);
}
