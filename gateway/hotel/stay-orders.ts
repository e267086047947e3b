import type { HotelRefundRequest } from '../../src/app/hotel/order-records.ts';
import { Refusal } from '../area.ts';
import { clockAt, timeOf } from '../clock.ts';
import type { Order } from '../orders/orders.ts';
import { unitCodeOf } from '../orders/stages.ts';
import type { OrderUnit } from '../orders/stages.ts';

// The functions of this file are for domestic and international hotel orders.

/** The nights of one room. Those of the first room have the ids "1-1", "1-2" … */
export const nightsOfRoom = ({ units }: Pick<Order, 'units'>, room: number): OrderUnit[] =>
  units.filter(({ id }) => id.startsWith(`${room + 1}-`));

export const dayInfosOf = (order: Order, room: number, feeOf: (night: string) => string) =>
  nightsOfRoom(order, room).map(unit => ({
    id: unit.id,
    begin: unit.night!,
    end: clockAt(timeOf(`${unit.night} 00:00:00`) + 86_400_000).slice(0, 10),
    status: unitCodeOf(order, unit),
    roomFee: feeOf(unit.night!),
  }));

/**
 * Returns the fees of a refund, reduced so that their sum is at most `price`, the price of the refunded
 * nights. The last fees are reduced first.
 */
export function feesWithin(price: number, ...fees: number[]): number[] {
  let left = price;
  return fees.map(fee => {
    const kept = Math.min(fee, left);
    left = Math.round((left - kept) * 100) / 100;
    return kept;
  });
}

/** Returns the ids of the nights that a refund request names. */
export const chosenNights = (
  order: Order<{ rooms: readonly { subOrderId?: string }[] }>,
  returnRooms: HotelRefundRequest['returnRooms'] = [],
): string[] =>
  returnRooms.flatMap(({ subOrderId, dayIds }) => {
    const room = order.product.rooms.findIndex(one => one.subOrderId === subOrderId);
    const own = nightsOfRoom(order, room).map(({ id }) => id);
    if (dayIds.some(id => !own.includes(id))) throw new Refusal(2206, '所选房间或日期不存在');
    return dayIds;
  });
