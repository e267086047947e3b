import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom, from, switchMap } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { AppError, ErrorType, mayHaveHappened } from '@app/core/http/app-error';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import type { OrderListItem } from '@app/mine/orders/records';
import { allPass } from './all-pass';
import { OrderAttempt } from './order-attempt';
import { OrderCentreService } from './order-centre.service';

export interface OrderPlacement {
  /** Names the product's orders in addresses, as "hotel-detail" does. */
  segment: string;
  /** Stands over the page meanwhile. */
  message: string;
  /** Called when the order goes out, to send what the form shows then; yields the id of the new order. */
  send: (options: RequestOptions) => Observable<string>;
  /** Whether a listed order is the one that the user wants: the same trip for the same people. */
  isWanted: (order: OrderListItem) => boolean;
  /** Leads on from the new order. */
  pay: (orderId: string, isHere: () => boolean) => Promise<void>;
  /** The gateway has said "no", or couldn't read the order: tells why, which nobody else does. */
  refuse: (refusal: AppError, isHere: boolean) => void;
}

/**
 * Places an order once. It lives longer than a visit of the form: whoever comes back after a lost answer must not book
 * the same trip again.
 */
@Injectable() // provided by the route, with `OrderAttempt`
export class OrderPlacing {
  private readonly logger = getLogger('OrderPlacing');
  private readonly attempts = inject(OrderAttempt);
  private readonly userOrders = inject(FrontUserOrderHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly loading = inject(LoadingService);
  /** An order of which nobody here has heard whether it exists. */
  private unheard?: Promise<unknown>;

  /** Asks, and places the order after a "yes", unless an attempt is under way. */
  attempt(questions$: Observable<boolean>, placement: OrderPlacement, left$: Observable<unknown>): void {
    const all$ = allPass(
      () => questions$,
      // Only a form that is complete can tell for whom the order would be.
      () => defer(() => this.isNotPlaced(placement)),
    );
    this.attempts.run(all$, left$, isHere => this.place(placement, isHere));
  }

  private async place(placement: OrderPlacement, isHere: () => boolean): Promise<void> {
    const { segment, message, send, pay } = placement;
    let orderId: string;
    try {
      await this.loading.show({ message });
      // Known before the answer: whoever leaves and comes back meanwhile must not place it again.
      const answer = (this.unheard = firstValueFrom(send(withOwnWords('all'))));
      orderId = await answer;
    } catch (error) {
      this.logger.warn('placeOrder', error);
      if (isHere()) await this.loading.dismiss();
      return this.explain(error, placement, isHere());
    }
    this.attempts.askFirst(() => defer(() => this.openOrder(segment, orderId)));
    if (isHere()) {
      this.unheard = undefined;
      await this.loading.dismiss();
    }
    if (isHere()) await pay(orderId, isHere);
    else await this.attempts.tellPlaced(await this.centre.addressOf(segment, orderId));
  }

  private async explain(error: unknown, { refuse }: OrderPlacement, isHere: boolean): Promise<void> {
    if (mayHaveHappened(error)) return this.tellUnsure();
    this.unheard = undefined;
    // An expired login leads to the sign-in and needs no words.
    if (error instanceof AppError && error.errorType !== ErrorType.auth) refuse(error, isHere);
  }

  /** An order that exists is never placed again: the form leads to it. */
  private async openOrder(segment: string, orderId: string): Promise<false> {
    await this.centre.openOrder(segment, orderId);
    return false;
  }

  /** Once the request has ended, with or without an answer, the user's unpaid orders can tell. */
  private async isNotPlaced({ segment, isWanted }: OrderPlacement): Promise<boolean> {
    if (!this.unheard) return true;
    const orders$ = from(this.unheard.catch(() => undefined)).pipe(
      switchMap(() => this.userOrders.getOrders({ pageSize: 50, queryCategory: 'UnPaid' })),
    );
    try {
      const found = await firstValueFrom(this.loading.cover('正在查询订单...', orders$));
      const placed = found.orders.find(isWanted);
      return placed ? await this.openOrder(segment, placed.id) : true;
    } catch (error) {
      this.logger.warn('getOrders', error);
      await this.tellUnsure();
      return false;
    }
  }

  private async tellUnsure(): Promise<void> {
    await this.attempts.tellUnsure(await firstValueFrom(this.centre.address$));
  }
}
