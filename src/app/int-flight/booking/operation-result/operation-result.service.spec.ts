import type { IntFlightOrderDetail } from '../../order-records';
import { payableOf } from '../../orders/payable-order';
import { payOutcome } from './operation-result.service';

it.each([
  ['CorpCredit', 'WaitTicket', { success: false }, '您的订单已支付成功，请注意航班起飞时间', 'success'],
  ['CorpCredit', 'WaitPay', { success: false }, '支付失败', 'failure'],
  ['Personally', 'WaitPay', { success: false, status: 'PAID_FAIL' }, '支付失败', 'failure'],
  ['Personally', 'WaitPay', { success: true, status: 'PAID_POLLING' }, '已支付，确认结果中', 'wait'],
  ['Personally', 'Ticketing', { success: false, status: 'BUSY' }, '支付成功', 'success'],
])('paid by %s, an order in the state %s decides the result', (payMode, status, result, message, img) => {
  const order = payableOf({ baseInfo: { payMode, status }, feeInfo: {} } as IntFlightOrderDetail);
  const record = { orderId: '1', operation: 'payOrder', ...result } as const;
  expect(payOutcome(record, order)).toMatchObject({ message, img });
});
