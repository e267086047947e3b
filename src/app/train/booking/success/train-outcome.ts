import { FlightOrderActionText, PaymentResultStatus } from '@app/core/constants';
import {
  type Outcome,
  knownPaymentStatus,
  paymentOutcome,
  unknownOutcome,
} from '@app/payment/outcome/outcome';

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
const isApplied = (word = ''): word is keyof typeof applied => Object.hasOwn(applied, word);

const { pay, change, refund } = FlightOrderActionText;
/** A link may name anything: only these show. */
export const knownOperation = (word?: string) => [pay, change, refund].find(operation => operation === word);
export const knownStatus = (word?: string): TrainOutcomeStatus | undefined =>
  isApplied(word) ? word : knownPaymentStatus(word);

export function trainOutcome(status?: TrainOutcomeStatus): Outcome {
  if (!status) return unknownOutcome;
  return isApplied(status) ? applied[status] : paymentOutcome(status);
}

export function outcomeTitle(operation?: string, status?: TrainOutcomeStatus): string {
  if (!operation || !status) return '订单结果';
  // Of a result that nobody knows it says neither that it is done nor that it failed.
  if (status === PaymentResultStatus.BUSY) return operation;
  return operation + (trainOutcome(status).img === 'failure' ? '失败' : '完成');
}
