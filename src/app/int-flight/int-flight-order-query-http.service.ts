import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { IntFlightOrderDetail } from './order-records';

const base = '/front/v1/intFlight/orderQuery/';

@Injectable({ providedIn: 'root' })
export class IntFlightOrderQueryHttpService {
  readonly queryOrderDetail = endpointWith<IntFlightOrderDetail | null>(base + 'queryOrderDetail?orderId=');
  /**
   * Service fee in yuan for one passenger and one flight, as a number or text. For a new booking,
   * `operateCategory` is "Booking".
   */
  readonly queryServiceFee = endpointWith<number | string>(base + 'queryServiceFee?operateCategory=');

  // Not used by the app, but offered by the gateway:
  readonly exportCorpOrders = endpoint(base + 'exportCorpOrders');
  readonly queryCorpOrders = endpoint(base + 'queryCorpOrders');
  readonly queryMyOrders = endpoint(base + 'queryMyOrders');
}
