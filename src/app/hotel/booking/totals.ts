import { centsOf } from '@app/shared/format/money';
import type { FeeRow } from '@app/shared/ui/fee-detail/fee-groups.component';
import type { HotelDayPrice, HotelRatePlan } from '../records';
import type { HotelTrusteeFeeInfo } from '../order-records';

/**
 * The booking fees on top of the room price. Rooms at a price that the organisation has agreed with the hotel
 * have the trustee fee (托管费), all other rooms the service fee.
 */
export interface HotelFees {
  /** The service fee for one room and night. */
  serviceFee: number;
  trusteeFeeInfo?: HotelTrusteeFeeInfo;
}

export interface HotelStayPrice extends HotelFees {
  prices: readonly HotelDayPrice[];
  roomCount: number;
}

/**
 * Returns the booking fee. Private trips have none. If the organisation has agreed the room price with the
 * hotel, the plan has a `protocolCode`, and the fee is `trusteeFeeInfo` (托管费) instead of `serviceFee`.
 */
export function feesFor(isOnBusiness: boolean, plan: Pick<HotelRatePlan, 'protocolCode'>, all: HotelFees) {
  if (!isOnBusiness) return { serviceFee: 0 };
  return plan.protocolCode
    ? { serviceFee: 0, trusteeFeeInfo: all.trusteeFeeInfo }
    : { serviceFee: all.serviceFee };
}

const centsOfRoom = (prices: readonly HotelDayPrice[]): number =>
  prices.reduce((sum, { salesAmount }) => sum + centsOf(salesAmount), 0);

/** The price of one room for the whole stay. */
export const singleRoomFeeOf = (prices: readonly HotelDayPrice[]): number => centsOfRoom(prices) / 100;

/**
 * The booking fee (托管费) for rooms at a price that the organisation has agreed with the hotel. In whole yuan,
 * rounded half up.
 */
function trusteeFeeOf({ prices, roomCount, trusteeFeeInfo }: HotelStayPrice): number {
  // An integer, because 1.4 * 2750 / 100 is 38.49999999999999 and would be rounded to 38 instead of 39.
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

/**
 * The rows of the price list: one for each night, then the fee for the booking. That is 托管费 if the
 * organisation has agreed the room price with the hotel, otherwise 系统使用费.
 */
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
  const trusteeFee = trusteeFeeInfo?.trusteeFee || 0;
  if (trusteeFeeInfo?.chargeType === 'NotSupported') rows.push({ title: '托管费', amount: '' });
  if (trusteeFeeInfo?.chargeType === 'RoomNights') {
    rows.push({ title: '托管费', amount: trusteeFee, times });
  }
  if (trusteeFeeInfo?.chargeType === 'Percentage') {
    const amount = (centsOfRoom(prices) * roomCount) / 100;
    rows.push({ title: '托管费', amount, times: `${trusteeFee}%` });
  }
  return rows;
}
