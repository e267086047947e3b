/**
 * The address of the map script inside the loader markup that the gateway supplies. The markup itself is
 * never run, and its address is asked for by https unless it is of the app's own origin.
 */
export function mapScriptAddress(markup: string | undefined): string | undefined {
  const address = /src="(.*)">/.exec(markup ?? '')?.[1];
  const [, place] = /^(?:https?:)?\/\/(.+)/i.exec(address ?? '') ?? [];
  if (!place) return undefined;
  return address?.startsWith(`${location.origin}/`) ? address : `https://${place}`;
}
