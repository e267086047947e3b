import { Injectable } from '@angular/core';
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
  readonly getFlightOrderDetail = endpointWith<FlightOrderDetail>(
    base + 'getFlightOrderDetail?flightOrderId=',
  );
  readonly getRefundModeInfoForOrder = endpointWith<RefundModeInfo | null>(
    base + 'getRefundModeInfoForOrder?orderId=',
  );

  /** A ticket that one of the travellers still holds for the same trip. */
  readonly getUnUsedFlightOrder = endpoint<UnusedFlightOrder | null, UnusedFlightOrderQuery>(
    base + 'getUnUsedFlightOrder',
  );
}
