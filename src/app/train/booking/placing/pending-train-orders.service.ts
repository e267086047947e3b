import { Injectable } from '@angular/core';
import { onUserChange } from '@app/core/session/user-state';

export interface PendingTrainOrder {
  /** The search that the train was chosen from. */
  readonly queryId: string;
  /** Tells one order from another. */
  readonly content: string;
  /** Asks for its seats. */
  readonly tempOrderId: string;
}

/**
 * The orders that have got seats, or may still get them. They outlive the fill order: whoever comes back and wants just
 * the same goes on with them.
 */
@Injectable({ providedIn: 'root' })
export class PendingTrainOrders<Order extends PendingTrainOrder = PendingTrainOrder> {
  private orders = new Map<string, Order>();
  /** Each page of the search has found its trains by one of its own. */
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

  /** It has come to nothing. */
  forget({ content, queryId }: Pick<PendingTrainOrder, 'content' | 'queryId'>): void {
    this.orders.delete(content);
    this.refuse(queryId);
  }

  refuse(queryId: string): void {
    this.refusedQueries.add(queryId);
  }

  /** What this search found could not be had, and would be refused again: its trains have to be searched anew. */
  isRefused(queryId: string): boolean {
    const isOfQuery = (order: Order) => order.queryId === queryId;
    return this.refusedQueries.has(queryId) && ![...this.orders.values()].some(isOfQuery);
  }
}
