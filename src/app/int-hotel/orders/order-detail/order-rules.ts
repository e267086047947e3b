import { dayjs } from '@app/shared/format/dates/dayjs';
import { sumOfYuan } from '@app/shared/format/money';
import type { IntHotelOrder, IntHotelOrderGuest, IntHotelReturnFee } from '../../order-records';

export const IntHotelPayTimeLimit = 3600;

/** Texts without a zone are Beijing times, wherever the phone is. */
export const momentOf = (text: string): number =>
  dayjs(/(Z|[+-]\d\d:?\d\d)$/.test(text) ? text : `${text.replace(' ', 'T')}+08:00`).valueOf();

/** The whole seconds left to pay; 0 when the time is over or unknown. */
export function restSecondsOf({ createTime }: Pick<IntHotelOrder, 'createTime'>, now: number): number {
  const age = Math.floor((now - momentOf(createTime)) / 1000);
  return Math.max(0, IntHotelPayTimeLimit - age) || 0;
}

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

export interface ReturnFeeItem {
  createTime: string;
  returnedHandingFee: number;
  returnedServiceFee: number;
  returnDays: { date: string; unitPrice: number; roomCount: number; total: number }[];
  total: number;
}

function feeItemOf(createTime: string, fees: readonly IntHotelReturnFee[]): ReturnFeeItem {
  const returnedHandingFee = sumOfYuan(...fees.map(fee => fee.returnedHandingFee));
  const returnedServiceFee = sumOfYuan(...fees.map(fee => fee.returnedServiceFee));
  const days = new Map<string, { unitPrice: number; roomCount: number }>();
  for (const { begin, roomFee } of fees.flatMap(fee => fee.returnDays ?? [])) {
    const day = days.get(begin);
    if (day) day.roomCount++;
    else days.set(begin, { unitPrice: Number(roomFee), roomCount: 1 });
  }
  const returnDays = [...days]
    .sort(([one], [next]) => (one < next ? -1 : 1))
    .map(([date, day]) => ({ date, ...day, total: sumOfYuan(day.unitPrice * day.roomCount) }));
  const total = sumOfYuan(...returnDays.map(day => day.total), -returnedHandingFee, -returnedServiceFee);
  return { createTime, returnedHandingFee, returnedServiceFee, returnDays, total };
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
