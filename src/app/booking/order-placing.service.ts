import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, firstValueFrom, map, of, switchMap } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { AppError, ErrorType, mayHaveHappened } from '@app/core/http/app-error';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { forgetWithUser } from '@app/core/session/user-state';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import type { OrderListItem, OrderListQuery } from '@app/mine/orders/records';
import type { OrderPayEnding } from '@app/payment/order-payment';
import { paymentOutcome } from '@app/payment/outcome/outcome';
import { allPass } from './all-pass';
import { type Attempt, OrderAttempt } from './order-attempt';
import { OrderCentreService } from './order-centre.service';

/** From a new order to its payment, and on from there. */
export interface NewOrderWays {
  /** Ends without an answer when the order didn't load. */
  pay: (orderId: string, isHere: () => boolean) => Promise<OrderPayEnding | undefined>;
  leadOn: (orderId: string, ending: OrderPayEnding | undefined) => Promise<unknown>;
}

export interface OrderPlacement {
  /** Names the product's orders in addresses, as "hotel-detail" does. */
  segment: string;
  /** Stands over the page meanwhile. */
  message: string;
  /** Called when the order goes out, to send what the form shows then; yields the id of the new order. */
  send: (options: RequestOptions) => Observable<string>;
  /** Whether a listed order is the one that the user wants: the same trip for the same people. */
  isWanted: (order: OrderListItem) => boolean;
  paying: NewOrderWays;
  /** The gateway has said "no", or couldn't read the order: tells why, which nobody else does. */
  refuse: (refusal: AppError, isHere: boolean) => void;
}

/** What whoever has left hears of the payment; nothing while the order still waits for it. */
function endingText(ending?: OrderPayEnding): string | undefined {
  switch (ending?.how) {
    case 'credit':
    case 'settled':
      return '订单已支付';
    case 'personal':
      return ending.success ? paymentOutcome(ending.status).message : undefined;
    case 'unsure':
      return '未收到支付结果，请在订单中查看';
    default:
      return undefined;
  }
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
  /** The user may have an order that no form has led on from. */
  private isInDoubt = false;

  constructor() {
    forgetWithUser(() => (this.isInDoubt = false));
  }

  /** Asks, and places the order after a "yes", unless an attempt is under way. */
  attempt(questions$: Observable<boolean>, placement: OrderPlacement, left$: Observable<unknown>): void {
    const all$ = allPass(
      () => questions$,
      // Only a form that is complete can tell for whom the order would be.
      () => this.isNotPlaced(placement),
    );
    this.attempts.run(all$, left$, attempt => this.place(placement, attempt));
  }

  private async place(placement: OrderPlacement, { isHere, isToTell }: Attempt): Promise<void> {
    const { segment, message, send, paying } = placement;
    let orderId: string;
    try {
      await this.loading.show({ message });
      if (!isHere()) return;
      // Known before the answer: whoever leaves and comes back meanwhile must not place it again.
      this.isInDoubt = true;
      orderId = await firstValueFrom(send(withOwnWords('all')));
    } catch (error) {
      this.logger.warn('placeOrder', error);
      if (isHere()) await this.loading.dismiss();
      if (isToTell()) await this.explain(error, placement, isHere());
      return;
    }
    if (!isToTell()) return;
    this.attempts.askFirst(() => defer(() => this.openOrder(segment, orderId)));
    if (isHere()) await this.loading.dismiss();
    const ending = isHere() ? await paying.pay(orderId, isHere) : undefined;
    if (isHere()) {
      this.isInDoubt = false;
      await paying.leadOn(orderId, ending);
    } else if (isToTell()) {
      await this.attempts.tellPlaced(await this.centre.addressOf(segment, orderId), endingText(ending));
    }
  }

  private async explain(error: unknown, { refuse }: OrderPlacement, isHere: boolean): Promise<void> {
    if (mayHaveHappened(error)) return this.tellUnsure();
    this.isInDoubt = false;
    // An expired login leads to the sign-in and needs no words.
    if (error instanceof AppError && error.errorType !== ErrorType.auth) refuse(error, isHere);
  }

  /** An order that exists is never placed again: the form leads to it. */
  private async openOrder(segment: string, orderId: string): Promise<false> {
    await this.centre.openOrder(segment, orderId);
    return false;
  }

  /** The user's unpaid orders can tell. */
  private isNotPlaced({ segment, isWanted }: OrderPlacement): Observable<boolean> {
    if (!this.isInDoubt) return of(true);
    const query: OrderListQuery = { pageSize: 50, queryCategory: 'UnPaid' };
    const orders$ = this.userOrders.getOrders(query, undefined, withOwnWords('all'));
    return this.loading.cover('正在查询订单...', orders$).pipe(
      map(({ orders = [] }) => orders.find(isWanted)),
      switchMap(placed => (placed ? this.openOrder(segment, placed.id) : of(true))),
      catchError((error: unknown) => {
        this.logger.warn('getOrders', error);
        return defer(() => this.tellUnsure()).pipe(map(() => false));
      }),
    );
  }

  private async tellUnsure(): Promise<void> {
    await this.attempts.tellUnsure(await firstValueFrom(this.centre.address$));
  }
}
