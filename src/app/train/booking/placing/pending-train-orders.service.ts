import { Injectable } from '@angular/core';
import { onUserChange } from '@app/core/session/user-state';

export interface PendingTrainOrder {
  /** Id of the search result from which the train was chosen. */
  readonly queryId: string;
  /** The order request as text, by which the same order is recognised. */
  readonly content: string;
  /** Id for polling the seats. */
  readonly tempOrderId: string;
}

/**
 * Orders that hold seats or still wait for them. They are kept when the booking form closes: if the user
 * submits the same order again, it continues instead of being placed twice.
 */
@Injectable({ providedIn: 'root' })
export class PendingTrainOrders<Order extends PendingTrainOrder = PendingTrainOrder> {
  private orders = new Map<string, Order>();
  /** Search results with a refused order. The train list and the seat page each run their own search. */
  private refusedQueries = new Set<string>();

  constructor() {
    onUserChange(() => {
      this.orders = new Map();
      this.refusedQueries = new Set();
    });
  }

  of(content: string): Order | undefined {
    return this.orders.get(content);
  }

  keep(order: Order): void {
    this.orders.set(order.content, order);
  }

  /** Called when an order has failed. */
  forget({ content, queryId }: Pick<PendingTrainOrder, 'content' | 'queryId'>): void {
    this.orders.delete(content);
    this.refuse(queryId);
  }

  refuse(queryId: string): void {
    this.refusedQueries.add(queryId);
  }

  /** True if an order from this search result was refused and no other one is pending: search again. */
  isRefused(queryId: string): boolean {
    const isOfQuery = (order: Order) => order.queryId === queryId;
    return this.refusedQueries.has(queryId) && ![...this.orders.values()].some(isOfQuery);
  }
}
