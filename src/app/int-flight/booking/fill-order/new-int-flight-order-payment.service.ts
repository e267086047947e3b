/*
 * Pays a new international flight order by extending the shared `NewOrderPayment`, and opens the
 * page that suits the outcome. The base class does the paying. This subclass gives it the order
 * type and the loader, adds a message for a failed payment, and maps the result's `kind` to a
 * page.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { NewOrderPayment } from '@app/booking/new-order-payment';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { isBusinessError } from '@app/core/http/app-error';
import type { OrderPayResult, PayableOrder } from '@app/payment/order-payment';
import { PaymentResultService } from '../operation-result/payment-result.service';
import { IntFlightOrderQueryHttpService } from '../../int-flight-order-query-http.service';
import { payableOf } from '../../orders/payable-order';

@Injectable() // provided by the page
export class NewIntFlightOrderPayment extends NewOrderPayment {
  private readonly http = inject(IntFlightOrderQueryHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly results = inject(PaymentResultService);
  private readonly alert = inject(AlertService);
  protected readonly bizType = 'IntFlight';

  /**
   * `known` runs before `payableOf`, so an empty answer fails with a clear error instead of being
   * converted. `options` are passed through unchanged to the request.
   */
  protected loadPayable(orderId: string, options: RequestOptions): Observable<PayableOrder> {
    return this.http
      .queryOrderDetail(orderId, undefined, undefined, options)
      .pipe(map(order => payableOf(known(order))));
  }

  override async payNewOrder(
    orderId: string,
    isPageActive: () => boolean,
  ): Promise<OrderPayResult | undefined> {
    // The result is returned unchanged whether or not a message was shown, and `openPaymentResult`
    // relies on its `kind`.
    const result = await super.payNewOrder(orderId, isPageActive);
    // Show why the payment was refused, because the order's detail page doesn't.
    if (result?.kind === 'failed' && isBusinessError(result.error) && isPageActive())
      await this.showMessage(result.error.message);
    return result;
  }

  /** Opens the result page of the payment, or the order's detail page if the order may be unpaid. */
  async openPaymentResult(orderId: string, result: OrderPayResult | undefined): Promise<boolean> {
    switch (result?.kind) {
      // `status` is passed on because `success` alone can't tell a confirmed payment from one
      // still being confirmed.
      case 'personal': {
        const { success, status, transactionId } = result;
        return this.results.show('pay-result', { orderId, success, status, transactionId });
      }
      // With `success: true` and no status, `payOutcome` shows the order as paid for either pay
      // mode.
      case 'credit':
      case 'settled':
        return this.results.show('pay-result', { orderId, success: true });
      default:
        return this.centre.openOrder('intflight-detail', orderId);
    }
  }

  /**
   * Awaiting this holds up `payNewOrder` until the alert reports that it was closed.
   */
  private showMessage(message: string): Promise<void> {
    return new Promise(closed => {
      void this.alert.showAlertWithSingleButton({ message: escapeHtml(message), okText: '返回', closed });
    });
  }
}

function known<T>(order: T | null): T {
  if (!order) throw new Error('the new order is unknown');
  return order;
}
