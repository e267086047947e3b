/*
 * Reads hotel orders through fields that are request functions, with one shared path prefix.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { HotelOrder } from './order-records';

const path = '/front/v1/hotel/';

@Injectable({ providedIn: 'root' })
export class HotelOrderQueryHttpService {
  readonly getDetail = endpointWith<HotelOrder>(path + 'getOrderDetail?orderId=');

  // Not used by the app, but offered by the gateway:
  readonly getHotelOrders = endpoint(path + 'getHotelOrders');
  /**
   * Has no answer type of its own, unlike `getDetail`, so callers can't rely on the fields of
   * `HotelOrder`.
   */
  readonly getDetailForOverrun = endpointWith(path + 'getOrderDetailForOverrun?orderId=');
}
