import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { IntFlightPlaceOrderRequest } from './booking-records';
import type { IntFlightChangeApplyRequest, IntFlightReturnApplyRequest } from './order-records';

const base = '/front/v1/intFlight/orderProcess/';

/** All that changes an order. */
@Injectable({ providedIn: 'root' })
export class IntFlightOrderProcessHttpService {
  /**
   * Answers the id of the new order. Code 1: the cabin is sold out; code 2: the price has expired. The answer may get
   * lost after the order was placed: use `OrderSubmitLock`.
   */
  readonly placeOrder = endpoint<string, IntFlightPlaceOrderRequest>(base + 'placeOrder');
  readonly orderPrebilling = endpointWith(base + 'orderPrebilling?orderId=');
  readonly cancelApply = endpointWith(base + 'cancelApply?orderId=');
  readonly returnApply = endpoint<unknown, IntFlightReturnApplyRequest>(base + 'returnApply');
  readonly changeApply = endpoint<unknown, IntFlightChangeApplyRequest>(base + 'changeApply');
  readonly prePay = endpoint(base + 'prePay');
}
