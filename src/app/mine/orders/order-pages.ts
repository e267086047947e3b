import { inject } from '@angular/core';
import { EMPTY, type Observable, expand, map, reduce, tap } from 'rxjs';
import { FrontUserOrderHttpService } from './front-user-order-http.service';
import type { OrderListItem, OrderListQuery } from './records';

const pageSize = 10;

interface OrderPage {
  orders: OrderListItem[];
  next?: unknown[];
}

/**
 * Loads the user's orders for a paged list, ten at a time. When the list is loaded again, it gets as many
 * orders as it had, so that the user doesn't lose the position. Must be created in an injection context.
 */
export class OrderPages {
  private readonly http = inject(FrontUserOrderHttpService);
  /**
   * How many orders the gateway has returned for the list. It returns the orders of all products, but the
   * page may hide some of them, such as flights abroad from users who can't book these.
   */
  private loaded = 0;

  /**
   * Called before the list shows other orders, or starts again from its top: the next `load` then fetches
   * only the first ten orders, not as many as the list had.
   */
  startAnew(): void {
    this.loaded = 0;
  }

  load(
    filter: Omit<OrderListQuery, 'pageSize' | 'searchAfter'>,
    searchAfter?: unknown[],
  ): Observable<OrderPage> {
    const before = searchAfter ? this.loaded : 0;
    const wanted = searchAfter ? pageSize : this.loaded;
    const loadPage = (after?: unknown[]): Observable<OrderPage> =>
      this.http.getOrders({ ...(after && { searchAfter: after }), pageSize, ...filter }).pipe(
        map(({ orders = [], hasNext }) => ({
          orders,
          next: hasNext ? orders.at(-1)?.sortValues : undefined,
        })),
      );
    return loadPage(searchAfter).pipe(
      expand(({ next }, index) => (next && (index + 1) * pageSize < wanted ? loadPage(next) : EMPTY)),
      reduce((all, { orders, next }) => ({ orders: [...all.orders, ...orders], next })),
      tap(({ orders }) => (this.loaded = before + orders.length)),
    );
  }
}
