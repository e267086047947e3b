import { Injectable } from '@angular/core';
import { map } from 'rxjs';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { IntHotelOrder } from './order-records';

const path = '/front/v1/intHotel/';

/** Adds missing lists: the gateway may send an order without rooms, and a room without guests or nights. */
function withRooms(order: IntHotelOrder): IntHotelOrder {
  if (!order) return order;
  const rooms = (order.rooms ?? []).map(({ guests = [], dayInfos = [], ...room }) => ({
    ...room,
    guests,
    dayInfos,
  }));
  return { ...order, rooms };
}

@Injectable({ providedIn: 'root' })
export class IntHotelOrderQueryHttpService {
  private readonly loadDetail = endpointWith<IntHotelOrder>(path + 'getOrderDetail?orderId=');
  readonly getDetail = (...call: Parameters<typeof this.loadDetail>) =>
    this.loadDetail(...call).pipe(map(withRooms));

  // Not used by the app, but offered by the gateway:
  readonly getHotelOrders = endpoint(path + 'getHotelOrders');
}
