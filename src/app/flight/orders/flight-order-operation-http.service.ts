import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type {
  FlightChangeApplyRequest,
  FlightChangeBalance,
  FlightChangeBalanceQuery,
  FlightReturnApplyRequest,
} from '../shared/order-records';

const base = '/front/v1/flight/';

@Injectable({ providedIn: 'root' })
export class FlightOrderOperationHttpService {
  private readonly http = inject(ApiHttpClient);

  readonly cancelApply = endpointWith(base + 'cancelApply?orderId=');
  readonly returnApply = endpoint<unknown, FlightReturnApplyRequest>(base + 'returnApply');

  /**
   * Calculates what a ticket change costs. Returns null if the new cabin isn't sold to this type of
   * passenger.
   */
  readonly calculateChangeBalance = endpoint<FlightChangeBalance | null, FlightChangeBalanceQuery>(
    base + 'calculateChangeBalance',
  );

  /** Sends a change request. Returns the id of the new order. */
  readonly changeApply = endpoint<string, FlightChangeApplyRequest>(base + 'changeApply');

  // Not used by the app, but offered by the gateway:
  readonly breakAutoTicketing = endpointWith(base + 'breakAutoTicketing?orderId=');
  readonly changeApplyAndPriceConfirm = endpoint(base + 'changeApplyAndPriceConfirm');
  readonly sendCheckSms = endpoint(base + 'sendCheckSms');

  buildCheckSms(flightOrderId: string): Observable<unknown> {
    return this.http.get(base + 'buildCheckSms', { flightOrderId });
  }
}
