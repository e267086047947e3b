/*
 * Offers the requests that change an international hotel order, from placing it to asking for a
 * refund. Where a path ends in "orderId=", the caller passes just the id.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { OrderInvoice } from '@app/invoice/records';
import type { IntHotelPlaceOrderRequest, IntHotelRefundRequest } from './order-records';

const path = '/front/v1/intHotel/';

@Injectable({ providedIn: 'root' })
export class IntHotelOrderHttpService {
  /** Returns the id of the new order. */
  readonly placeOrder = endpoint<string, IntHotelPlaceOrderRequest>(path + 'placeOrder');
  readonly cancelOrder = endpointWith(path + 'cancelOrder?orderId=');
  readonly applyReturn = endpoint<unknown, IntHotelRefundRequest>(path + 'applyReturn');
  /**
   * The type lets a caller send only some invoice fields, but not leave out the order id.
   */
  readonly modifyInvoice = endpoint<unknown, Partial<OrderInvoice> & { orderId: string }>(
    path + 'modifyInvoice',
  );

  // Unused here: the app sends this request through `CreditPreBilling`.
  readonly preBill = endpointWith(path + 'preBill?orderId=');
}
