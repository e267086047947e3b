/*
 * Declares the gateway requests for online check-in: one asks for the status of an order, another
 * sends the application.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { NetCheckInApplyRequest, NetCheckInStatusResult } from '../shared/order-records';

@Injectable({ providedIn: 'root' })
export class FlightOrderNetCheckInHttpService {
  /**
   * The result can be null. `allowedActionsOf` accepts that and then offers no check-in.
   */
  readonly getNetCheckInStatus = endpointWith<NetCheckInStatusResult | null>(
    '/front/v1/flight/getNetCheckInStatus?orderId=',
  );
  readonly netCheckInApply = endpoint<unknown, NetCheckInApplyRequest>('/front/v1/flight/netCheckInApply');

  // Not used by the app, but offered by the gateway:
  readonly getNetCheckInStatusList = endpoint('/front/v1/flight/getNetCheckInStatusList');
}
