import type { IntHotelOrder, IntHotelOrderRoom } from '../../src/app/int-hotel/order-records.ts';
import type { OrderInvoice } from '../../src/app/invoice/records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt, timeOf } from '../clock.ts';
import { nightsOfRoom } from '../hotel/returns.ts';
import { hotelStatus, staySheetOf } from '../hotel/stays.ts';
import { cancel, codeOf, orderOf } from '../orders/orders.ts';
import { masked } from '../orders/people.ts';
import { preBill } from '../orders/place-booked.ts';
import { registerProduct } from '../orders/products.ts';
import {
  canBeCancelled,
  canBePaid,
  canUnitBeGivenBack,
  paymentStatusOf,
  unitCodeOf,
} from '../orders/stages.ts';
import { seedIntHotelOrders } from './order-seeds.ts';
import { invoiceFile } from './product.ts';
import type { IntHotelOrderRecord, IntHotelProduct, KeptRoom } from './product.ts';
import { keptOfRoom, returnIntNights } from './returns.ts';

registerProduct<IntHotelProduct>({
  bizType: 'IntHotel',
  seeds: seedIntHotelOrders,
  codeOf: hotelStatus,
  sheetOf: staySheetOf,
  payMinutes: 60,
  cancellable: ['UnPaid', 'InApproval'],
  hints: `International hotels: the first 8 in 新加坡 and 东京 are cases of their own, from a very long name to no rooms left;
  in the 8th a room named 尾房 is always gone, and one named 特惠 costs more when it is first booked`,
});

function intOrderOf(call: Call<object>, id: string | undefined): IntHotelOrderRecord {
  if (!id) throw new Refusal(98, '参数错误: orderId');
  const order = orderOf<IntHotelProduct>(call, id);
  if (order.bizType !== 'IntHotel') throw new Refusal(2201, '订单不存在');
  return order;
}

/** Fees are told once the return is settled. */
const settledFees = (order: IntHotelOrderRecord, { returnFees }: KeptRoom, index: number) =>
  returnFees.filter(({ returnDays = [] }) =>
    returnDays.every(({ begin }) =>
      nightsOfRoom(order, index).some(({ night, state }) => night === begin && state === 'Returned'),
    ),
  );

function roomOf(order: IntHotelOrderRecord, room: KeptRoom, index: number): IntHotelOrderRoom {
  const nights = nightsOfRoom(order, index);
  return {
    subOrderId: room.subOrderId,
    guests: room.guests.map(guest => {
      const { mobile, mobileCiphertext } = masked(guest);
      return { ...guest, ...(guest.mobile && { mobile, mobileCiphertext }) };
    }),
    dayInfos: nights.map(unit => ({
      id: unit.id,
      begin: unit.night!,
      end: clockAt(timeOf(`${unit.night} 00:00:00`) + 86_400_000).slice(0, 10),
      status: unitCodeOf(order, unit),
      roomFee: order.product.prices.find(({ stayDate }) => stayDate === unit.night)!.price.toFixed(2),
    })),
    feeInfo: { returnFees: settledFees(order, room, index) },
    hotelOrderOperation: { canBeReturned: nights.some(night => canUnitBeGivenBack(order, night)) },
  };
}

function invoiceOf(call: Call<object>, { stage, product }: IntHotelOrderRecord): OrderInvoice | undefined {
  const { invoice, invoiceDue = 0 } = product;
  if (!invoice) return undefined;
  const isIssued = stage === 'Issued' && invoiceDue <= Date.now();
  return {
    ...invoice,
    status: isIssued ? 'Issued' : 'WaitIssue',
    canModify: !isIssued,
    filePaths: isIssued ? [invoiceFile(call.origin)] : [],
  };
}

function detail(call: Call): IntHotelOrder {
  const order = intOrderOf(call, call.query['orderId']);
  const { product, amount } = order;
  const stay = order.summary.hotel!;
  const placedAt = clockAt(order.placedAt);
  const rooms = product.rooms.map((room, index) => roomOf(order, room, index));
  const returned = rooms
    .flatMap(({ feeInfo }) => feeInfo?.returnFees ?? [])
    .reduce(
      (sum, { returnDays = [], returnedHandingFee, returnedServiceFee }) =>
        returnDays.reduce((all, { roomFee }) => all + Number(roomFee), sum) -
        Number(returnedHandingFee) -
        Number(returnedServiceFee),
      0,
    );
  const { adultCount, childCount, childAgeDetails, nationality, specialNotes, orderSource } = product;
  const invoice = invoiceOf(call, order);
  return {
    id: order.id,
    bigOrderNo: order.bigOrderNo,
    status: codeOf(order),
    paymentStatus: paymentStatusOf(order),
    payMode: order.payMode,
    paymentAmount: amount,
    travelType: order.travelType,
    ...{ adultCount, childCount, childAgeDetails, nationality, specialNotes, orderSource },
    createTime: placedAt,
    bookingTime: placedAt,
    checkInDate: stay.checkInDate,
    checkOutDate: stay.checkOutDate,
    days: stay.days!,
    roomsCount: stay.roomsCount!,
    needInvoice: !!invoice,
    invoice,
    contactInfo: product.contactInfo && { ...product.contactInfo, ...phoneOf(product.contactInfo) },
    operation: {
      canBeCanceled: canBeCancelled(order),
      canBePaid: canBePaid(order),
      canBeReturned: order.units.some(unit => canUnitBeGivenBack(order, unit)),
    },
    fee: {
      totalBookFee: amount,
      bookServiceFee: product.serviceFee,
      purchaseAgentFee: 0,
      totalReturnFee: (-returned).toFixed(2),
    },
    hotel: {
      ...product.hotel,
      roomInfo: product.hotel.roomInfo && {
        ...product.hotel.roomInfo,
        estimateReturnHandingFee: (keptOfRoom(order, Date.now()) * rooms.length).toFixed(2),
      },
    },
    rooms,
  };
}

function phoneOf(person: { mobile?: string }) {
  const { mobile, mobileCiphertext } = masked(person);
  return { mobile, mobileCiphertext };
}

const invoiceTime = 20_000;

function modifyInvoice(call: Call<Partial<OrderInvoice>>): void {
  requireFields(call.body, 'orderId', 'title', 'titleType', 'email');
  const order = intOrderOf(call, call.body.orderId);
  if (order.payMode !== 'Personally') throw new Refusal(98, '公司月结订单由公司统一开票');
  const held = invoiceOf(call, order);
  if (held && !held.canModify) throw new Refusal(98, '发票已开具，不能修改');
  order.product.invoice = call.body as OrderInvoice;
  order.product.invoiceDue = Date.now() + invoiceTime;
}

const base = '/front/v1/intHotel/';

export const intHotelOrdersArea: Area = {
  signedIn: {
    [`${base}getOrderDetail`]: detail,
    '/front/v1/manage/intHotel/getOrderDetail': detail,
    [`${base}preBill`]: call => preBill(call, intOrderOf(call, call.query['orderId']), '国际酒店'),
    [`${base}cancelOrder`]: call => void cancel(call, intOrderOf(call, call.query['orderId']).id),
    [`${base}applyReturn`]: call => returnIntNights(call, call.world, intOrderOf(call, call.body.orderId)),
    [`${base}modifyInvoice`]: modifyInvoice,
  },
};
