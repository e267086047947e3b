import { inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { FrontUserOrderHttpService } from './front-user-order-http.service';
import type { OrderListItem, OrderListQuery } from './records';

const usualSize = 10;

/**
 * The user's orders for a paged list. One that is loaded anew comes as long as it was, so that nobody loses the place.
 * Needs `inject`.
 */
export class OrderPages {
  private readonly http = inject(FrontUserOrderHttpService);
  /** How many orders have come, also of products that the list leaves out. */
  private loaded = 0;

  /** The next list is another one, or is wanted from its top. */
  startAnew(): void {
    this.loaded = 0;
  }

  load(
    filter: Omit<OrderListQuery, 'pageSize' | 'searchAfter'>,
    searchAfter?: unknown[],
  ): Observable<{ orders: OrderListItem[]; next?: unknown[] }> {
    const before = searchAfter ? this.loaded : 0;
    const pageSize = searchAfter ? usualSize : Math.max(usualSize, this.loaded);
    return this.http.getOrders({ ...(searchAfter && { searchAfter }), pageSize, ...filter }).pipe(
      map(({ orders = [], hasNext }) => {
        this.loaded = before + orders.length;
        return { orders, next: hasNext ? orders.at(-1)?.sortValues : undefined };
      }),
    );
  }
}
