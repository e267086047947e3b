/** How a list of hotels can be sorted. The two values for prices are codes of the gateway. */
export const HotelSortKey = { rate: 'rate', lowPrice: '101', highPrice: '102' } as const;
export type HotelSortKey = (typeof HotelSortKey)[keyof typeof HotelSortKey];
