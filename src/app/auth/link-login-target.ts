import { BizType, getHomeTabPath, pageBizTypes } from '@app/core/constants';

const products = ['flight', 'intflight', 'hotel', 'inthotel', 'train'];

/**
 * Returns the address of the page that a login link opens. The link names it by a word such as "HotelSearch".
 */
export function resolveLinkLoginTarget(
  initPage: string | null | undefined,
  orderId: string | null | undefined,
  corpType?: string,
): string {
  if (!initPage) return 'tabs';
  const home = getHomeTabPath(corpType);
  if (initPage.endsWith('Search')) return `${home}/${initPage.slice(0, -'Search'.length).toLowerCase()}`;
  if (initPage.endsWith('Order')) return `${home}/orders`;
  if (!initPage.endsWith('Detail')) return home;
  if (!orderId) return 'tabs';
  const product = products.find(name => initPage.toLowerCase().startsWith(name));
  return product ? `${home}/orders/${product}-detail/${encodeURIComponent(orderId)}` : home;
}

/**
 * Returns the product of the page that a login link names. Flights and hotels abroad count as "Flight" and
 * "Hotel", too.
 */
export function productOfPage(initPage: string | null | undefined): BizType | undefined {
  return pageBizTypes.find(type => initPage?.includes(type));
}
