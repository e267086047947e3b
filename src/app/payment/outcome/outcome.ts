import { PaymentResultStatus } from '@app/core/constants';

export interface Outcome {
  message: string;
  img: 'success' | 'failure' | 'wait';
}

const outcomes: Partial<Record<string, Outcome>> = {
  [PaymentResultStatus.SUCCESS]: { message: '支付成功', img: 'success' },
  [PaymentResultStatus.FAIL]: { message: '支付失败', img: 'failure' },
  [PaymentResultStatus.CLOSED]: { message: '订单已关闭', img: 'failure' },
  [PaymentResultStatus.BUSY]: { message: '系统繁忙，请稍后重试', img: 'failure' },
  [PaymentResultStatus.POLLING]: { message: '已支付，确认结果中', img: 'wait' },
};

/** While the order is asked: a link may call anything paid. */
export const unconfirmed: Outcome = { message: '确认结果中', img: 'wait' };
/** Nothing is known, so neither a success nor a failure is claimed. */
export const unknownOutcome: Outcome = { message: '结果请以订单为准', img: 'wait' };

/** The word of an address, which may hold any. */
export const knownPaymentStatus = (word: unknown): PaymentResultStatus | undefined =>
  Object.values(PaymentResultStatus).find(status => status === word);

/** What the user is told of a payment. */
export const paymentOutcome = (status?: string): Outcome =>
  outcomes[status ?? ''] ?? { message: '', img: 'failure' };
