import type { HotelRefundRequest } from '../../src/app/hotel/order-records.ts';
import type { OrderInvoice } from '../../src/app/invoice/records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Call } from '../area.ts';
import { clockAt, timeOf } from '../clock.ts';
import type { Order } from '../orders/orders.ts';
import { isGivenUp, unitCodeOf } from '../orders/stages.ts';
import type { OrderUnit } from '../orders/stages.ts';
import { pictureUrl } from './pictures.ts';

// What orders of hotels at home and abroad show and take alike.

/** The nights of a room are "1-1", "1-2" … */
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

/** Fees for nights that are given back, in turn: together never more than the nights have cost. */
export function feesWithin(price: number, ...fees: number[]): number[] {
  let left = price;
  return fees.map(fee => {
    const kept = Math.min(fee, left);
    left = Math.round((left - kept) * 100) / 100;
    return kept;
  });
}

/** The nights that somebody wants to give back. */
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

/** An order with the invoice that was asked for last, and when that is written. */
type InvoicedOrder = Order<{ invoice?: OrderInvoice; invoiceDue?: number }>;

const invoiceTime = 20_000;

export function invoiceOf(call: Call<object>, order: InvoicedOrder): OrderInvoice | undefined {
  const { stage, product } = order;
  const { invoice, invoiceDue = 0 } = product;
  if (!invoice) return undefined;
  const isIssued = stage === 'Issued' && invoiceDue <= Date.now();
  return {
    ...invoice,
    status: isIssued ? 'Issued' : 'WaitIssue',
    canModify: !isIssued && !isGivenUp(order),
    filePaths: isIssued ? [pictureUrl(call.origin, 'Other', '发票')] : [],
  };
}

export function modifyInvoice(call: Call<Partial<OrderInvoice>>, order: InvoicedOrder): void {
  requireFields(call.body, 'orderId', 'title', 'titleType', 'email');
  if (order.payMode !== 'Personally') throw new Refusal(98, '公司月结订单由公司统一开票');
  if (isGivenUp(order)) throw new Refusal(98, '订单已取消或退订，不能开票');
  const held = invoiceOf(call, order);
  if (held && !held.canModify) throw new Refusal(98, '发票已开具，不能修改');
  order.product.invoice = call.body as OrderInvoice;
  order.product.invoiceDue = Date.now() + invoiceTime;
}
