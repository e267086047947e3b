/*
 * Builds the content of an authorisation: first the fields that all products share, then those
 * from the product's own `sheetOf`, which win if both set the same field.
 */
import type { AuthorizeSheet } from '../../src/app/approval/records.ts';
import { clockAt } from '../clock.ts';
import type { Order } from './orders.ts';
import { productOf } from './products.ts';

/** The order data that an authorisation contains. */
export function sheetContentOf(order: Order): Omit<AuthorizeSheet, 'id' | 'status'> {
  const { flight, train, hotel, commonOrder } = order.summary;
  // Without any of these parts, `travellerName` becomes an empty text.
  const travellers = (flight ?? train ?? hotel ?? commonOrder)?.travellers ?? [];
  return {
    orderId: order.id,
    bizType: order.bizType as AuthorizeSheet['bizType'],
    bigOrderNo: order.bigOrderNo,
    createTime: clockAt(order.placedAt),
    travellerName: travellers.map(({ travellerName }) => travellerName).join('、'),
    ...productOf(order).sheetOf?.(order),
  };
}
