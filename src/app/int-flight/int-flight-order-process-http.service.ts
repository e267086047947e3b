import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { IntFlightPlaceOrderRequest } from './booking-records';
import type { IntFlightChangeApplyRequest, IntFlightReturnApplyRequest } from './order-records';

const base = '/front/v1/intFlight/orderProcess/';

/** Requests that place, pay, cancel, refund or change an order for international flights. */
@Injectable({ providedIn: 'root' })
export class IntFlightOrderProcessHttpService {
  /**
   * Returns the id of the new order. Error 1 means that the seats are sold out, error 2 that the price has
   * expired. Call this only through `PlaceOrderService`: if the response is lost, it looks for the order
   * before it sends another one.
   */
  readonly placeOrder = endpoint<string, IntFlightPlaceOrderRequest>(base + 'placeOrder');
  readonly cancelApply = endpointWith(base + 'cancelApply?orderId=');
  readonly returnApply = endpoint<unknown, IntFlightReturnApplyRequest>(base + 'returnApply');
  readonly changeApply = endpoint<unknown, IntFlightChangeApplyRequest>(base + 'changeApply');

  // Unused here: the app sends some of these requests through other services.
  readonly orderPrebilling = endpointWith(base + 'orderPrebilling?orderId=');
  readonly prePay = endpoint(base + 'prePay');
}
