/*
 * Offers the gateway's management requests on international hotel orders as ready-made functions:
 * one takes an order id at the end of its address, the others use a fixed path.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { IntHotelOrder } from './order-records';

const path = '/front/v1/manage/intHotel/';

@Injectable({ providedIn: 'root' })
export class IntHotelManageHttpService {
  // Not used by the app, but offered by the gateway:
  readonly getDetail = endpointWith<Partial<IntHotelOrder>>(path + 'getOrderDetail?orderId=');
  readonly getCorpHotelOrders = endpoint(path + 'getCorpHotelOrders');
  readonly exportCorpHotelOrders = endpoint(path + 'exportCorpHotelOrders');
}
