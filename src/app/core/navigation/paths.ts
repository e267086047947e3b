export const withoutQuery = (url: string): string => url.split(/[?#]/)[0];

/** The first page of the tab that an address belongs to, such as "/tabs/tmc". */
export const tabAbove = (url: string): string | undefined => /^\/tabs\/[^/?#]+/.exec(url)?.[0];

export const isTab = (url: string): boolean => tabAbove(url) === withoutQuery(url);

/** The page above. A trailing number is the id of its parent segment and goes with it. */
export function trimLastSegment(url: string): string {
  const path = withoutQuery(url);
  const parent = path.slice(0, Math.max(path.lastIndexOf('/'), 0));
  const last = path.slice(path.lastIndexOf('/') + 1);
  return Number.isNaN(Number(last)) ? parent : parent.slice(0, Math.max(parent.lastIndexOf('/'), 0));
}

/** Whether an address belongs to the pages before the tabs, where nobody is signed in yet. */
export const isSignIn = (url: string): boolean => /^\/?auth(\/|$)/.test(withoutQuery(url));

export const segmentsOf = (url: string): string[] => withoutQuery(url).split('/').filter(Boolean);
