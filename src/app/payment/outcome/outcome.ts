import { PaymentResultStatus } from '@app/core/constants';

export interface Outcome {
  /** Title of the page; `message` by default. */
  title?: string;
  message: string;
  img: 'success' | 'failure' | 'wait';
}

/**
 * Shown while the app polls the payment's result. The status in the URL of the result page
 * isn't enough, because a link may contain any status.
 */
export const unconfirmed: Outcome = { message: '确认结果中', img: 'wait' };
/** Shown if the payment's result could not be found out: neither success nor failure. */
export const unknownOutcome: Outcome = { title: '订单结果', message: '请查看订单确认结果', img: 'wait' };
/**
 * Shown on the order's page, or in an alert that leads to it, if the app doesn't know whether the payment has
 * succeeded.
 */
export const unknownPaymentText = '未收到支付结果，请稍后刷新订单查看';

const outcomes: Partial<Record<string, Outcome>> = {
  [PaymentResultStatus.SUCCESS]: { message: '支付成功', img: 'success' },
  [PaymentResultStatus.FAIL]: { message: '支付失败', img: 'failure' },
  [PaymentResultStatus.CLOSED]: { message: '订单已关闭', img: 'failure' },
  [PaymentResultStatus.BUSY]: { message: '系统繁忙，请稍后重试', img: 'failure' },
  [PaymentResultStatus.POLLING]: { message: '已支付，确认结果中', img: 'wait' },
  [PaymentResultStatus.PAYING]: unconfirmed,
};

/** Checks the payment status in the URL of a result page. Returns undefined for unknown texts. */
export const knownPaymentStatus = (word: unknown): PaymentResultStatus | undefined =>
  Object.values(PaymentResultStatus).find(status => status === word);

/** True if the payment may still succeed or fail. */
export const isRunning = (status?: string): boolean =>
  status === PaymentResultStatus.PAYING || status === PaymentResultStatus.POLLING;

/** The message and picture for a payment status. */
export const paymentOutcome = (status?: string): Outcome =>
  outcomes[status ?? ''] ?? { message: '', img: 'failure' };
