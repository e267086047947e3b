/*
 * Declares the request that loads a page of the user's orders, with an empty order list set as its
 * empty answer.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { OrderListQuery, OrderListResult } from './records';

/** The user's orders of all products. */
@Injectable({ providedIn: 'root' })
export class FrontUserOrderHttpService {
  readonly getOrders = endpoint<OrderListResult, OrderListQuery>(
    '/order-service/front/v1/userOrder/getOrders',
    { emptyAnswer: { orders: [] } },
  );
}
