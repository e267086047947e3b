import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { AlternativeFlightList, PrepayValidateResult } from '../shared/order-records';

const base = '/front/v1/flight/';

@Injectable({ providedIn: 'root' })
export class FlightOrderPaymentHttpService {
  private readonly http = inject(ApiHttpClient);

  /** Starts a fare check; `queryPrepayValidateResult` returns its result. */
  readonly prepayValidate = endpointWith(base + 'prepayValidate?orderId=');
  readonly queryPrepayValidateResult = endpointWith<PrepayValidateResult>(
    base + 'queryPrepayValidateResult?orderId=',
  );

  /** Loads flights that could replace one whose fare is no longer available. */
  readonly searchAlternativeFlights = endpointWith<AlternativeFlightList | null>(
    base + 'searchAlternativeFlights?orderId=',
  );

  // Unused here: the app sends some of these requests through other services.
  readonly prePay = endpoint(base + 'prePay');

  orderPreBilling(orderId: string, payAmount: number): Observable<unknown> {
    return this.http.post(
      `${base}orderPrebilling?${new URLSearchParams({ orderId, payAmount: `${payAmount}` })}`,
    );
  }
}
