import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';
import type {
  OrderPaymentDeadline,
  OrderPaymentDeadlineQuery,
  UnpaidOrderCounts,
} from './user-order-records';

const base = '/front/v1/user-order/';

/** What other areas ask about the user's orders. */
@Injectable({ providedIn: 'root' })
export class OrderHttpService {
  private readonly http = inject(ApiHttpClient);

  getUnPaidOrderCount(
    body?: unknown,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<UnpaidOrderCounts> {
    return this.http.post(`${base}getUnPaidOrders`, body, params, options);
  }

  getOrderPaymentDeadline(
    body: OrderPaymentDeadlineQuery,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<OrderPaymentDeadline> {
    return this.http.post(`${base}getOrderPaymentDeadline`, body, params, options);
  }

  getUnPaidOrderCancelStrategy(
    bigOrderId: string,
    bizType: BizType,
    body?: unknown,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<unknown> {
    const order = `bigOrderId=${encodeURIComponent(bigOrderId)}&bizType=${bizType}`;
    return this.http.post(`${base}getUnPaidOrderCancelStrategy?${order}`, body, params, options);
  }

  getOrders(body: unknown, params?: QueryParams, options?: RequestOptions): Observable<unknown[]> {
    return this.http.post(`${base}getOrders`, body, params, options);
  }
}
