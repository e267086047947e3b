import { getBaseUrl } from '../config/environment';

/**
 * Returns the full URL of a request. Relative URLs get the gateway's address, except "assets/…": these files
 * ship with the app.
 */
export const completeUrl = (url: string): string => (/^(http|assets)/.test(url) ? url : getBaseUrl() + url);

const originOf = (url: string): string | undefined => {
  try {
    return new URL(url, location.href).origin;
  } catch {
    return undefined;
  }
};

/** Whether a request to this URL goes to the gateway. */
export const isGatewayUrl = (url: string): boolean =>
  !url.startsWith('assets') && originOf(url) === originOf(getBaseUrl() || location.href);
