import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient, QueryParams, RequestOptions } from '@app/core/http/api-http-client';
import type { OrderListQuery, OrderListResult } from './records';

/** The user's orders of all products. */
@Injectable({ providedIn: 'root' })
export class FrontUserOrderHttpService {
  private readonly http = inject(ApiHttpClient);

  getOrders(
    query: OrderListQuery,
    params?: QueryParams,
    options?: RequestOptions,
  ): Observable<OrderListResult> {
    return this.http.post('/order-service/front/v1/userOrder/getOrders', query, params, options);
  }
}
