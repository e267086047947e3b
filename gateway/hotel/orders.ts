/*
 * Answers the app's calls about existing hotel orders and registers hotels with the shared order
 * code. Each handler fetches its order through hotelOrderOf. The largest answer comes from detail,
 * which takes the order-wide data itself and has guestOf build one guest for each room. A room is
 * tied to its units by its index in `product.rooms`, so that list must keep its order. Statuses
 * and permitted actions are worked out anew for each call, not stored in the product.
 */
import type {
  HotelOrder,
  HotelOrderAuditInfo,
  HotelOrderGuest,
  HotelOverrun,
} from '../../src/app/hotel/order-records.ts';
import { travelApprovalOf } from '../approvals.ts';
import type { Area, Call } from '../area.ts';
import { clockAt } from '../clock.ts';
import { chineseNameOf } from '../documents.ts';
import { masked } from '../orders/people.ts';
import { amountOf, cancel, codeOf, orderOf } from '../orders/orders.ts';
import { preBill } from '../orders/validate-and-place-order.ts';
import { registerProduct } from '../orders/products.ts';
import {
  canBeCancelled,
  canBePaid,
  canUnitBeGivenBack,
  isGivenUp,
  paymentStatusOf,
} from '../orders/stages.ts';
import { employees } from '../session.ts';
import type { ServerState } from '../server-state.ts';
import { seedHotelOrders } from './order-seeds.ts';
import { hotelSheetOf, putBackOnSale } from './product.ts';
import type { HotelOrderRecord, HotelProduct, StoredRoom } from './product.ts';
import { returnNights } from './returns.ts';
import { invoiceOf, modifyInvoice } from '../orders/invoices.ts';
import { dayInfosOf, nightsOfRoom } from './stay-orders.ts';
import { hotelStatus } from './stays.ts';

// Registration happens when this module is loaded. The callbacks use `totalOf`, a constant
// declared further down, so they can run only after loading has finished.
registerProduct<HotelProduct>({
  bizType: 'Hotel',
  seeds: seedHotelOrders,
  codeOf: hotelStatus,
  sheetOf: hotelSheetOf,
  // The price of a unit depends on its night alone, as the rooms of an order share one list of day
  // prices. A unit whose night isn't in `dayPrices` would throw here.
  priceOf: ({ product }, { night }) =>
    Number(product.dayPrices.find(({ date }) => date === night)!.salesAmount),
  // `totalOf` gives a refund as a negative amount, and the minus makes it positive: a room fee of
  // -396 with charges of 10 and 30 gives -356, so 356 is refunded. Rooms without refund requests
  // add nothing. Unlike guestOf, this doesn't leave out requests that are still being settled.
  refundOf: ({ product: { rooms } }) =>
    -rooms.reduce((sum, { feeInfo }) => sum + totalOf(feeInfo.returnFees ?? []), 0),
  released: putBackOnSale,
  cancellable: ['UnPaid', 'InApproval'],
  hints: `Hotels: each of the first 20 in a busy city such as 成都 is a case of its own, from a very long name to no rooms
    left; in the 20th a rate named 特惠 costs more at its first check, and one named 尾房 is always gone`,
});

const hotelOrderOf = (call: Call<object>, id: string | undefined): HotelOrderRecord =>
  orderOf<HotelProduct>(call, id, 'Hotel');

/**
 * An auditor who isn't among the employees appears under the general word for an approver, so a
 * sheet with an unknown id still gives a readable text.
 */
const auditorName = (serverState: ServerState, id: string): string => {
  const auditor = employees(serverState).get(id);
  return auditor ? chineseNameOf(auditor) : '审批人';
};

/**
 * The policy violation of a room with its authorisation. An order has one authorisation for all its rooms
 * above the price limit.
 */
function overrunOf(
  serverState: ServerState,
  { sheets }: HotelOrderRecord,
  overrun: HotelOverrun,
): HotelOverrun {
  // The fields from the sheets come after the stored ones, so the present state of the
  // authorisation wins. The first sheet decides the overall status, and an order without sheets
  // has "None".
  return {
    ...overrun,
    authorizeStatus: sheets[0]?.status ?? 'None',
    authorizeHis: sheets.map(({ auditorId, status }) => ({
      status,
      toAuditEmployees: [{ name: auditorName(serverState, auditorId) }],
    })),
  };
}

/** `roomFee` is negative, and the other fees are positive. The sum is the refund as a negative amount. */
const totalOf = (fees: NonNullable<StoredRoom['feeInfo']['returnFees']>): number =>
  fees.reduce(
    (sum, fee) =>
      fee.returnDays.reduce((all, { roomFee }) => all + Number(roomFee), sum) +
      Number(fee.returnedServiceFee) +
      Number(fee.returnedHandingFee) +
      Number(fee.returnedTrusteeFee),
    0,
  );

/**
 * Builds the app's view of one room. `index` must be the room's place in `product.rooms`, since
 * both the nights and the day infos are looked up by it.
 */
