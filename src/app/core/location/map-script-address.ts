/**
 * The gateway sends the map script as a `<script>` tag. Returns only the URL in this tag, so that no markup
 * of the gateway gets into the page. The URL becomes https, unless the script is on the app's own server.
 */
export function mapScriptAddress(markup: string | undefined): string | undefined {
  const address = /src="(.*)">/.exec(markup ?? '')?.[1];
  const [, place] = /^(?:https?:)?\/\/(.+)/i.exec(address ?? '') ?? [];
  if (!place) return undefined;
  return address?.startsWith(`${location.origin}/`) ? address : `https://${place}`;
}
