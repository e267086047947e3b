import { Injectable } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { isExpiredLogin, isBusinessError, mayHaveSucceeded } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { onUserChange } from '@app/core/session/user-state';

/** What is to be done with an order. */
export interface OrderRequest<Order, Answer> {
  orderId: string;
  /** The order as the gateway knows it now: pages show what was true when they were opened. */
  loadOrder: () => Observable<Order>;
  isStillPossible: (order: Order) => boolean;
  /** Whether this is still what the user has said yes to. */
  isAgreed: (order: Order) => boolean;
  request: (order: Order) => Observable<Answer>;
}

/**
 * - "unsure": no answer came, so it may have been taken. Only the order can tell.
 *
 * Nothing was sent with the others:
 * - "running": an earlier request for this order hasn't ended.
 * - "unasked": the order couldn't be loaded.
 * - "overtaken": the order doesn't allow it any more.
 * - "changed": the user has to agree to what it means now.
 */
export type RequestResult<Order, Answer> =
  | { kind: 'answered'; answer: Answer }
  | { kind: 'changed'; order: Order }
  | { kind: 'unsure' | 'running' | 'unasked' | 'overtaken' };

/** Sends what the user wants done with an order (a refund, a change) once, also when the page has gone meanwhile. */
@Injectable({ providedIn: 'root' })
export class OrderRequestSender {
  private readonly logger = getLogger('OrderRequestSender');
  private running = new Set<string>();

  constructor() {
    onUserChange(() => (this.running = new Set()));
  }

  /** Fails only where nothing can have happened, as with a refusal. */
  async send<Order, Answer>(request: OrderRequest<Order, Answer>): Promise<RequestResult<Order, Answer>> {
    const { running } = this;
    const { orderId } = request;
    if (running.has(orderId)) return { kind: 'running' };
    running.add(orderId);
    try {
      const loaded = await this.load(request);
      if (!loaded) return { kind: 'unasked' };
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
      if (isBusinessError(error) || isExpiredLogin(error)) throw error;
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
