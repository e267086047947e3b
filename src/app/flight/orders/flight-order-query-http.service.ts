/*
 * Declares the gateway requests that read flight orders and data about them. Most are fields built
 * by the endpoint helpers, while the request for tasks is a method, because it puts two values
 * into its query string.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type {
  FlightOrderDetail,
  RefundModeInfo,
  UnusedFlightOrder,
  UnusedFlightOrderQuery,
} from '../shared/order-records';

const base = '/front/v1/flight/';

@Injectable({ providedIn: 'root' })
export class FlightOrderQueryHttpService {
  private readonly http = inject(ApiHttpClient);

  /**
   * The name of the id's parameter differs between these paths: `flightOrderId` here and for the
   * ticketing status, `orderId` for the refund mode and the PNRs. Keep each as it is when you copy
   * a line.
   */
  readonly getFlightOrderDetail = endpointWith<FlightOrderDetail>(
    base + 'getFlightOrderDetail?flightOrderId=',
  );
  readonly getRefundModeInfoForOrder = endpointWith<RefundModeInfo | null>(
    base + 'getRefundModeInfoForOrder?orderId=',
  );

  /** Finds an unused ticket that a passenger could change instead of buying a new one. */
  readonly getUnUsedFlightOrder = endpoint<UnusedFlightOrder | null, UnusedFlightOrderQuery>(
    base + 'getUnUsedFlightOrder',
  );

  // Not used by the app, but offered by the gateway:
  readonly getFlightOrders = endpoint(base + 'getFlightOrder');
  readonly getFlightOrderPnrs = endpointWith(base + 'getFlightOrderPnrs?orderId=');
  readonly getFlightOrderTicketingStatus = endpointWith(
    base + 'getFlightOrderTicketingStatus?flightOrderId=',
  );
  readonly getSplitFlightOrderDetails = endpointWith(base + 'getSplitFlightOrderDetails?splitOrderNo=');
  readonly getUnPaidFlightOrdersSize = endpoint(base + 'getUnPaidFlightOrdersSize');

  /**
   * Sends both values in the URL, although it is a POST, and passes no body. `URLSearchParams`
   * escapes them, so a character such as `&` in a value can't start another parameter.
   */
  getFlightTasksForOrder(orderId: string, taskType: string): Observable<unknown> {
    return this.http.post(`${base}getFlightTasksForOrder?${new URLSearchParams({ orderId, taskType })}`);
  }
}
