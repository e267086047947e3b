/**
 * Returns the URL of the map script from the `<script>` tag that the gateway sends. The app never adds the
 * tag itself to the page. The URL becomes https, unless the script is on the app's own server.
 */
export function mapScriptAddress(markup: string | undefined): string | undefined {
  const address = /src="(.*)">/.exec(markup ?? '')?.[1];
  const [, place] = /^(?:https?:)?\/\/(.+)/i.exec(address ?? '') ?? [];
  if (!place) return undefined;
  return address?.startsWith(`${location.origin}/`) ? address : `https://${place}`;
}
