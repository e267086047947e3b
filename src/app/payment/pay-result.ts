import { PayMode, PaymentStatus, type PaymentResultStatus } from '@app/core/constants';
import type { PayModalResult } from './sheet-records';

export interface PaymentState {
  paymentStatus?: string;
  /** Whether the user can pay the order now. */
  canBePaid?: boolean;
}

export type PayResult =
  /** The user closed the sheet without paying. */
  | { kind: 'left' }
  | { kind: 'personal'; status: PaymentResultStatus; success: boolean; transactionId?: string }
  | { kind: 'credit' }
  /** The order is already paid. `transactionId` is set if the pay sheet has found the successful payment. */
  | { kind: 'settled'; transactionId?: string }
  | { kind: 'failed'; error: unknown };

/**
 * Returns the result of a payment, made from what the pay sheet returned. `payMode` is the mode that the
 * sheet was opened with: personal payment or the organisation's credit.
 */
export function payResultOf(payMode: PayMode, result?: PayModalResult): PayResult {
  if (!result) return { kind: 'left' };
  const { status, success, transactionId, isEarlierPayment, error } = result;
  if (isEarlierPayment) return { kind: 'settled', transactionId };
  if (payMode === PayMode.Personally) return { kind: 'personal', status, success, transactionId };
  return success ? { kind: 'credit' } : { kind: 'failed', error };
}

/** True if the order is paid. Before the payment, the gateway may already send "Billed" or "PreBilled". */
export const isSettled = ({ canBePaid, paymentStatus }: PaymentState): boolean =>
  paymentStatus === PaymentStatus.Paid ||
  (!canBePaid && (paymentStatus === PaymentStatus.PreBilled || paymentStatus === PaymentStatus.Billed));
