import { awaitedApproval } from '@app/approval/waiting-for';
import { isNew, isUnpaid } from '@app/hotel/orders/order-detail/order-rules';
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

/** The application behind the trip may wait for its approval. */
export const approvalOf = ({ rooms }: Pick<IntHotelOrder, 'rooms'>): string =>
  awaitedApproval(rooms.flatMap(({ guests }) => guests));

/** One that waits for an approval may be payable in a moment all the same. */
export function payableOf(order: IntHotelOrder): PayableOrder {
  const canBePaid = !!order.operation?.canBePaid;
  return { ...order, canBePaid, canBePaidSoon: !canBePaid && isNew(order) };
}

/** What the booking costs. The fee record tells what has been paid for it: nothing as long as it waits for that. */
export const bookFeeOf = ({ fee, paymentAmount }: Pick<IntHotelOrder, 'fee' | 'paymentAmount'>): Amount =>
  Number(fee?.totalBookFee) ? fee!.totalBookFee! : paymentAmount;

/** Neither given back nor on the way. */
export const isOpen = ({ status }: Pick<IntHotelOrderNight, 'status'>): boolean => status === 'TicketSuccess';

/** The whole seconds left to pay; 0 when the time is over or unknown. */
export function restSecondsOf({ createTime }: Pick<IntHotelOrder, 'createTime'>, now: number): number {
  const age = Math.floor((now - timestampOf(createTime)) / 1000);
  return Math.max(0, IntHotelPayTimeLimit - age) || 0;
}

/** The days are those of the hotel: until the last one begins, nights that are confirmed can be given back. */
export const canBeReturned = (
  { checkOutDate, rooms }: Pick<IntHotelOrder, 'checkOutDate' | 'rooms'>,
  now: number,
): boolean => now <= dayjs(checkOutDate).valueOf() && rooms.some(({ dayInfos }) => dayInfos.some(isOpen));

/** What waits for its payment is paid, not booked once more. */
export const canBookAgain = ({
  operation,
  orderSource,
  paymentStatus,
  status,
}: Pick<IntHotelOrder, 'operation' | 'orderSource' | 'paymentStatus' | 'status'>): boolean =>
  orderSource !== 'Manual' && !operation?.canBePaid && !isUnpaid({ status, paymentStatus });

/** For how many the hotel is asked when an order is booked again. */
export const roomDataOf = (order: IntHotelOrder): IntHotelRoomData => ({
  roomCount: order.roomsCount,
  // No room is for nobody.
  adultCount: order.adultCount || 1,
  childCount: order.childCount ?? 0,
  childAges: order.childAgeDetails ?? [],
});

export interface ReturnedNight {
  begin: string;
  end: string;
  rooms: { guests: IntHotelOrderGuest[]; isReturned: boolean; place: number }[];
}

/** The nights that are given back or on the way, by their date. */
export function returnedNightsOf({ rooms }: Pick<IntHotelOrder, 'rooms'>): ReturnedNight[] {
  const nights = new Map<string, ReturnedNight>();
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

/** One night, in all rooms that give it back. */
export interface ReturnDay {
  date: string;
  unitPrice: number;
  roomCount: number;
  total: number;
}

export function returnDaysOf(nights: readonly Pick<IntHotelOrderNight, 'begin' | 'roomFee'>[]): ReturnDay[] {
  const days = new Map<string, { unitPrice: number; roomCount: number }>();
  for (const { begin, roomFee } of nights) {
    const day = days.get(begin);
    if (day) day.roomCount++;
    else days.set(begin, { unitPrice: Number(roomFee), roomCount: 1 });
  }
  return [...days]
    .sort(([one], [next]) => (one < next ? -1 : 1))
    .map(([date, day]) => ({ date, ...day, total: sumOfYuan(day.unitPrice * day.roomCount) }));
}

export interface ReturnFeeItem {
  createTime: string;
  returnedHandingFee: number;
  returnedServiceFee: number;
  returnDays: ReturnDay[];
  total: number;
}

function feeItemOf(createTime: string, fees: readonly IntHotelReturnFee[]): ReturnFeeItem {
  const returnedHandingFee = sumOfYuan(...fees.map(fee => fee.returnedHandingFee));
  const returnedServiceFee = sumOfYuan(...fees.map(fee => fee.returnedServiceFee));
  const returnDays = returnDaysOf(fees.flatMap(fee => fee.returnDays ?? []));
  const back = sumOfYuan(...returnDays.map(day => day.total), -returnedHandingFee, -returnedServiceFee);
  return { createTime, returnedHandingFee, returnedServiceFee, returnDays, total: Math.max(0, back) };
}

/** What has come back, by the refund that brought it. */
export function returnFeeItemsOf({ rooms }: Pick<IntHotelOrder, 'rooms'>): ReturnFeeItem[] {
  const refunds = new Map<string, IntHotelReturnFee[]>();
  for (const fee of rooms.flatMap(room => room.feeInfo?.returnFees ?? [])) {
    refunds.set(fee.createTime, [...(refunds.get(fee.createTime) ?? []), fee]);
  }
  return [...refunds]
    .sort(([one], [next]) => (one < next ? -1 : 1))
    .map(([createTime, fees]) => feeItemOf(createTime, fees));
}
