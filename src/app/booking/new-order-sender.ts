import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { AppError, failureKindOf } from '@app/core/http/app-error';
import { type SkippedErrors, skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { takeUntilUserChange } from '@app/core/session/user-state';
import type { OrderFingerprint } from './order-fingerprint';
import type { SubmitContext } from './order-submit-lock';
import { UnconfirmedOrdersService } from './unconfirmed-orders.service';

export interface NewOrder {
  fingerprint: OrderFingerprint;
  /** Text of the overlay while the order is being sent. */
  message: string;
  /** Sends the order and emits its id. Must pass `options` on to the HTTP request. */
  send: (options: RequestOptions) => Observable<string>;
  /** Failures of the request that open no error popup, see `skipErrorPopup`. The default is "lost". */
  skippedErrors?: SkippedErrors;
}

/**
 * Result of sending an order.
 * - "placed": the gateway has created the order. The loading overlay is still open.
 * - "refused": the gateway has created no order.
 * - "unsure": no response came, but the gateway may have created the order.
 * - "left": the user left the form before the order was sent, or is no longer signed in; or the phone has no
 *   network, and an alert has said so. The caller must show nothing about the order.
 */
export type SendResult =
  { kind: 'placed'; orderId: string } | { kind: 'refused'; error: AppError } | { kind: 'unsure' | 'left' };

/**
 * Sends new orders and ticket changes of all products. While the result of an order is unknown, the order is
 * stored as unconfirmed, so that the same trip isn't booked twice.
 *
 * Call it in `OrderSubmitLock`, which allows one submission at a time.
 */
@Injectable({ providedIn: 'root' })
export class NewOrderSender {
  private readonly logger = getLogger('NewOrderSender');
  private readonly unconfirmedOrders = inject(UnconfirmedOrdersService);
  private readonly loading = inject(LoadingService);
  private readonly untilUserChange = takeUntilUserChange();

  /**
   * Throws only if code of the app could not be loaded. The order was not sent then, and the user has seen a
   * message.
   *
   * After "placed", the caller has to call `saveOrderId` of `UnconfirmedOrdersService`. Trains do so only once the
   * order holds its seats, and domestic flights once they are booked or being booked: without seats, the app must
   * still ask about earlier orders.
   */
  async send(
    { fingerprint, message, send, skippedErrors }: NewOrder,
    { isPageActive, isSameUser }: SubmitContext,
  ): Promise<SendResult> {
    const markFailed = () => this.unconfirmedOrders.markFailed(fingerprint);
    const overlay = await this.loading.showUnlessOpen({ message });
    await this.unconfirmedOrders.addUnconfirmed(fingerprint);
    if (!isPageActive()) {
      await markFailed();
      // The next page may have opened before the overlay has.
      await overlay.dismiss();
      return { kind: 'left' };
    }
    try {
      // If the user changes, the request is cancelled: it could otherwise still be sent with the session of
      // the next user.
      const orderId$ = send(skipErrorPopup(skippedErrors, markFailed)).pipe(this.untilUserChange());
      const orderId = await firstValueFrom(orderId$);
      return isSameUser() ? { kind: 'placed', orderId } : { kind: 'left' };
    } catch (error) {
      this.logger.warn('send', error);
      if (!isSameUser()) return { kind: 'left' };
      await (isPageActive() ? this.loading : overlay).dismiss();
      const failure = failureKindOf(error);
      if (failure === 'lost' || failure === 'fault') return { kind: 'unsure' };
      void markFailed();
      if (!(error instanceof AppError)) throw error;
      if (failure === 'refused') return { kind: 'refused', error };
      if (failure === 'unsent') void this.unconfirmedOrders.showUnsent();
      return { kind: 'left' };
    }
  }
}
