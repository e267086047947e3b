import type { Params } from '@angular/router';
import { FlightOrderActionText, PaymentResultStatus } from '@app/core/constants';
import { type Outcome, paymentOutcome, unknownOutcome } from '@app/payment/outcome/outcome';

export type TrainOutcomeStatus = PaymentResultStatus | 'CHANGE_SUCCESS' | 'RETURN_SUCCESS';

/** What the page of an outcome is opened with. */
export interface TrainOperationSuccessParams {
  orderId: string;
  operation: FlightOrderActionText;
  status: TrainOutcomeStatus;
  success: boolean;
  /** The payment whose result is still to come. */
  transactionId?: string;
  fromPage?: string;
  payMode?: string;
}

const applied = {
  CHANGE_SUCCESS: { message: '改签申请提交成功', img: 'success' },
  RETURN_SUCCESS: { message: '退票申请提交成功', img: 'success' },
} as const satisfies Record<string, Outcome>;
export const isApplied = (word = ''): word is keyof typeof applied => Object.hasOwn(applied, word);

const { pay, change, refund } = FlightOrderActionText;
const { BUSY, PAYING } = PaymentResultStatus;

/** `status` is how a payment has ended; what was applied for has a word of its own in the address. */
export function trainOutcome(status: TrainOutcomeStatus, params: Params): Outcome {
  // A link may name anything: only these show.
  const operation = [pay, change, refund].find(known => known === params['operation']);
  if (!operation) return unknownOutcome;
  const word: string = params['status'];
  const outcome = isApplied(word) ? applied[word] : paymentOutcome(status);
  // Of a result that nobody knows the title says neither that it is done nor that it failed.
  const isOpen = status === BUSY || status === PAYING;
  return { ...outcome, title: operation + (isOpen ? '' : outcome.img === 'failure' ? '失败' : '完成') };
}
