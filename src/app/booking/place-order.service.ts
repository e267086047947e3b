import { Injectable, inject } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import type { AppError } from '@app/core/http/app-error';
import type { OrderPayResult } from '@app/payment/order-payment';
import { paymentOutcome, unknownPaymentText } from '@app/payment/outcome/outcome';
import { confirmAll } from './confirm-all';
import { type SubmitContext, OrderSubmitLock } from './order-submit-lock';
import type { NewOrderPayment } from './new-order-payment';
import { NewOrderSender } from './new-order-sender';
import { OrderCentreService } from './order-centre.service';
import { UnconfirmedOrdersService } from './unconfirmed-orders.service';
import type { OrderFingerprint } from './order-fingerprint';

export interface PlaceOrderOptions {
  /** The page name in the URL of an order's detail page: "hotel-detail" for hotels. */
  detailPath: string;
  /** Text of the overlay while the order is being sent. */
  message: string;
  /** Sends the order as the form holds it at that moment, and emits the id of the new order. */
  send: (options: RequestOptions) => Observable<string>;
  /**
   * Returns the trip and the travellers, by which the app recognises a second order for the same trip. Called
   * after the form's checks, when all travellers are known.
   */
  fingerprint: () => OrderFingerprint;
  /**
   * Checks the price and the seats, after the app has asked about an earlier order for the same trip: that order may
   * have taken the last seats.
   */
  checkPrice?: () => Observable<boolean>;
  payment: Pick<NewOrderPayment, 'payNewOrder' | 'openPaymentResult'>;
  /** Shows the business error with which the gateway refused the order. No global error popup shows it. */
  showRefusal: (refusal: AppError, isPageActive: boolean) => void;
}

/**
 * After a new order, an alert opens if the user has left the booking form or the next page didn't open. This
 * function returns its text. For an unpaid order it returns undefined, and the alert says that it is unpaid.
 */
function endingText(result?: OrderPayResult): string | undefined {
  switch (result?.kind) {
    case 'credit':
    case 'settled':
      return '订单已支付';
    case 'personal':
      return result.success ? paymentOutcome(result.status).message : undefined;
    case 'closed':
      return '订单已提交，暂不能支付，请查看订单状态';
    case 'unsure':
      return unknownPaymentText;
    default:
      return undefined;
  }
}

/** Sends an order once, then opens its payment and the page after it. */
@Injectable() // provided by the route, with `OrderSubmitLock`
export class PlaceOrderService {
  private readonly submitLock = inject(OrderSubmitLock);
  private readonly sender = inject(NewOrderSender);
  private readonly unconfirmedOrders = inject(UnconfirmedOrdersService);
  private readonly centre = inject(OrderCentreService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  /** Runs the checks and sends the order. Does nothing while another submission runs. */
  attempt(
    preOrderChecks$: Observable<boolean>,
    submission: PlaceOrderOptions,
    destroyed$: Observable<unknown>,
  ): void {
    const all$ = confirmAll(
      () => preOrderChecks$,
      () => this.unconfirmedOrders.preventDuplicate(submission.fingerprint(), submission.detailPath),
      () => submission.checkPrice?.() ?? of(true),
    );
    this.submitLock.run(all$, destroyed$, context => this.place(submission, context));
  }

  private async place(submission: PlaceOrderOptions, context: SubmitContext): Promise<void> {
    const { isPageActive, isSameUser } = context;
    const { detailPath, message, send, payment, showRefusal } = submission;
    const fingerprint = submission.fingerprint();
    const sent = await this.sender.send({ fingerprint, message, send, skippedErrors: 'all' }, context);
    if (sent.kind === 'refused') return showRefusal(sent.error, isPageActive());
    if (sent.kind === 'unsure') return this.unconfirmedOrders.showNoResponse();
    if (sent.kind !== 'placed') return;
    const { orderId } = sent;
    this.unconfirmedOrders.saveOrderId(orderId, fingerprint);
    // `payNewOrder` replaces the overlay of the order by its own.
    const result = isPageActive() ? await payment.payNewOrder(orderId, isPageActive) : undefined;
    this.unconfirmedOrders.savePayment(orderId, result);
    const openResult = () => payment.openPaymentResult(orderId, result);
    if (isPageActive() && (await this.loading.coverNavigation(openResult, true))) {
      // The order's page has opened. It doesn't say why the order is unpaid, or that it may be paid already.
      if (result?.kind === 'closed') void this.toast.showToast(endingText(result)!);
      if (result?.kind === 'unsure') void this.alert.showMessageAlert(endingText(result)!);
    } else if (isSameUser()) {
      await this.submitLock.showOrderPlaced(await this.centre.urlOf(detailPath, orderId), endingText(result));
    }
  }
}
