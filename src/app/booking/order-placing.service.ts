import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { AppError, isExpiredLogin, mayHaveHappened } from '@app/core/http/app-error';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import type { OrderPayEnding } from '@app/payment/order-payment';
import { paymentOutcome } from '@app/payment/outcome/outcome';
import { allPass } from './all-pass';
import { type Attempt, OrderAttempt } from './order-attempt';
import { OrderCentreService } from './order-centre.service';
import { OrderDoubts } from './order-doubts.service';
import type { OrderWish } from './order-wish';

/** From a new order to its payment, and on from there. */
export interface NewOrderWays {
  /** Ends without an answer when the order didn't load. */
  pay: (orderId: string, isHere: () => boolean) => Promise<OrderPayEnding | undefined>;
  /** Answers whether the next page has come. */
  leadOn: (orderId: string, ending: OrderPayEnding | undefined) => Promise<boolean>;
}

export interface OrderPlacement {
  /** Names the product's orders in addresses, as "hotel-detail" does. */
  segment: string;
  /** Stands over the page meanwhile. */
  message: string;
  /** Called when the order goes out, to send what the form shows then; yields the id of the new order. */
  send: (options: RequestOptions) => Observable<string>;
  /** Asked when the form is complete: only then it can tell for whom the order would be. */
  wish: () => OrderWish;
  paying: NewOrderWays;
  /** The gateway has said "no", or couldn't read the order: tells why, which nobody else does. */
  refuse: (refusal: AppError, isHere: boolean) => void;
}

const notPayable = '订单已提交，暂不能支付，请查看订单状态';

/** What whoever has left hears of the payment; nothing while the order still waits for it. */
function endingText(ending?: OrderPayEnding): string | undefined {
  switch (ending?.how) {
    case 'credit':
    case 'settled':
      return '订单已支付';
    case 'personal':
      return ending.success ? paymentOutcome(ending.status).message : undefined;
    case 'closed':
      return notPayable;
    case 'unsure':
      return '未收到支付结果，请在订单中查看';
    default:
      return undefined;
  }
}

/** Places an order once, and follows it to its payment. */
@Injectable() // provided by the route, with `OrderAttempt`
export class OrderPlacing {
  private readonly logger = getLogger('OrderPlacing');
  private readonly attempts = inject(OrderAttempt);
  private readonly doubts = inject(OrderDoubts);
  private readonly centre = inject(OrderCentreService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);

  /** Asks, and places the order after a "yes", unless an attempt is under way. */
  attempt(questions$: Observable<boolean>, placement: OrderPlacement, left$: Observable<unknown>): void {
    const all$ = allPass(
      () => questions$,
      () => this.doubts.settle(placement.wish(), placement.segment),
    );
    this.attempts.run(all$, left$, attempt => this.place(placement, attempt));
  }

  private async place(placement: OrderPlacement, { isHere, isToTell }: Attempt): Promise<void> {
    const { segment, message, send, paying, refuse } = placement;
    const wish = placement.wish();
    let orderId: string;
    try {
      await this.loading.show({ message });
      await this.doubts.keep(wish);
      if (!isHere()) return await this.doubts.end(wish);
      orderId = await firstValueFrom(send(withOwnWords('all', () => this.doubts.end(wish))));
    } catch (error) {
      this.logger.warn('placeOrder', error);
      if (isHere()) await this.loading.dismiss();
      if (!isToTell()) return;
      if (mayHaveHappened(error)) return this.doubts.tell();
      void this.doubts.end(wish);
      // An expired login leads to the sign-in and needs no words.
      if (error instanceof AppError && !isExpiredLogin(error)) refuse(error, isHere());
      return;
    }
    if (!isToTell()) return;
    this.attempts.leadTo(() => this.centre.openOrder(segment, orderId));
    if (isHere()) await this.loading.dismiss();
    const ending = isHere() ? await paying.pay(orderId, isHere) : undefined;
    const leadOn = () => paying.leadOn(orderId, ending);
    if (isHere() && (await this.loading.coverWay(leadOn, true))) {
      void this.doubts.end(wish);
      if (ending?.how === 'closed') void this.toast.showToast(notPayable);
    } else if (isToTell()) {
      await this.attempts.tellPlaced(await this.centre.addressOf(segment, orderId), endingText(ending));
    }
  }
}
