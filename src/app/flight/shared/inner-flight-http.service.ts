/*
 * Describes requests under `/front/v1/flight/` as typed fields, so callers choose a field and
 * don't write a path. Two helpers build these descriptions and give each the same client class.
 * `getFlightTasksForOrder` is different: it needs two query parameters, so it builds its own URL
 * and posts through the injected instance of that client.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClientWithLoading, type RequestExtras } from '@app/core/http/api-http-client';
import { type Endpoint, endpoint, endpointWith } from '@app/core/http/endpoint';
import type { FlightBookingRequest } from './booking-records';
import type { FlightSearchAnswer, FlightSearchParams } from './flight-records';
import type {
  FlightChangeApplyRequest,
  FlightChangeBalance,
  FlightChangeBalanceQuery,
  FlightOrderDetail,
  FlightReturnApplyRequest,
} from './order-records';

const client = ApiHttpClientWithLoading;
/**
 * Without type arguments the answer is `unknown`, so the caller has to narrow it before reading
 * any field.
 */
const call = <Answer = unknown, Body = unknown>(name: string): Endpoint<Answer, Body> =>
  endpoint(`/front/v1/flight/${name}`, { client });
/**
 * The name has to end with the query parameter's name, because the `=` is added here:
 * `cancelApply?orderId` becomes `/front/v1/flight/cancelApply?orderId=`.
 */
const callWith = <Answer = unknown>(name: string) =>
  endpointWith<Answer>(`/front/v1/flight/${name}=`, '', { client });

/**
 * All requests about domestic flights. The app's pages use smaller services, such as
 * `FlightSearchHttpService`.
 */
@Injectable({ providedIn: 'root' })
export class InnerFlightHttpService {
  private readonly http = inject(client);

  readonly searchFlights = call<FlightSearchAnswer, FlightSearchParams>('searchFlights');

  // Unused here: the app sends some of these requests through other services.
  readonly calculateChangeBalance = call<FlightChangeBalance | null, FlightChangeBalanceQuery>(
    'calculateChangeBalance',
  );
  readonly cancelApply = callWith('cancelApply?orderId');
  readonly changeApply = call<string, FlightChangeApplyRequest>('changeApply');
  readonly checkProtocolWhitelist = call('checkProtocolWhitelist');
  readonly getFlightAttentions = call('getFlightAttentions');
  /**
   * The path is singular although the field is plural, so the two can't be derived from each
   * other.
   */
  readonly getFlightOrders = call('getFlightOrder');
  readonly getFlightOrderDetail = callWith<FlightOrderDetail>('getFlightOrderDetail?flightOrderId');
  readonly getFlightOrderReasonWord = callWith('getFlightOrderReasonWord?reasonWordType');
  /**
   * The fee may arrive as text. Convert it before adding: `'5' + 1` gives `'51'`.
   */
  readonly getFlightServiceFee = call<number | string>('getFlightServiceFee');
  readonly getFlightTravelPolicy = call('getFlightTravelPolicy');
  readonly getOverrunInfo = call('getOverrunInfo');
  readonly getUnPaidFlightOrdersSize = call('getUnPaidFlightOrdersSize');
  readonly getUnUsedFlightOrder = call('getUnUsedFlightOrder');
  readonly getWrapperProducts = call('getWrapperProducts');
  readonly orderPreBilling = callWith('orderPrebilling?orderId');
  readonly placeOrder = call<string, FlightBookingRequest>('placeOrder');
  readonly prePay = call('prePay');
  readonly prepayValidate = callWith('prepayValidate?orderId');
  readonly pricingForChild = call('pricingForChild');
  readonly pricingForInfant = call('pricingForInfant');
  readonly queryPrepayValidateResult = callWith('queryPrepayValidateResult?orderId');
  readonly queryStopInfo = call('queryStopInfo');
  readonly returnApply = call<unknown, FlightReturnApplyRequest>('returnApply');
  readonly searchAlternativeFlights = callWith('searchAlternativeFlights?orderId');
  readonly searchBunkDetail = call('searchBunkDetail');
  readonly sendCheckSms = callWith('sendCheckSms?orderId');

  /**
   * Both parameters go into the URL, and `URLSearchParams` escapes them: the order id `A&1` is
   * sent as `orderId=A%261`. The body and the other extras are passed on in the order given, so an
   * extra without a body needs `undefined` in the first place.
   */
  getFlightTasksForOrder(
    orderId: string,
    taskType: string,
    ...extras: [body?: unknown, ...RequestExtras]
  ): Observable<unknown> {
    const query = new URLSearchParams({ orderId, taskType });
    return this.http.post(`/front/v1/flight/getFlightTasksForOrder?${query}`, ...extras);
  }
}
