import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { IntFlightPlaceOrderRequest } from './booking-records';
import type { IntFlightChangeApplyRequest, IntFlightReturnApplyRequest } from './order-records';

const base = '/front/v1/intFlight/orderProcess/';

/** Requests that place, pay or change an order. */
@Injectable({ providedIn: 'root' })
export class IntFlightOrderProcessHttpService {
  /**
   * Returns the id of the new order. Error 1: the cabin is sold out; error 2: the price has expired. The
   * order may exist even if the response is lost: use `OrderSubmitLock`.
   */
  readonly placeOrder = endpoint<string, IntFlightPlaceOrderRequest>(base + 'placeOrder');
  readonly orderPrebilling = endpointWith(base + 'orderPrebilling?orderId=');
  readonly cancelApply = endpointWith(base + 'cancelApply?orderId=');
  readonly returnApply = endpoint<unknown, IntFlightReturnApplyRequest>(base + 'returnApply');
  readonly changeApply = endpoint<unknown, IntFlightChangeApplyRequest>(base + 'changeApply');
  readonly prePay = endpoint(base + 'prePay');
}
