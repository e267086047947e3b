/**
 * Extracts the address of the map script from the markup that the gateway sends. The markup itself never
 * runs. The address becomes https, unless it has the app's own origin.
 */
export function mapScriptAddress(markup: string | undefined): string | undefined {
  const address = /src="(.*)">/.exec(markup ?? '')?.[1];
  const [, place] = /^(?:https?:)?\/\/(.+)/i.exec(address ?? '') ?? [];
  if (!place) return undefined;
  return address?.startsWith(`${location.origin}/`) ? address : `https://${place}`;
}
