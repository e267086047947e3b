import { Injectable, inject } from '@angular/core';
import { lastPaymentKey } from '@app/core/constants/storage-keys';
import { KeyValueStore } from '@app/core/session/key-value-store';

/** WeChat reports a payment to the gateway up to 15 seconds late. Until then, the paid order looks unpaid. */
const reportDelayMs = 30_000;

interface LastPayment {
  /** The time at which the last payment was reported as successful, or 0 if it wasn't, but may have succeeded. */
  readonly paidAt?: number;
  /** The transaction id of the last payment, if WeChat has reported it as cancelled or its result is unknown. */
  readonly transactionId?: string;
}
type PaymentsById = Readonly<Record<string, LastPayment>>;

/**
 * The orders that the user has perhaps paid already: the last payment has succeeded or may have succeeded, or
 * a payment on the organisation's credit has failed in any way. Before another payment, each page must load
 * such an order again: the page may still show it as unpaid.
 *
 * This service also stores the transaction id of each order's last payment, if WeChat has reported it as cancelled or
 * its result is unknown: it may have succeeded. Before another payment, the pay sheet must request the result of that
 * one.
 */
@Injectable({ providedIn: 'root' })
export class PerhapsPaidOrders {
  private readonly store = inject(KeyValueStore);
  /**
   * Stays when another user signs in: WeChat's menu and login links also sign in the same user anew. Payments are
   * found by the id of their order, so other orders aren't affected.
   */
  private payments: PaymentsById = {};

  constructor() {
    // The user may reload the app right after a payment, or the phone may close it while WeChat is open.
    void this.store.get<PaymentsById>(lastPaymentKey).then(stored => {
      this.payments = { ...stored, ...this.payments };
    });
  }

  has(orderId: string): boolean {
    return this.payments[orderId]?.paidAt !== undefined;
  }

  /** True if a payment was reported as successful so recently that the gateway may not know of it yet. */
  isJustPaid(orderId: string): boolean {
    const age = Date.now() - (this.payments[orderId]?.paidAt ?? 0);
    // The age is negative if the phone's clock was put back.
    return age >= 0 && age < reportDelayMs;
  }

  add(orderId: string, isReportedPaid = false): void {
    // Without `transactionId`: the success of an earlier payment must not prevent a later one.
    this.save(orderId, { paidAt: isReportedPaid ? Date.now() : 0 });
  }

  saveTransactionId(orderId: string, transactionId?: string): void {
    this.save(orderId, { ...this.payments[orderId], transactionId });
  }

  transactionIdOf(orderId: string): string | undefined {
    return this.payments[orderId]?.transactionId;
  }

  private save(orderId: string, payment: LastPayment): void {
    this.payments = { ...this.payments, [orderId]: payment };
    void this.store.set(lastPaymentKey, { [orderId]: payment });
  }
}