function guestOf(
  serverState: ServerState,
  order: HotelOrderRecord,
  room: StoredRoom,
  index: number,
): HotelOrderGuest {
  const approval = travelApprovalOf(serverState, room.approvalInfo?.approvalNo);
  const nights = nightsOfRoom(order, index);
  // Compares within this room's nights only: the same date may be returned in one room and still
  // booked in another.
  const isReturned = (date: string) =>
    nights.some(({ night, state }) => night === date && state === 'Returned');
  // The order shows the fees of a refund request only once the refund is settled.
  const returnFees = room.feeInfo.returnFees?.filter(fee =>
    fee.returnDays.every(({ begin }) => isReturned(begin)),
  );
  // Stays undefined for a room without refund requests, and is 0 while its requests are still
  // being settled.
  const totalReturnFee = returnFees && totalOf(returnFees);
  // The room's own data is spread first, with personal details masked, and the computed fields
  // then replace what they share a name with. In `feeInfo` this matters most: the filtered
  // `returnFees` must come after the stored list, or unsettled fees would show. A room can be
  // returned as long as at least one of its nights can be.
  return {
    ...masked(room),
    approvalInfo: approval && { id: approval.approvalNo, ...approval },
    overrun: room.overrun && overrunOf(serverState, order, room.overrun),
    hotelOrderOperation: {
      canBeCanceled: canBeCancelled(order),
      canBePaid: canBePaid(order),
      canBeReturned: nights.some(night => canUnitBeGivenBack(order, night)),
    },
    dayInfos: dayInfosOf(order, index, night =>
      String(order.product.dayPrices.find(({ date }) => date === night)!.salesAmount),
    ),
    feeInfo: { ...room.feeInfo, totalReturnFee, returnFees },
  };
}

/**
 * `amountOf(order)` follows the state of the order, while `order.amount` is what was booked. After
 * a full refund, `paymentAmount` is therefore the refunded sum, and `totalBookFee` is unchanged.
 */
function detail(call: Call): HotelOrder {
  const order = hotelOrderOf(call, call.query['orderId']);
  const { product, amount } = order;
  const { contactInfo, latestArrivalTime, specialNotes, customizeFieldName, customizeData } = product;
  const stay = order.summary.hotel!;
  // Any other way of paying is reported to the app as company credit.
  const isPersonal = order.payMode === 'Personally';
  // Fetched once, because an existing invoice also rules out applying for one below.
  const invoice = invoiceOf(call, order);
  const placedAt = clockAt(order.placedAt);
  return {
    id: order.id,
    bigOrderNo: order.bigOrderNo,
    status: codeOf(order),
    paymentStatus: paymentStatusOf(order),
    payMode: isPersonal ? 'Personally' : 'CorpCredit',
    paymentAmount: amountOf(order),
    fee: {
      paymentAmount: amountOf(order),
      totalBookFee: amount,
      bookRoomFee: product.rooms.reduce((sum, { feeInfo }) => sum + Number(feeInfo.bookRoomFee), 0),
    },
    orderSource: product.orderSource,
    createTime: placedAt,
    bookingTime: placedAt,
    travelType: order.travelType,
    checkInDate: stay.checkInDate,
    checkOutDate: stay.checkOutDate,
    days: stay.days!,
    latestArrivalTime,
    specialNotes,
    customizeFieldName,
    customizeData,
    contactInfo: contactInfo && masked(contactInfo),
    hotel: product.hotel,
    invoice,
    hotelOrderOperation: {
      canApplyInvoice: isPersonal && !invoice && !isGivenUp(order),
    },
    guests: product.rooms.map((room, index) => guestOf(call.serverState, order, room, index)),
  };
}

function getAuditInfo(call: Call): HotelOrderAuditInfo {
  const { sheets } = hotelOrderOf(call, call.query['orderId']);
  // Sheets already decided give no tip, so the list is empty for an order that waits for nobody.
  const waiting = sheets.filter(({ status }) => status === 'WaitAuthorize');
  return {
    auditTips: waiting.map(({ auditorId }) => `超标授权：待${auditorName(call.serverState, auditorId)}授权`),
  };
}

const base = '/front/v1/hotel/';

export const hotelOrdersArea: Area = {
  signedIn: {
    [`${base}getOrderDetail`]: detail,
    [`${base}preBill`]: call => preBill(call, hotelOrderOf(call, call.query['orderId']), '国内酒店'),
    // `cancel` takes an id, so the order is first looked up as a hotel order. `void` drops the
    // result, and the app gets no data back.
    [`${base}cancelOrder`]: call => void cancel(call, hotelOrderOf(call, call.query['orderId']).id),
    // This call and modifyInvoice send the order id in the body; the others have it in the query.
    [`${base}applyReturn`]: call => returnNights(call, hotelOrderOf(call, call.body.orderId)),
    [`${base}modifyInvoice`]: call => modifyInvoice(call, hotelOrderOf(call, call.body.orderId)),
    [`${base}getAuditInfo`]: getAuditInfo,
  },
};
