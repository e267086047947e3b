import { Injectable } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { mayHaveSucceeded } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { onUserChange } from '@app/core/session/user-state';

/** A refund, a change or another request for an order. */
export interface OrderRequest<Order, Answer> {
  orderId: string;
  /** Loads the order again: the page may show an old state. */
  loadOrder: () => Observable<Order>;
  isStillPossible: (order: Order) => boolean;
  /** True if the loaded order still has the terms that the user confirmed. */
  isAgreed: (order: Order) => boolean;
  request: (order: Order) => Observable<Answer>;
}

/**
 * Result of a refund, change or other request.
 * - "answered": the gateway accepted the request.
 * - "unsure": no response came, but the gateway may have accepted the request. The order shows whether it
 *   did.
 *
 * In all other cases, nothing was sent:
 * - "running": an earlier request for this order hasn't ended.
 * - "notLoaded": the response with the order was lost.
 * - "overtaken": the order doesn't allow the request any more.
 * - "changed": the fees have changed, so the user has to confirm them again.
 */
export type RequestResult<Order, Answer> =
  | { kind: 'answered'; answer: Answer }
  | { kind: 'changed'; order: Order }
  | { kind: 'unsure' | 'running' | 'notLoaded' | 'overtaken' };

/** Sends refunds and changes, one at a time for each order. Leaving the page doesn't stop a request. */
@Injectable({ providedIn: 'root' })
export class OrderRequestSender {
  private readonly logger = getLogger('OrderRequestSender');
  private running = new Set<string>();

  constructor() {
    onUserChange(() => (this.running = new Set()));
  }

  /** Throws only if the gateway certainly hasn't accepted the request, as after a business error. */
  async send<Order, Answer>(request: OrderRequest<Order, Answer>): Promise<RequestResult<Order, Answer>> {
    const { running } = this;
    const { orderId } = request;
    if (running.has(orderId)) return { kind: 'running' };
    running.add(orderId);
    try {
      const loaded = await this.load(request);
      if (!loaded) return { kind: 'notLoaded' };
      const { order } = loaded;
      if (!request.isStillPossible(order)) return { kind: 'overtaken' };
      if (!request.isAgreed(order)) return { kind: 'changed', order };
      return await this.sendNow(request, order);
    } finally {
      running.delete(orderId);
    }
  }

  private async load<Order>({
    loadOrder,
  }: Pick<OrderRequest<Order, unknown>, 'loadOrder'>): Promise<{ order: Order } | undefined> {
    try {
      return { order: await firstValueFrom(loadOrder()) };
    } catch (error) {
      if (!mayHaveSucceeded(error)) throw error;
      this.logger.warn('loadOrder', error);
      return undefined;
    }
  }

  private async sendNow<Order, Answer>(
    { request }: OrderRequest<Order, Answer>,
    order: Order,
  ): Promise<RequestResult<Order, Answer>> {
    try {
      const answer = await firstValueFrom(request(order), { defaultValue: undefined as Answer });
      return { kind: 'answered', answer };
    } catch (error) {
      if (!mayHaveSucceeded(error)) throw error;
      this.logger.warn('send', error);
      return { kind: 'unsure' };
    }
  }
}
