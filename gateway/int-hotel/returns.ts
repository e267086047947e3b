import type { IntHotelRefundRequest } from '../../src/app/int-hotel/order-records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Call } from '../area.ts';
import { clockAt } from '../clock.ts';
import { chosenNights, feesWithin, nightsOfRoom } from '../hotel/stay-orders.ts';
import { applyReturn } from '../orders/orders.ts';
import type { OrderUnit } from '../orders/stages.ts';
import { employees } from '../session.ts';
import type { ServerState } from '../server-state.ts';
import { intServiceFeeOf } from './product.ts';
import type { IntHotelOrderRecord } from './product.ts';
import { keptBack } from './rooms.ts';

const cents = (amount: number): number => Math.round(amount * 100) / 100;

/** The amount that the hotel keeps if one room is refunded now for its whole stay. */
export function keptOfRoom({ product }: Pick<IntHotelOrderRecord, 'product'>, now: number): number {
  const total = cents(product.prices.reduce((sum, { price }) => sum + price, 0));
  return Math.min(total, keptBack(product.hotel.roomInfo ?? {}, total, now));
}

/**
 * Stores the fees of a refund in the order. The hotel's cancellation fee is for the whole stay: if only some
 * nights are refunded, the user pays a part of it. `fee` is the service fee for each night.
 */
export function recordReturn(
  order: IntHotelOrderRecord,
  units: readonly OrderUnit[],
  now: number,
  fee = order.product.serviceFee / order.units.length,
): void {
  const { prices, rooms } = order.product;
  const total = prices.reduce((sum, { price }) => sum + price, 0);
  rooms.forEach((room, index) => {
    const own = nightsOfRoom({ units: [...units] }, index);
    if (!own.length) return;
    const returnDays = own.map(({ night }) => ({
      begin: night!,
      roomFee: prices.find(({ stayDate }) => stayDate === night)!.price,
    }));
    const given = returnDays.reduce((sum, { roomFee }) => sum + roomFee, 0);
    const [returnedHandingFee, returnedServiceFee] = feesWithin(
      given,
      cents((keptOfRoom(order, now) * given) / total),
      fee * own.length,
    );
    room.returnFees.push({ createTime: clockAt(now), returnDays, returnedHandingFee, returnedServiceFee });
  });
}

export function returnIntNights(
  call: Call<IntHotelRefundRequest>,
  serverState: ServerState,
  order: IntHotelOrderRecord,
): void {
  requireFields(call.body, 'orderId', 'mode');
  const ids = chosenNights(order, call.body.returnRooms);
  if (!ids.length) throw new Refusal(98, '请先选择房间');
  if (call.body.mode === 'WholeReturn' && ids.length < order.units.length) {
    throw new Refusal(98, '整单退订须包含全部房间和日期');
  }
  const units = order.units.filter(({ id }) => ids.includes(id));
  applyReturn(call, order.id, ids);
  recordReturn(
    order,
    units,
    Date.now(),
    intServiceFeeOf(employees(serverState).get(order.employeeId)!.corpId),
  );
}
