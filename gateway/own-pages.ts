import { families } from './families.ts';

const isLoopback = (address = ''): boolean =>
  /^(https?|capacitor):\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?(\/|$)/.test(address);

/**
 * Whether a request comes from a page of another site. Such requests are refused. Otherwise any site that a
 * developer visits could use the gateway on the developer's machine. The phone apps aren't foreign: their
 * pages have the origins "https://localhost" and "capacitor://localhost".
 */
export function isForeign({ url, headers }: Request): boolean {
  if (!isLoopback(url)) return true;
  const header = (name: string) => headers.get(name) ?? undefined;
  const origin = header('origin');
  if (origin !== undefined) return !isLoopback(origin);
  // Browsers send no origin header when the user follows a link or a page loads a picture. So check other
  // headers. Other sites may link to the app's pages, but load nothing from the gateway, not even pictures.
  const isCall = ['__gateway', ...families].includes(new URL(url).pathname.split('/')[1]);
  return isCall && header('sec-fetch-site') === 'cross-site' && !isLoopback(header('referer'));
}
