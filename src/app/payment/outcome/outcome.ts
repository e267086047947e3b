import { PaymentResultStatus } from '@app/core/constants';

export interface Outcome {
  /** Of the page; the message unless given. */
  title?: string;
  message: string;
  img: 'success' | 'failure' | 'wait';
}

/** Nobody knows yet whether money has moved: a link may call anything paid, and an answer may be lost. */
export const unconfirmed: Outcome = { message: '确认结果中', img: 'wait' };
/** Nothing is known, so neither a success nor a failure is claimed. */
export const unknownOutcome: Outcome = { title: '订单结果', message: '结果请以订单为准', img: 'wait' };

const outcomes: Partial<Record<string, Outcome>> = {
  [PaymentResultStatus.SUCCESS]: { message: '支付成功', img: 'success' },
  [PaymentResultStatus.FAIL]: { message: '支付失败', img: 'failure' },
  [PaymentResultStatus.CLOSED]: { message: '订单已关闭', img: 'failure' },
  [PaymentResultStatus.BUSY]: { message: '系统繁忙，请稍后重试', img: 'failure' },
  [PaymentResultStatus.POLLING]: { message: '已支付，确认结果中', img: 'wait' },
  [PaymentResultStatus.PAYING]: unconfirmed,
};

/** The word of an address, which may hold any. */
export const knownPaymentStatus = (word: unknown): PaymentResultStatus | undefined =>
  Object.values(PaymentResultStatus).find(status => status === word);

/** Whether a payment may still end in any way. */
export const isRunning = (status?: string): boolean =>
  status === PaymentResultStatus.PAYING || status === PaymentResultStatus.POLLING;

/** What the user is told of a payment. */
export const paymentOutcome = (status?: string): Outcome =>
  outcomes[status ?? ''] ?? { message: '', img: 'failure' };
