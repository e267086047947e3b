import { centsOf, sumOfYuan } from '@app/shared/format/money';
import type { FeeRow } from '@app/shared/ui/fee-detail/fee-groups.component';
import type { IntHotelRatePlan } from '../../records';

export interface IntStayPrice {
  /** One a night, for one room. */
  prices: NonNullable<IntHotelRatePlan['prices']>;
  roomCount: number;
  /** For one room and night. */
  serviceFee: number;
}

export const totalFeeOf = ({ prices, roomCount, serviceFee }: IntStayPrice): number =>
  (prices.reduce((sum, { price }) => sum + centsOf(price) + centsOf(serviceFee), 0) * roomCount) / 100;

/** How the total is made up: each night, then the fee. */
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
