import { PayMode, PaymentStatus, type PaymentResultStatus } from '@app/core/constants';
import type { PayModalResult } from './sheet-records';

/** How a pay sheet ended, as its callers need to know it. */
export type PayEnding =
  /** Closed without a result: the order waits unpaid. */
  | { how: 'left' }
  | { how: 'personal'; status: PaymentResultStatus; success: boolean; transactionId?: string }
  | { how: 'credit' }
  | { how: 'refused'; error: unknown };

/** `payMode` is the mode that the sheet was opened with. */
export function payEnding(payMode: PayMode, result?: PayModalResult): PayEnding {
  if (!result) return { how: 'left' };
  const { status, success, transactionId, error } = result;
  if (payMode === PayMode.Personally) return { how: 'personal', status, success, transactionId };
  return success ? { how: 'credit' } : { how: 'refused', error };
}

const settled: readonly (string | undefined)[] = [
  PaymentStatus.Paid,
  PaymentStatus.PreBilled,
  PaymentStatus.Billed,
];

/** Whether an order needs no payment any more. */
export const isSettled = (order: { paymentStatus?: string }): boolean =>
  settled.includes(order.paymentStatus);
