/** The sort orders of hotel lists. The two orders by price are codes of the gateway. */
export const HotelSortKey = { rate: 'rate', lowPrice: '101', highPrice: '102' } as const;
export type HotelSortKey = (typeof HotelSortKey)[keyof typeof HotelSortKey];
