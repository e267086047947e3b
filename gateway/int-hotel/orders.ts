/*
 * Connects orders for hotels abroad to the shared order code and answers the requests about a
 * placed order. Loading the module registers the product, which supplies the seeds, the price of a
 * night and the rule for rising cancellation fees. The handlers load the order through
 * `intOrderOf` and leave payment, cancellation, refunds and invoices to shared functions. The
 * detail view is computed anew for each request from the order's units and product, so a changed
 * unit state shows at once.
 */
import type { IntHotelOrder, IntHotelOrderRoom } from '../../src/app/int-hotel/order-records.ts';
import { travelApprovalOf } from '../approvals.ts';
import type { Area, Call } from '../area.ts';
import { clockAt, timeOf } from '../clock.ts';
import { dayInfosOf, nightsOfRoom } from '../hotel/stay-orders.ts';
import { invoiceOf, modifyInvoice } from '../orders/invoices.ts';
import { hotelStatus, staySheetOf } from '../hotel/stays.ts';
import { cancel, codeOf, orderOf } from '../orders/orders.ts';
import { masked } from '../orders/people.ts';
import { preBill } from '../orders/validate-and-place-order.ts';
import { registerProduct } from '../orders/products.ts';
import { canBeCancelled, canBePaid, canUnitBeGivenBack, paymentStatusOf } from '../orders/stages.ts';
import type { ServerState } from '../server-state.ts';
import { seedIntHotelOrders } from './order-seeds.ts';
import type { IntHotelOrderRecord, IntHotelProduct, StoredRoom } from './product.ts';
import { keptOfRoom, returnIntNights } from './returns.ts';

registerProduct<IntHotelProduct>({
  bizType: 'IntHotel',
  seeds: seedIntHotelOrders,
  codeOf: hotelStatus,
  sheetOf: staySheetOf,
  // The price depends just on the date, because all rooms of an order cost the same. Each unit's
  // night must therefore have an entry in `prices`.
  priceOf: ({ product }, { night }) => product.prices.find(({ stayDate }) => stayDate === night)!.price,
  // Makes the next cancellation step apply now by moving its start to the current time. If steps
  // start on the 10th and 12th and today is the 11th, the second one starts today. Without a step
  // in the future nothing changes.
  raiseFees({ product: { hotel } }) {
    const { roomInfo } = hotel;
    const steps = roomInfo?.cancellationPolicies ?? [];
    // Takes the first match in list order, so the steps have to be sorted by date.
    const next = steps.findIndex(({ fromDate }) => timeOf(`${fromDate}:00`) > Date.now());
    if (!roomInfo || next < 0) return;
    // Cuts off the seconds, since the line above adds ":00" to each `fromDate`.
    const fromDate = clockAt(Date.now()).slice(0, 16);
    const cancellationPolicies = steps.map((step, place) => (place === next ? { ...step, fromDate } : step));
    // A new object replaces the old one, so the earlier `roomInfo` and its steps aren't altered.
    hotel.roomInfo = { ...roomInfo, cancellationPolicies, freeReturnInLimit: false };
  },
  payMinutes: 60,
  cancellable: ['UnPaid', 'InApproval'],
  hints: `Hotels abroad: the first 8 in 新加坡 and 东京 are cases of their own, from a very long name to no rooms left;
    in the 8th a room named 尾房 is always gone, and one named 特惠 costs more when it is first booked`,
});

const intOrderOf = (call: Call<object>, id: string | undefined): IntHotelOrderRecord =>
  orderOf<IntHotelProduct>(call, id, 'IntHotel');

/** The refund fees that the order shows: those of a refund request appear once the refund is settled. */
const settledFees = (order: IntHotelOrderRecord, { returnFees }: StoredRoom, index: number) =>
  returnFees.filter(({ returnDays = [] }) =>
    returnDays.every(({ begin }) =>
      nightsOfRoom(order, index).some(({ night, state }) => night === begin && state === 'Returned'),
    ),
  );

/**
 * `index` links the stored room to its nights: room 0 owns the units that start with "1-". The
 * stored order of the rooms must therefore never change.
 */
function roomOf(
  serverState: ServerState,
  order: IntHotelOrderRecord,
  room: StoredRoom,
  index: number,
): IntHotelOrderRoom {
  const nights = nightsOfRoom(order, index);
  return {
    subOrderId: room.subOrderId,
    guests: room.guests.map(guest => {
      // The masked number has to be spread after `...guest`, because the stored guest contains the
      // full one. Guests without a phone number get no such fields.
      const { mobile, mobileCiphertext } = masked(guest);
      const { approvalStatus } = travelApprovalOf(serverState, guest.approvalNo) ?? {};
      return { ...guest, approvalStatus, ...(guest.mobile && { mobile, mobileCiphertext }) };
    }),
    dayInfos: dayInfosOf(order, index, night =>
      order.product.prices.find(({ stayDate }) => stayDate === night)!.price.toFixed(2),
    ),
    feeInfo: { returnFees: settledFees(order, room, index) },
    hotelOrderOperation: { canBeReturned: nights.some(night => canUnitBeGivenBack(order, night)) },
  };
}

function detail(call: Call): IntHotelOrder {
  const order = intOrderOf(call, call.query['orderId']);
  const { product, amount } = order;
  const stay = order.summary.hotel!;
  const placedAt = clockAt(order.placedAt);
  const rooms = product.rooms.map((room, index) => roomOf(call.serverState, order, room, index));
  // Adds up the room fees of the settled refunds and subtracts what is kept. A night at 900 with a
  // handling fee of 100 and a service fee of 20 gives 780, which `totalReturnFee` shows as
  // "-780.00". Pending refunds are missing here because `roomOf` has already left them out.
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
  // `totalBookFee` stays 0 until the order is paid, while `paymentAmount` shows the full amount
  // from the start. The estimated handling fee is what the hotel would keep for one room at this
  // moment, times the number of rooms, so it can differ between two requests.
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
      totalBookFee: paymentStatusOf(order) === 'UnPaid' ? 0 : amount,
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

/**
 * Returns just the two phone fields, so that spreading them over the contact leaves the name and
 * email as they are.
 */
function phoneOf(person: { mobile?: string }) {
  const { mobile, mobileCiphertext } = masked(person);
  return { mobile, mobileCiphertext };
}

const base = '/front/v1/intHotel/';

export const intHotelOrdersArea: Area = {
  signedIn: {
    [`${base}getOrderDetail`]: detail,
    '/front/v1/manage/intHotel/getOrderDetail': detail,
    [`${base}preBill`]: call => preBill(call, intOrderOf(call, call.query['orderId']), '国际酒店'),
    // Loading the order first ties the request to an order of this product before `cancel` gets
    // its id. `void` drops the result, so the app receives no data.
    [`${base}cancelOrder`]: call => void cancel(call, intOrderOf(call, call.query['orderId']).id),
    [`${base}applyReturn`]: call =>
      returnIntNights(call, call.serverState, intOrderOf(call, call.body.orderId)),
    [`${base}modifyInvoice`]: call => modifyInvoice(call, intOrderOf(call, call.body.orderId)),
  },
};
