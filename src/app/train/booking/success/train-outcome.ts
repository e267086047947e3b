import { FlightOrderActionText, PaymentResultStatus } from '@app/core/constants';
import { type Outcome, paymentOutcome } from '@app/payment/outcome/outcome';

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

const { pay, change, refund } = FlightOrderActionText;
/** A link may name anything: only these show. */
export const knownOperation = (text: unknown) => [pay, change, refund].find(operation => operation === text);

const applied: Partial<Record<string, Outcome>> = {
  CHANGE_SUCCESS: { message: '改签申请提交成功', img: 'success' },
  RETURN_SUCCESS: { message: '退票申请提交成功', img: 'success' },
};

export const trainOutcome = (status?: string): Outcome => applied[status ?? ''] ?? paymentOutcome(status);

/** Of a result that nobody knows the title says neither that it is done nor that it failed. */
export function outcomeTitle(operation: string | undefined, status: string, success: boolean): string {
  if (!operation) return '订单结果';
  if (status === PaymentResultStatus.BUSY || (success && !trainOutcome(status).message)) return operation;
  return operation + (success ? '完成' : '失败');
}
