import type { HotelOrder } from '../../src/app/hotel/booking/order-records.ts';
import { requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt } from '../clock.ts';
import { contactOf, travellersOf } from '../orders/people.ts';
import { codeOf, orderOf } from '../orders/orders.ts';
import { registerProduct } from '../orders/products.ts';
import { paymentStatusOf } from '../orders/stages.ts';
import { seedHotelOrders } from './order-seeds.ts';
import { hotelSheetOf, putBackOnSale } from './product.ts';
import type { HotelProduct } from './product.ts';
import { hotelStatus } from './stays.ts';

registerProduct<HotelProduct | undefined>({
  bizType: 'Hotel',
  seeds: seedHotelOrders,
  codeOf: hotelStatus,
  sheetOf: hotelSheetOf,
  released: putBackOnSale,
  cancellable: ['UnPaid', 'InApproval'],
  hints: `Hotels: each of the first 20 in a busy city such as 成都 is a case of its own, from a very long name to no rooms
  left; in the 20th a rate named 特惠 costs more at its first check, and one named 尾房 is always gone`,
});

function detail(call: Call): HotelOrder {
  requireFields(call.query, 'orderId');
  const order = orderOf(call, call.query['orderId']);
  const guests = travellersOf(call.world, order);
  const stay = order.summary.hotel!;
  return {
    id: order.id,
    bigOrderNo: order.bigOrderNo,
    status: codeOf(order),
    paymentStatus: paymentStatusOf(order),
    payMode: order.payMode === 'Personally' ? 'Personally' : 'CorpCredit',
    paymentAmount: order.amount,
    checkInDate: stay.checkInDate,
    checkOutDate: stay.checkOutDate,
    days: stay.days,
    contactInfo: contactOf(guests),
    latestArrivalTime: '18:00',
    bookingTime: clockAt(order.placedAt),
    guests: guests.map(({ name, ...guest }) => ({ ...guest, guestName: name, payMode: order.payMode })),
  };
}

export const hotelOrdersArea: Area = { signedIn: { '/front/v1/hotel/getOrderDetail': detail } };
