import type { TrainOrder } from '../../src/app/train/order-records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt } from '../clock.ts';
import { contactOf, travellersOf } from '../orders/people.ts';
import { orderOf } from '../orders/orders.ts';
import { stationCode, trainCodeOf } from './stops.ts';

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
