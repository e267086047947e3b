import { Injectable } from '@angular/core';
import { ApiHttpClientWithLoading } from '@app/core/http/api-http-client';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type {
  FlightChangeApplyRequest,
  FlightChangeBalance,
  FlightChangeBalanceQuery,
  FlightReturnApplyRequest,
} from '../shared/order-records';

const base = '/front/v1/flight/';
const options = { client: ApiHttpClientWithLoading };

/** Requests about flight orders. A loading overlay covers the page while such a request runs. */
@Injectable({ providedIn: 'root' })
export class FlightPayOrderOperationHttpService {
  // Not used by the app, but offered by the gateway:
  readonly calculateChangeBalance = endpoint<FlightChangeBalance | null, FlightChangeBalanceQuery>(
    base + 'calculateChangeBalance',
    options,
  );
  readonly cancelApply = endpointWith(base + 'cancelApply?orderId=', '', options);
  readonly changeApply = endpoint<string, FlightChangeApplyRequest>(base + 'changeApply', options);
  readonly returnApply = endpoint<unknown, FlightReturnApplyRequest>(base + 'returnApply', options);
  readonly sendCheckSms = endpointWith(base + 'sendCheckSms?orderId=', '', options);
}
