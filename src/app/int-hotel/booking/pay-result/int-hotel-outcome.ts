import { PaymentResultStatus } from '@app/core/constants';
import { type Outcome, unconfirmed } from '@app/payment/outcome/outcome';

const outcomes: Partial<Record<string, Outcome>> = {
  [PaymentResultStatus.SUCCESS]: { message: '成功', img: 'success' },
  [PaymentResultStatus.FAIL]: { message: '失败', img: 'failure' },
  [PaymentResultStatus.CLOSED]: { message: '订单已关闭', img: 'failure' },
  [PaymentResultStatus.BUSY]: { message: '系统繁忙，请稍后重试', img: 'failure' },
  [PaymentResultStatus.POLLING]: unconfirmed,
  [PaymentResultStatus.PAYING]: unconfirmed,
};

export const refundMode = '退订';
const modes = ['支付', refundMode];

/**
 * Returns the text and the picture for the result of a payment or refund. The text starts with `mode`, such
 * as "支付". The mode comes from the URL and may be invented, so unknown modes are left out.
 */
export function intHotelOutcome(status: string, mode = ''): Outcome {
  const { message, img } = outcomes[status] ?? { message: '', img: 'failure' };
  return { message: (modes.includes(mode) ? mode : '') + message, img };
}
