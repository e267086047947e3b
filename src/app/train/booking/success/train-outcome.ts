import type { Params } from '@angular/router';
import { FlightOrderActionText, PaymentResultStatus } from '@app/core/constants';
import { type Outcome, paymentOutcome, unknownOutcome } from '@app/payment/outcome/outcome';

export type TrainOutcomeStatus = PaymentResultStatus | 'CHANGE_SUCCESS' | 'RETURN_SUCCESS';

/** Query parameters of the result page after a payment, change or refund. */
export interface TrainOperationSuccessParams {
  orderId: string;
  operation: FlightOrderActionText;
  status: TrainOutcomeStatus;
  success: boolean;
  /** Id of a payment whose result is still pending. */
  transactionId?: string;
  fromPage?: string;
  payMode?: string;
}

const acceptedRequests = {
  CHANGE_SUCCESS: { message: '改签申请提交成功', img: 'success' },
  RETURN_SUCCESS: { message: '退票申请提交成功', img: 'success' },
} as const satisfies Record<string, Outcome>;
export const isAcceptedRequest = (word = ''): word is keyof typeof acceptedRequests =>
  Object.hasOwn(acceptedRequests, word);

const { pay, change, refund } = FlightOrderActionText;
const { BUSY, PAYING } = PaymentResultStatus;

/**
 * Returns title, text and picture of the result page. For a payment, they depend on `status`, its latest
 * result. For a ticket change or a refund, they depend on the `status` in `params`.
 */
export function trainOutcome(status: TrainOutcomeStatus, params: Params): Outcome {
  // A forged link may contain any text, so the page shows only known operations.
  const operation = [pay, change, refund].find(known => known === params['operation']);
  if (!operation) return unknownOutcome;
  const word: string = params['status'];
  const outcome = isAcceptedRequest(word) ? acceptedRequests[word] : paymentOutcome(status);
  // While the payment result is unknown, the title says neither 完成 nor 失败.
  const isOpen = status === BUSY || status === PAYING;
  return { ...outcome, title: operation + (isOpen ? '' : outcome.img === 'failure' ? '失败' : '完成') };
}
