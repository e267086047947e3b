/**
 * The address of the map script inside the loader markup that the gateway supplies. The markup itself is
 * never run, and only a secure web address, or one of the app's own origin, is taken from it.
 */
export function mapScriptAddress(markup: string | undefined): string | undefined {
  const address = /src="(.*)">/.exec(markup ?? '')?.[1];
  if (!address) return undefined;
  try {
    const { protocol, origin } = new URL(address);
    return protocol === 'https:' || (protocol === 'http:' && origin === location.origin)
      ? address
      : undefined;
  } catch {
    return undefined;
  }
}
