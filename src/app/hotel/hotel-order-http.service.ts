import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { OrderInvoice } from '@app/invoice/records';
import type { HotelPlaceOrderRequest, HotelRefundRequest } from './order-records';

const path = '/front/v1/hotel/';

@Injectable({ providedIn: 'root' })
export class HotelOrderHttpService {
  /** Returns the id of the new order. */
  readonly placeOrder = endpoint<string, HotelPlaceOrderRequest>(path + 'placeOrder');
  readonly cancelOrder = endpointWith(path + 'cancelOrder?orderId=');
  readonly applyReturn = endpoint<unknown, HotelRefundRequest>(path + 'applyReturn');
  readonly modifyInvoice = endpoint<unknown, Partial<OrderInvoice> & { orderId: string }>(
    path + 'modifyInvoice',
  );

  // Unused here: the app sends some of these requests through other services.
  readonly preBill = endpointWith(path + 'preBill?orderId=');
  readonly prePay = endpoint(path + 'prePay');
}
