/*
 * Pays a new international flight order and then picks the page that follows. `pay` runs the
 * payment through `NewOrderPayment` and returns its result, and `openPaymentResult` needs that
 * same result, `undefined` included, to choose between the result page and the order's page. So
 * `pay` has to be awaited first.
 */
import { Injectable, inject } from '@angular/core';
import { map } from 'rxjs';
import { NewOrderPayment } from '@app/booking/new-order-payment';
import type { NewOrderPaymentSteps } from '@app/booking/place-order.service';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { isBusinessError } from '@app/core/http/app-error';
import type { OrderPayResult } from '@app/payment/order-payment';
import { PaymentResultService } from '../operation-result/payment-result.service';
import { IntFlightOrderQueryHttpService } from '../../int-flight-order-query-http.service';
import { payableOf } from '../../orders/payable-order';

/** Pays a new order and opens the page after it. */
@Injectable() // provided by the page
export class IntFlightPayingService implements NewOrderPaymentSteps {
  private readonly http = inject(IntFlightOrderQueryHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly results = inject(PaymentResultService);
  private readonly alert = inject(AlertService);
  private readonly payment = new NewOrderPayment(
    'IntFlight',
    (orderId, options) => this.http.queryOrderDetail(orderId, undefined, undefined, options).pipe(map(known)),
    payableOf,
  );

  /**
   * Returns only after the user has closed the alert, so the next page can't open over the
   * message. `isPageActive` is asked after the payment too, because the user may have left while
   * it ran.
   */
  async pay(orderId: string, isPageActive: () => boolean): Promise<OrderPayResult | undefined> {
    const result = await this.payment.pay(orderId, isPageActive);
    // The order's page, which opens next, doesn't show why a payment was refused.
    if (result?.kind === 'refused' && isBusinessError(result.error) && isPageActive())
      await this.tell(result.error.message);
    return result;
  }

  /** Opens the result page after a payment, and otherwise the order's own page. */
  async openPaymentResult(orderId: string, result: OrderPayResult | undefined): Promise<boolean> {
    switch (result?.kind) {
      case 'personal': {
        const { success, status, transactionId } = result;
        return this.results.show('pay-result', { orderId, success, status, transactionId });
      }
      case 'credit':
      case 'settled':
        return this.results.show('pay-result', { orderId, success: true });
      // A refused payment ends here, and so does an `undefined` result.
      default:
        return this.centre.openOrder('intflight-detail', orderId);
    }
  }

  /**
   * The promise resolves when the alert calls `closed`. Escaping makes markup characters in the
   * message show as plain text.
   */
  private tell(message: string): Promise<void> {
    return new Promise(closed => {
      void this.alert.showAlertWithSingleButton({ message: escapeHtml(message), okText: '返回', closed });
    });
  }
}

/**
 * Throws inside `map`, so a missing order becomes an error of the observable and never reaches
 * `payableOf`.
 */
function known<T>(order: T | null): T {
  if (!order) throw new Error('the new order is unknown');
  return order;
}
