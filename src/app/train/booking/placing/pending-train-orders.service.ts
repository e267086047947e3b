import { Injectable } from '@angular/core';
import { onUserChange } from '@app/core/session/user-state';

export interface PendingTrainOrder {
  /** Id of the search result from which the train was chosen. */
  readonly queryId: string;
  /** The order request and the time of the search, as text. A request with the same text continues this order. */
  readonly content: string;
  /** Temporary id with which the app polls for the seats. */
  readonly tempOrderId: string;
}

/**
 * Train orders that hold seats or still wait for them. They are kept when the booking form closes: if the
 * user submits the same order again, the app continues it instead of placing a second one.
 */
@Injectable({ providedIn: 'root' })
export class PendingTrainOrders<Order extends PendingTrainOrder = PendingTrainOrder> {
  private orders = new Map<string, Order>();
  /**
   * Each search for trains has an id (`queryId`). The id is stored here if an order for one of the found
   * trains fails, or if the gateway refuses a check before the order or a request for the fee of a ticket
   * change: the search may have expired, or its numbers of free seats may be out of date. The train list and
   * the seat page then search again instead of showing the old result.
   */
  private outdatedQueries = new Set<string>();

  constructor() {
    onUserChange(() => {
      this.orders = new Map();
      this.outdatedQueries = new Set();
    });
  }

  of(content: string): Order | undefined {
    return this.orders.get(content);
  }

  keep(order: Order): void {
    this.orders.set(order.content, order);
  }

  /**
   * Called when an order has failed. If the user submits the same order again, the app then places a new one
   * instead of polling for the seats of the failed one.
   */
  forget({ content, queryId }: Pick<PendingTrainOrder, 'content' | 'queryId'>): void {
    this.orders.delete(content);
    this.markOutdated(queryId);
  }

  markOutdated(queryId: string): void {
    this.outdatedQueries.add(queryId);
  }

  /** True if the page that shows the result of this search must search again. */
  isOutdated(queryId: string): boolean {
    return this.outdatedQueries.has(queryId);
  }
}
