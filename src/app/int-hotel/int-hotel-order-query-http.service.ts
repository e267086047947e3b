import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { IntHotelOrder } from './order-records';

const path = '/front/v1/intHotel/';

@Injectable({ providedIn: 'root' })
export class IntHotelOrderQueryHttpService {
  readonly getDetail = endpointWith<IntHotelOrder>(path + 'getOrderDetail?orderId=');
  readonly getHotelOrders = endpoint(path + 'getHotelOrders');
}
