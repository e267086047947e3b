import type { AuthorizeSheet } from '../../src/app/approval/records.ts';
import type { TrainOrder } from '../../src/app/train/order-records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt } from '../clock.ts';
import { contactOf, travellersOf } from '../orders/people.ts';
import { orderOf } from '../orders/orders.ts';
import type { Order } from '../orders/orders.ts';
import { registerProduct } from '../orders/products.ts';
import { codedBy } from '../orders/stages.ts';
import { seedTrainOrders } from './order-seeds.ts';
import { stationCode, trainCodeOf } from './stops.ts';

function sheetOf({ summary: { train } }: Order): Partial<AuthorizeSheet> {
  const leg = train?.routes[0];
  return {
    travelDate: leg?.departureDate.slice(0, 10),
    orderDesc: `${leg?.departureCityName} - ${leg?.arrivalCityName} 火车票超标`,
    trainBo: { overrunWarningMsg: '可预订二等座，所选座席为一等座', overrunReasonText: '无其它座席' },
  };
}

registerProduct({
  bizType: 'Train',
  seeds: seedTrainOrders,
  codeOf: codedBy({
    Booking: 'Submitted',
    Occupying: 'Occupying',
    Verifying: 'Submitted',
    UnPaid: 'Occupied',
    InApproval: 'WaitTicket',
    Issuing: 'Ticketing',
    Issued: 'TicketSuccess',
    mixed: 'Multiple',
    // Orders fail only while their seats are looked for.
    Failed: 'OccupyFailed',
    Cancelled: 'Cancelled',
  }),
  sheetOf,
  isFreeChangeConfirmed: true,
});

function detail(call: Call): TrainOrder {
  requireFields(call.query, 'orderId');
  const order = orderOf(call, call.query['orderId']);
  const leg = order.summary.train?.routes[0];
  if (!leg) throw new Refusal(2201, '订单不存在');
  const passengers = travellersOf(call.world, order);
  return {
    bigOrderNo: order.bigOrderNo,
    paymentAmount: order.amount,
    ticketNo: `E${order.id}`,
    ticketGate: 'B12',
    bookingDateTime: clockAt(order.placedAt),
    contactInfo: contactOf(passengers),
    route: {
      trainCode: trainCodeOf(order),
      departureStationName: leg.departureStationName,
      departureStationCode: stationCode(leg.departureStationName),
      arrivalStationName: leg.arrivalStationName,
      arrivalStationCode: stationCode(leg.arrivalStationName),
      departureDateTime: leg.departureDate,
      arrivalDateTime: leg.arrivalDate,
    },
    passengers: passengers.map(({ name, ...passenger }) => ({ ...passenger, passengerName: name })),
  };
}

export const trainOrdersArea: Area = { signedIn: { '/front/v1/train/getTrainOrder': detail } };
