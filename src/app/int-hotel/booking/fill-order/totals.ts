import { DateUtils } from '@app/shared/format/dates/date-utils';
import { dateText } from '@app/shared/format/dates/day-text';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { centsOf, sumOfYuan } from '@app/shared/format/money';
import type { FeeRow } from '@app/shared/ui/fee-detail/fee-groups.component';
import type { IntHotelRatePlan, IntHotelSearchRequest } from '../../records';

export interface IntStayPrice {
  /** The price of each night, for one room. */
  prices: NonNullable<IntHotelRatePlan['prices']>;
  roomCount: number;
  /** The service fee for one room and night. */
  serviceFee: number;
}

/** The price of one room for each night. If the hotel lists no prices, each night costs the average price. */
export function nightPricesOf(
  { prices = [], averagePrice }: Pick<IntHotelRatePlan, 'averagePrice' | 'prices'>,
  { checkInDate, checkOutDate }: Pick<IntHotelSearchRequest, 'checkInDate' | 'checkOutDate'>,
): IntStayPrice['prices'] {
  if (prices.some(({ price }) => Number(price))) return prices;
  if (!averagePrice || !Number(averagePrice)) return [];
  return Array.from({ length: DateUtils.daysDiff(checkInDate, checkOutDate) }, (_, night) => ({
    stayDate: dateText(dayjs(checkInDate).add(night, 'day')),
    price: averagePrice,
  }));
}

export const totalFeeOf = ({ prices, roomCount, serviceFee }: IntStayPrice): number =>
  (prices.reduce((sum, { price }) => sum + centsOf(price) + centsOf(serviceFee), 0) * roomCount) / 100;

/** The rows of the price list: one for each night, then the service fee. */
export function feeRowsOf({ prices, roomCount, serviceFee }: IntStayPrice): FeeRow[] {
  const rows: FeeRow[] = prices.map(({ stayDate, price }) => ({
    title: `${stayDate.slice(5, 7)}月${stayDate.slice(8, 10)}日`,
    amount: sumOfYuan(price),
    times: `${roomCount}`,
  }));
  if (serviceFee > 0) {
    rows.push({ title: '系统使用费', amount: serviceFee, times: `${roomCount * prices.length}` });
  }
  return rows;
}
