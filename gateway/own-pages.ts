import { families } from './families.ts';

const isLoopback = (address = ''): boolean =>
  /^(https?|capacitor):\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?(\/|$)/.test(address);

/**
 * Whether a request comes from a page that isn't ours. Any site that a developer has open could otherwise drive the
 * gateway, by this machine's address or by a name of its own that leads here. The phone's shells show the app at
 * "https://localhost" and "capacitor://localhost".
 */
export function isForeign({ url, headers }: Request): boolean {
  if (!isLoopback(url)) return true;
  const header = (name: string) => headers.get(name) ?? undefined;
  const origin = header('origin');
  if (origin !== undefined) return !isLoopback(origin);
  // Links, pictures and scripts come without an origin. Whoever wants may link to the app.
  const isCall = ['__gateway', ...families].includes(new URL(url).pathname.split('/')[1]);
  return isCall && header('sec-fetch-site') === 'cross-site' && !isLoopback(header('referer'));
}
