/**
 * The address of the map script inside the loader markup that the gateway supplies. The markup itself is
 * never run, and only a secure web address is taken from it.
 */
export function mapScriptAddress(markup: string | undefined): string | undefined {
  const address = /src="(.*)">/.exec(markup ?? '')?.[1];
  return address && /^https:\/\//i.test(address) ? address : undefined;
}
