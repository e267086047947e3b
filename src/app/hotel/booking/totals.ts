import { centsOf } from '@app/shared/format/money';
import type { FeeRow } from '@app/shared/ui/fee-detail/fee-groups.component';
import type { HotelDayPrice, HotelRatePlan } from '../records';
import type { HotelTrusteeFeeInfo } from '../order-records';

/** What the agency takes on top of the rooms; at most one of the two. */
export interface HotelFees {
  /** For one room and night. */
  serviceFee: number;
  trusteeFeeInfo?: HotelTrusteeFeeInfo;
}

export interface HotelStayPrice extends HotelFees {
  prices: readonly HotelDayPrice[];
  roomCount: number;
}

/** Private trips cost no fee, and agreed prices have one of their own. */
export function feesFor(isOnBusiness: boolean, plan: Pick<HotelRatePlan, 'protocolCode'>, all: HotelFees) {
  if (!isOnBusiness) return { serviceFee: 0 };
  return plan.protocolCode
    ? { serviceFee: 0, trusteeFeeInfo: all.trusteeFeeInfo }
    : { serviceFee: all.serviceFee };
}

const centsOfRoom = (prices: readonly HotelDayPrice[]): number =>
  prices.reduce((sum, { salesAmount }) => sum + centsOf(salesAmount), 0);

/** One room for the whole stay. */
export const singleRoomFeeOf = (prices: readonly HotelDayPrice[]): number => centsOfRoom(prices) / 100;

/** In whole yuan, halves upward. */
function trusteeFeeOf({ prices, roomCount, trusteeFeeInfo }: HotelStayPrice): number {
  // Whole numbers, as 1.4 percent of 2750 would else come out below 38.5; a percentage may have several decimals.
  const fee = Math.round(Number(trusteeFeeInfo?.trusteeFee ?? 0) * 10_000);
  switch (trusteeFeeInfo?.chargeType) {
    case 'Percentage':
      return Math.round((fee * centsOfRoom(prices) * roomCount) / 100_000_000);
    case 'RoomNights':
      return Math.round((fee * prices.length * roomCount) / 10_000);
    default:
      return 0;
  }
}

export function totalFeeOf(stay: HotelStayPrice): number {
  const { prices, roomCount, serviceFee } = stay;
  const cents = (centsOfRoom(prices) + centsOf(serviceFee) * prices.length) * roomCount;
  return (cents + trusteeFeeOf(stay) * 100) / 100;
}

/** How the total is made up: each night, then the fee. */
export function feeRowsOf({ prices, roomCount, serviceFee, trusteeFeeInfo }: HotelStayPrice): FeeRow[] {
  const rows: FeeRow[] = [...prices]
    .sort((one, next) => one.date.localeCompare(next.date))
    .map(({ date, salesAmount }) => ({
      title: `${date.slice(5, 10)} 房费`,
      amount: salesAmount,
      times: `${roomCount}`,
    }));
  const times = `${prices.length} x ${roomCount}`;
  if (serviceFee > 0) rows.push({ title: '系统使用费', amount: serviceFee, times });
  if (trusteeFeeInfo?.chargeType === 'NotSupported') rows.push({ title: '托管费', amount: '' });
  if (trusteeFeeInfo?.chargeType === 'RoomNights') {
    rows.push({ title: '托管费', amount: trusteeFeeInfo.trusteeFee, times });
  }
  if (trusteeFeeInfo?.chargeType === 'Percentage') {
    const amount = (centsOfRoom(prices) * roomCount) / 100;
    rows.push({ title: '托管费', amount, times: `${trusteeFeeInfo.trusteeFee}%` });
  }
  return rows;
}
