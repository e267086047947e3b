import { Injectable } from '@angular/core';
import { userState } from '@app/core/session/user-state';

/** WeChat reports a payment to the gateway up to 15 seconds late. Until then, the paid order looks unpaid. */
const reportDelayMs = 30_000;

/**
 * The orders that the user has perhaps paid already: the last payment has succeeded or may have succeeded, or
 * a payment on the organisation's credit has failed in any way. Before another payment, each page must load
 * such an order again: the page may still show it as unpaid.
 *
 * This service also stores the last WeChat payment of each order, because WeChat reports some successful payments as
 * cancelled. Before another payment, the pay sheet must request the result of that one.
 */
@Injectable({ providedIn: 'root' })
export class PerhapsPaidOrders {
  /** For each order id, the time at which its last payment was reported as successful, or 0 if it wasn't. */
  private readonly paidAt = userState<ReadonlyMap<string, number>>(new Map());
  /** For each order id, the transaction id of its last WeChat payment. */
  private readonly wechatPayments = userState<ReadonlyMap<string, string | undefined>>(new Map());

  has(orderId: string): boolean {
    return this.paidAt.value.has(String(orderId));
  }

  /** True if a payment was reported as successful so recently that the gateway may not know of it yet. */
  isJustPaid(orderId: string): boolean {
    const age = Date.now() - (this.paidAt.value.get(String(orderId)) ?? 0);
    // The age is negative if the phone's clock was put back.
    return age >= 0 && age < reportDelayMs;
  }

  add(orderId: string, isReportedPaid = false): void {
    this.paidAt.next(new Map(this.paidAt.value).set(String(orderId), isReportedPaid ? Date.now() : 0));
    // The success of an earlier payment must not prevent a later one.
    this.saveWechatPayment(orderId, undefined);
  }

  saveWechatPayment(orderId: string, transactionId: string | undefined): void {
    this.wechatPayments.next(new Map(this.wechatPayments.value).set(String(orderId), transactionId));
  }

  wechatPaymentOf(orderId: string): string | undefined {
    return this.wechatPayments.value.get(String(orderId));
  }
}
