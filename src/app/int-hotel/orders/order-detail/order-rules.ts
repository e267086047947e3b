import { awaitedApproval } from '@app/approval/waiting-for';
import { isOrderInPhase } from '@app/core/constants/order-states';
import { isUnpaid } from '@app/hotel/orders/order-detail/order-rules';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import type { PayableOrder } from '@app/payment/order-payment';
import { sumOfYuan } from '@app/shared/format/money';
import type {
  IntHotelOrder,
  IntHotelOrderGuest,
  IntHotelOrderNight,
  IntHotelReturnFee,
} from '../../order-records';
import type { Amount, IntHotelRoomData } from '../../records';

export const IntHotelPayTimeLimit = 3600;

/**
 * The text "出差申请待审批" if the order waits for the travel approval of a guest. Empty if the user can pay it now, or
 * if it has failed or is over.
 */
export const approvalOf = ({
  operation,
  rooms,
  status,
}: Pick<IntHotelOrder, 'operation' | 'rooms' | 'status'>): string =>
  operation?.canBePaid || isOrderInPhase('IntHotel', status, 'failed', 'over')
    ? ''
    : awaitedApproval(rooms.flatMap(({ guests }) => guests));

/** Adds to the order whether the user can pay it now. */
export const payableOf = (order: IntHotelOrder): PayableOrder => ({
  ...order,
  canBePaid: !!order.operation?.canBePaid,
});

/**
 * The price of the booking. Until the order has been paid, its `fee` record contains 0, and `paymentAmount`
 * is used instead.
 */
export const bookFeeOf = ({ fee, paymentAmount }: Pick<IntHotelOrder, 'fee' | 'paymentAmount'>): Amount =>
  Number(fee?.totalBookFee) ? fee!.totalBookFee! : paymentAmount;

/** True if the night is confirmed, and neither refunded nor waiting for a refund. */
export const isRefundable = ({ status }: Pick<IntHotelOrderNight, 'status'>): boolean =>
  status === 'TicketSuccess';

/** The time left to pay, in whole seconds; 0 if it is over or unknown. */
export function restSecondsOf({ createTime }: Pick<IntHotelOrder, 'createTime'>, now: number): number {
  const age = Math.floor((now - timestampOf(createTime)) / 1000);
  return Math.max(0, IntHotelPayTimeLimit - age) || 0;
}

/**
 * Whether the user can still refund a part of the order: it has a confirmed night, and the day of departure
 * has not begun.
 */
export const canBeReturned = (
  { checkOutDate, rooms }: Pick<IntHotelOrder, 'checkOutDate' | 'rooms'>,
  now: number,
): boolean =>
  now <= dayjs(checkOutDate).valueOf() && rooms.some(({ dayInfos }) => dayInfos.some(isRefundable));

/**
 * Whether the user can book this hotel again. Not if the order can still be paid. Not if the travel agency's
 * staff have entered the order ("Manual"), because the hotel search may not know its hotel.
 */
export const canBookAgain = ({
  operation,
  orderSource,
  paymentStatus,
  status,
}: Pick<IntHotelOrder, 'operation' | 'orderSource' | 'paymentStatus' | 'status'>): boolean =>
  orderSource !== 'Manual' && !operation?.canBePaid && !isUnpaid({ status, paymentStatus });

/** The number of rooms of an order. Counts them if the gateway hasn't. */
export const roomCountOf = ({ rooms, roomsCount }: Pick<IntHotelOrder, 'rooms' | 'roomsCount'>): number =>
  roomsCount || rooms.length;

/** The rooms and guests of an order, for a new booking. */
export const roomDataOf = (order: IntHotelOrder): IntHotelRoomData => ({
  roomCount: roomCountOf(order),
  // A room needs at least one adult.
  adultCount: order.adultCount || 1,
  childCount: order.childCount ?? 0,
  childAges: order.childAgeDetails ?? [],
});

export interface NightInRefund {
  begin: string;
  end: string;
  rooms: { guests: IntHotelOrderGuest[]; isReturned: boolean; place: number }[];
}

/** The nights that were refunded or wait for a refund, by date. */
export function nightsInRefundOf({ rooms }: Pick<IntHotelOrder, 'rooms'>): NightInRefund[] {
  const nights = new Map<string, NightInRefund>();
  for (const [index, { guests, dayInfos }] of rooms.entries()) {
    for (const { begin, end, status } of dayInfos) {
      if (status !== 'ReturnApply' && status !== 'Returned') continue;
      const night = nights.get(begin) ?? { begin, end, rooms: [] };
      night.rooms.push({ guests, isReturned: status === 'Returned', place: index + 1 });
      nights.set(begin, night);
    }
  }
  return [...nights.values()].sort((one, next) => (one.begin < next.begin ? -1 : 1));
}

/** A night in a list of refunds: the price of one room, the number of rooms, and the price of all of them. */
export interface RefundDay {
  date: string;
  unitPrice: number;
  roomCount: number;
  total: number;
}

export function refundDaysOf(nights: readonly Pick<IntHotelOrderNight, 'begin' | 'roomFee'>[]): RefundDay[] {
  const days = new Map<string, { unitPrice: number; roomCount: number }>();
  for (const { begin, roomFee } of nights) {
    const day = days.get(begin);
    if (day) day.roomCount++;
    else days.set(begin, { unitPrice: Number(roomFee ?? 0), roomCount: 1 });
  }
  return [...days]
    .sort(([one], [next]) => (one < next ? -1 : 1))
    .map(([date, day]) => ({ date, ...day, total: sumOfYuan(day.unitPrice * day.roomCount) }));
}

export interface RefundFeeItem {
  createTime: string;
  returnedHandingFee: number;
  returnedServiceFee: number;
  returnDays: RefundDay[];
  total: number;
}

function feeItemOf(createTime: string, fees: readonly IntHotelReturnFee[]): RefundFeeItem {
  const returnedHandingFee = sumOfYuan(...fees.map(fee => fee.returnedHandingFee));
  const returnedServiceFee = sumOfYuan(...fees.map(fee => fee.returnedServiceFee));
  const returnDays = refundDaysOf(fees.flatMap(fee => fee.returnDays ?? []));
  const back = sumOfYuan(...returnDays.map(day => day.total), -returnedHandingFee, -returnedServiceFee);
  return { createTime, returnedHandingFee, returnedServiceFee, returnDays, total: Math.max(0, back) };
}

/** The returned amounts, one entry for each refund. */
export function refundFeeItemsOf({ rooms }: Pick<IntHotelOrder, 'rooms'>): RefundFeeItem[] {
  const refunds = new Map<string, IntHotelReturnFee[]>();
  for (const fee of rooms.flatMap(room => room.feeInfo?.returnFees ?? [])) {
    refunds.set(fee.createTime, [...(refunds.get(fee.createTime) ?? []), fee]);
  }
  return [...refunds]
    .sort(([one], [next]) => (one < next ? -1 : 1))
    .map(([createTime, fees]) => feeItemOf(createTime, fees));
}
