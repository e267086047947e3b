import type { HotelOrder } from '../../src/app/hotel/booking/order-records.ts';
import { requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt } from '../clock.ts';
import { contactOf, travellersOf } from '../orders/people.ts';
import { orderOf } from '../orders/orders.ts';
import { registerProduct } from '../orders/products.ts';
import { seedHotelOrders } from './order-seeds.ts';
import { hotelStatus, staySheetOf } from './stays.ts';

registerProduct({
  bizType: 'Hotel',
  seeds: seedHotelOrders,
  codeOf: hotelStatus,
  sheetOf: staySheetOf,
  cancellable: ['UnPaid', 'InApproval'],
});

function detail(call: Call): HotelOrder {
  requireFields(call.query, 'orderId');
  const order = orderOf(call, call.query['orderId']);
  const guests = travellersOf(call.world, order);
  return {
    contactInfo: contactOf(guests),
    latestArrivalTime: '18:00',
    bookingTime: clockAt(order.placedAt),
    guests: guests.map(({ name, ...guest }) => ({ ...guest, guestName: name, payMode: order.payMode })),
  };
}

export const hotelOrdersArea: Area = { signedIn: { '/front/v1/hotel/getOrderDetail': detail } };
