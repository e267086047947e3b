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

/**
 * Requests about flight orders, with a loading overlay while they run. The app doesn't use this service: it
 * sends these requests through `FlightOrderOperationHttpService`.
 */
@Injectable({ providedIn: 'root' })
export class FlightPayOrderOperationHttpService {
  readonly calculateChangeBalance = endpoint<FlightChangeBalance | null, FlightChangeBalanceQuery>(
    base + 'calculateChangeBalance',
    options,
  );
  readonly cancelApply = endpointWith(base + 'cancelApply?orderId=', '', options);
  readonly changeApply = endpoint<string, FlightChangeApplyRequest>(base + 'changeApply', options);
  readonly returnApply = endpoint<unknown, FlightReturnApplyRequest>(base + 'returnApply', options);
  readonly sendCheckSms = endpointWith(base + 'sendCheckSms?orderId=', '', options);
}
