/*
 * Offers the gateway's requests about a user's orders. Those with a fixed path are fields made by
 * `endpoint`; the cancel strategy is a method because its address contains two values of the
 * order.
 */
import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';
import { endpoint } from '@app/core/http/endpoint';
import type {
  OrderPaymentDeadline,
  OrderPaymentDeadlineQuery,
  UnpaidOrderCounts,
} from './user-order-records';

const base = '/front/v1/user-order/';

@Injectable({ providedIn: 'root' })
export class OrderHttpService {
  private readonly http = inject(ApiHttpClient);

  /**
   * The path says orders, but the answer is typed as counts, not as a list.
   */
  readonly getUnPaidOrderCount = endpoint<UnpaidOrderCounts>(`${base}getUnPaidOrders`);
  readonly getOrderPaymentDeadline = endpoint<OrderPaymentDeadline, OrderPaymentDeadlineQuery>(
    `${base}getOrderPaymentDeadline`,
  );

  // Not used by the app, but offered by the gateway:
  readonly getOrders = endpoint<unknown[]>(`${base}getOrders`);

  getUnPaidOrderCancelStrategy(
    bigOrderId: string,
    bizType: BizType,
    body?: unknown,
    ...extras: RequestExtras
  ): Observable<unknown> {
    // Both values travel in the address although the request is a POST. The id is encoded so that
    // its characters can't split the query: "A&1" becomes `bigOrderId=A%261`.
    const order = `bigOrderId=${encodeURIComponent(bigOrderId)}&bizType=${bizType}`;
    return this.http.post(`${base}getUnPaidOrderCancelStrategy?${order}`, body, ...extras);
  }
}
