import { OrderOperation, PayMode, PaymentResultStatus } from '@app/core/constants';
import { type Outcome, paymentOutcome } from '@app/payment/outcome/outcome';
import { isSettled } from '@app/payment/pay-result';
import type { FlightOperationResult, FlightOrderDetail } from '../../shared/order-records';
import { paymentStateOf } from '../../shared/payment-state';
import { ticketAuthorizationOf } from '../../shared/ticket-authorization';

export interface OperationOutcome extends Outcome {
  title: string;
  tips?: string;
  /** Whether the page also shows the amount and the time left to pay. */
  needsPayment?: boolean;
}

type PaymentFields = Pick<FlightOrderDetail, 'payMode' | 'paymentStatus'> &
  Partial<Pick<FlightOrderDetail, 'status' | 'flightOrderOperation' | 'passengers'>>;

const success = (title: string, message: string, tips?: string): OperationOutcome => ({
  title,
  message,
  tips,
  img: 'success',
});

const applied: Record<string, OperationOutcome> = {
  CHANGE_SUCCESS: success('订单改签', '改签申请提交成功'),
  CHECKIN_SUCCESS: success('值机申请', '值机申请已提交，请留意短信或电话'),
  RETURN_SUCCESS: success('订单退订', '退订申请提交成功'),
};

/** The result page's text when the time to pay for a change is over, or the change was cancelled. */
export const lapsedChange: OperationOutcome = {
  title: '订单改签',
  message: '改签未完成',
  img: 'failure',
};

/**
 * The text for a ticket change that the user still has to pay for, or can no longer pay for. Undefined if
 * nothing is to be paid.
 */
function unpaidChange({ flightOrderOperation, status }: PaymentFields): OperationOutcome | undefined {
  if (status === 'Cancelled') return lapsedChange;
  if (!flightOrderOperation?.canBePaid) return undefined;
  return { title: '订单改签', message: '改签待支付', img: 'wait', needsPayment: true };
}

function onCredit(record: FlightOperationResult): OperationOutcome {
  switch (record.operation) {
    case OrderOperation.returnOrder:
      return success('退票申请', '退票申请已成功提交', '审批通过后退款金额稍后会退还到账户中');
    case OrderOperation.changeOrder:
      return success('改签申请', '您已成功提交改签申请，请耐心等待处理', '改签结果以邮件短信通知为准');
    case OrderOperation.netCheckInOrder:
      return success('值机申请', record.appliedPassengers ?? '', '值机申请已提交，请留意短信或电话');
    case OrderOperation.payOrder:
      if (record.success) return success('支付成功', '您的订单已支付成功，请注意航班起飞时间');
      return { title: '支付失败', message: '支付失败', img: 'failure' };
    default:
      return success('', '');
  }
}

function outcomeOf(record: FlightOperationResult, order?: PaymentFields | null): OperationOutcome {
  const unpaid = record.operation === OrderOperation.changeOrder && order && unpaidChange(order);
  if (unpaid) return unpaid;
  const isPaid = record.operation === OrderOperation.payOrder && !!order && isSettled(paymentStateOf(order));
  // Orders on the organisation's credit have their own texts. A `transactionId` shows that the user has paid
  // such an order personally, so these texts don't apply.
  if (order?.payMode === PayMode.CorpCredit && !record.transactionId) {
    return onCredit(isPaid ? { ...record, success: true } : record);
  }
  const status = isPaid ? PaymentResultStatus.SUCCESS : record.status;
  return applied[status ?? ''] ?? { title: '订单支付', ...paymentOutcome(status) };
}

/**
 * Returns title and texts of the result page. They depend on `record`, which the page before this one has
 * stored, and on the order, if it has loaded.
 */
export function operationOutcome(
  record: FlightOperationResult,
  order?: PaymentFields | null,
): OperationOutcome {
  const outcome = outcomeOf(record, order);
  const isPaid = record.operation === OrderOperation.payOrder && outcome.img === 'success';
  return isPaid && order && ticketAuthorizationOf(order) ? { ...outcome, tips: '授权通过后出票' } : outcome;
}
