/*
 * Turns a refund request into refunded nights and records the money for them in the order's rooms.
 * Control starts in returnNights, which resolves the request to unit ids, passes them to
 * applyReturn, and then gives the matching units to recordReturn. The fee records are appended to
 * the room's feeInfo, so a second refund of the same room adds an entry and leaves the first one
 * in place. Nightly room fees are stored as negative amounts, whereas the three returned fees are
 * not negated.
 */
import type { HotelRefundRequest } from '../../src/app/hotel/order-records.ts';
import { requireFields } from '../area.ts';
import type { Call } from '../area.ts';
import { clockAt } from '../clock.ts';
import { applyReturn } from '../orders/orders.ts';
import type { OrderUnit } from '../orders/stages.ts';
import type { HotelOrderRecord } from './product.ts';
import { chosenNights, feesWithin, nightsOfRoom } from './stay-orders.ts';

/** The hotel's fee for each refunded night, if only some nights are refunded. */
const handlingFee = 30;
/** The travel agency behind this app charges this for each refunded night of a business trip. */
const serviceFee = 10;

/** Stores a refund in the order. Each room with refunded nights gets the fees and the refunded amount. */
export function recordReturn(order: HotelOrderRecord, nights: readonly OrderUnit[], now: number): void {
  const { product, travelType, units } = order;
  // The comparison is with the units of the whole order, so refunding one complete room out of two
  // still counts as partial and costs the handling fee.
  const isPart = nights.length < units.length;
  product.rooms.forEach((room, index) => {
    const own = nightsOfRoom({ units: [...nights] }, index);
    if (!own.length) return;
    const { configBookTrusteeChargeType: chargeType, configBookTrusteeFee = 0 } = room.feeInfo;
    const returnDays = own.map(({ night }) => ({
      begin: night!,
      roomFee: -Number(product.dayPrices.find(({ date }) => date === night)!.salesAmount),
    }));
    // The nightly amounts are negative, so the sum is negated again: nights of -400 and -480 give
    // 880.
    const roomFee = -returnDays.reduce((sum, { roomFee: fee }) => sum + fee, 0);
    // A percentage applies to the refunded price, so a rate of 5 on 880 gives 5 * 8.8 = 44.
    // Another charge type multiplies the fee by the number of nights, and a missing type makes it
    // zero.
    const share = chargeType === 'Percentage' ? roomFee / 100 : chargeType ? own.length : 0;
    const isServed = travelType === 'OnBusiness' && !product.hotel.roomInfo.wasContractPrice;
    // The order of the arguments is the priority of the fees. With a refunded price of 35 and fees
    // of 10, 30 and 5, they become 10, 25 and 0.
    const [returnedServiceFee, returnedHandingFee, returnedTrusteeFee] = feesWithin(
      roomFee,
      isServed ? serviceFee * own.length : 0,
      isPart ? handlingFee * own.length : 0,
      Math.round(Number(configBookTrusteeFee) * share),
    );
    room.feeInfo.returnFees = [
      ...(room.feeInfo.returnFees ?? []),
      {
        createTime: clockAt(now),
        returnDays,
        returnedServiceFee,
        returnedHandingFee,
        returnedTrusteeFee,
        configReturnTrusteeChargeType: chargeType,
        configReturnTrusteeFee: configBookTrusteeFee,
      },
    ];
  });
}

export function returnNights(call: Call<HotelRefundRequest>, order: HotelOrderRecord): void {
  const { mode, returnRooms } = call.body;
  requireFields(call.body, 'orderId', 'mode');
  const chosen = chosenNights(order, returnRooms);
  // A whole return takes the ids of the order and ignores the selection, but chosenNights has
  // already run by then and may have refused an unknown night.
  const ids = mode === 'WholeReturn' ? order.units.map(({ id }) => id) : chosen;
  // This precedes recordReturn so that an error thrown here leaves no fee records behind.
  applyReturn(call, order.id, ids);
  recordReturn(
    order,
    order.units.filter(({ id }) => ids.includes(id)),
    Date.now(),
  );
}
