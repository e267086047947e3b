export const withoutQuery = (url: string): string => url.split(/[?#]/)[0];

/** First page of the tab that a URL belongs to, such as "/tabs/tmc". */
export const tabAbove = (url: string): string | undefined => /^\/tabs\/[^/?#]+/.exec(url)?.[0];

export const isTab = (url: string): boolean => tabAbove(url) === withoutQuery(url);

/** URL of the parent page. A trailing id is removed, too: "orders/flight-detail/5" gives "orders". */
export function trimLastSegment(url: string): string {
  const path = withoutQuery(url);
  const parent = path.slice(0, Math.max(path.lastIndexOf('/'), 0));
  const last = path.slice(path.lastIndexOf('/') + 1);
  return Number.isNaN(Number(last)) ? parent : parent.slice(0, Math.max(parent.lastIndexOf('/'), 0));
}

/** Whether a URL belongs to the pages of `auth/`, such as the sign-in and the registration. */
export const isAuthPage = (url: string): boolean => /^\/?auth(\/|$)/.test(withoutQuery(url));

export const segmentsOf = (url: string): string[] => withoutQuery(url).split('/').filter(Boolean);
