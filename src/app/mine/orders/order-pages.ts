import { inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { FrontUserOrderHttpService } from './front-user-order-http.service';
import type { OrderListItem, OrderListQuery } from './records';

type Filter = Omit<OrderListQuery, 'pageSize' | 'searchAfter'>;

interface OrderPage {
  orders: OrderListItem[];
  next?: unknown[];
}

/** Returns a function that loads the user's orders for a paged list, ten at a time. */
export function injectOrderPages(): (filter: Filter, searchAfter?: unknown[]) => Observable<OrderPage> {
  const http = inject(FrontUserOrderHttpService);
  return (filter, searchAfter) =>
    http.getOrders({ ...(searchAfter && { searchAfter }), pageSize: 10, ...filter }).pipe(
      map(({ orders = [], hasNext }) => ({
        orders,
        next: hasNext ? orders.at(-1)?.sortValues : undefined,
      })),
    );
}
