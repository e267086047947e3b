import { Injectable } from '@angular/core';
import { forgetWithUser } from '@app/core/session/user-state';

export interface PlacedTrainOrder {
  /** The search that the train was chosen from. */
  readonly queryId: string;
  /** Tells one order from another. */
  readonly content: string;
  /** Asks for its seats. Missing when no answer came: then nobody knows whether there is an order. */
  readonly tempOrderId?: string;
  /** Whoever placed it has seen it. */
  readonly isKnown?: boolean;
}

/**
 * The orders that may have got seats, or may still get them. They outlive the fill order, so that nobody books a train
 * twice by going back and forth; only another search begins anew.
 */
@Injectable({ providedIn: 'root' })
export class PlacedTrainOrders<Order extends PlacedTrainOrder = PlacedTrainOrder> {
  private orders = new Map<string, Order>();
  private refusedQuery?: string;

  constructor() {
    forgetWithUser(() => (this.orders = new Map()));
  }

  of(queryId: string): Order | undefined {
    return this.orders.get(queryId);
  }

  keep(order: Order): void {
    this.orders.set(order.queryId, order);
  }

  /** It has come to nothing. */
  forget({ queryId }: PlacedTrainOrder): void {
    this.orders.delete(queryId);
    this.refuse(queryId);
  }

  refuse(queryId: string): void {
    this.refusedQuery = queryId;
  }

  /** What this search found could not be had, and would be refused again: its trains have to be searched anew. */
  isRefused(queryId: string): boolean {
    return queryId === this.refusedQuery && !this.orders.has(queryId);
  }
}
