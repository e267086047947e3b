import { getBaseUrl } from '../config/environment';

/** Relative paths belong to the gateway; "assets" are shipped with the app. */
export const completeAddress = (url: string): string =>
  /^(http|assets)/.test(url) ? url : getBaseUrl() + url;

const originOf = (url: string): string | undefined => {
  try {
    return new URL(url, location.href).origin;
  } catch {
    return undefined;
  }
};

/** Whether the completed address may see the session: the gateway's own, compared by origin. */
export const isGatewayAddress = (url: string): boolean =>
  !url.startsWith('assets') && originOf(url) === originOf(getBaseUrl() || location.href);
